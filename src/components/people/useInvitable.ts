import {moderateProfile} from '@/atproto/moderation/decide'
import {memberKey} from '@/lib/messages/merge'
import {canBeMessaged} from '@/lib/messages/permission'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useMirvakConvoMapping} from '@/state/messages/mirvak-chat/conversations'
import {useModerationOpts} from '@/state/moderation/options'
import {useSession} from '@/state/session'
import {useSearchablePeople} from './useSearchablePeople'

/** Somebody who can be sent an invite. */
export interface InvitablePerson {
  key: string
  did: string
  convoId?: string
  avatar?: string
  name: string
}

/** Who can be asked: the people that one writes with, the last one first, and whoever is found by name. */
export function useInvitable(query: string) {
  const did = useSession().currentAccount?.did ?? ''
  const moderationOpts = useModerationOpts()
  const {mirvakConvoState} = useMirvakConvoMapping()
  const {people, ...rest} = useSearchablePeople(query, true)
  const rows = people.filter(canBeMessaged).map((profile): InvitablePerson => {
    const ui = moderationOpts && moderateProfile(profile, moderationOpts).ui('displayName')
    const convoId = mirvakConvoState.get(memberKey([{did}, profile]))?.convoId
    const name = sanitizeDisplayName(profile.displayName || displayHandle(profile.handle), ui)
    return {key: profile.did, did: profile.did, convoId, avatar: profile.avatar, name}
  })
  return {...rest, rows}
}
