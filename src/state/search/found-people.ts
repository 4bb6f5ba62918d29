import {isDid} from '@/atproto/ids/did'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {SearchUser} from '@/lib/search/api/search'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfilesQuery} from '@/state/people/queries/profile/query'

export interface Found {
  user: SearchUser
  profile?: AnyProfileView
}

/**
 * The profiles of whom the own search found, without those whom the reader keeps out of lists. Where they
 * can't be had, names and handles show.
 */
export function useFoundPeople(users: readonly SearchUser[]) {
  const opts = useModerationOpts()
  const handles = users.map(({did}) => did).filter(isDid)
  const {data, isError, isPlaceholderData} = useProfilesQuery({handles, maintainData: true})
  const profiles = new Map(data?.profiles.map(profile => [profile.did, profile]))
  const people = users.flatMap((user): Found[] => {
    const profile = profiles.get(user.did)
    // Who is not known yet may be somebody whom the reader has blocked.
    if (!profile) return isError || !isDid(user.did) ? [{user}] : []
    return opts && !moderateProfile(profile, opts).ui('profileList').filter ? [{user, profile}] : []
  })
  return {
    people,
    isLoading: handles.length > 0 && !isError && (!data || isPlaceholderData || !opts),
  }
}
