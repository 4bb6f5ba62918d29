import {useEffect, useEffectEvent} from 'react'
import {moderateProfile} from '@/atproto/moderation/decide'
import {memberKey} from '@/lib/messages/merge'
import {canBeMessaged} from '@/lib/messages/permission'
import {nameOrHandle, sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useMirvakConvoMapping} from '@/state/messages/own/conversations'
import {useModerationOpts} from '@/state/moderation/options'
import {useSearchablePeople} from '@/state/people/useSearchablePeople'
import {useSession} from '@/state/session'
import {useOwnPeople} from './useOwnPeople'

/** What fills a tall phone. */
const FEW = 12
/** Whoever follows hundreds of people who can't be asked finds the others by name. */
const MOST_LOOKED_AT = 300

/** Somebody who can be sent an invite. */
export interface InvitablePerson {
  key: string
  did: string
  convoId?: string
  avatar?: string
  name: string
}

/**
 * Who can be asked by the own chat, which brings the invites: the people that one writes with, the last one
 * first, those whom one follows, and whoever is found by name.
 */
export function useInvitable(query: string) {
  const did = useSession().currentAccount?.did ?? ''
  const moderationOpts = useModerationOpts()
  const {mirvakConvoState} = useMirvakConvoMapping()
  const known = useSearchablePeople('', true)
  const {people, ...rest} = useOwnPeople(query, known)
  const rows = people.filter(canBeMessaged).map((profile): InvitablePerson => {
    const ui = moderationOpts && moderateProfile(profile, moderationOpts).ui('displayName')
    const convoId = mirvakConvoState.get(memberKey([{did}, profile]))?.convoId
    const handle = displayHandle(profile.handle)
    const name = sanitizeDisplayName(nameOrHandle({...profile, handle}), ui)
    return {key: profile.did, did: profile.did, convoId, avatar: profile.avatar, name}
  })
  const looked = known.people.length
  const isShort = !query && !rest.isPending && rows.length < FEW && looked < MOST_LOOKED_AT
  const lookFurther = useEffectEvent(known.loadMore)
  useEffect(() => {
    if (isShort && looked) lookFurther()
  }, [isShort, looked])
  return {...rest, rows, loadMore: query ? () => {} : known.loadMore}
}
