import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {Member} from '../message/context'

/**
 * The other's profile as it is known by now, with the user's own blocks and mutes: the records of a
 * conversation are older, and the own chat's tell nothing of them.
 */
export function useOther(member: Member | undefined) {
  const {data} = useProfileQuery({did: member?.did})
  const profile = useMaybeProfileShadow((data ?? member) as AnyProfileView | undefined)
  const opts = useModerationOpts()
  const moderation = profile && opts ? moderateProfile(profile, opts) : undefined
  return {profile, moderation, blocked: moderation?.blocked ?? false}
}
