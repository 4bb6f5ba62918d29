import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useCurrentConvoId} from '@/state/messages/current-convo'
import {useModerationOpts} from '@/state/moderation/options'
import {useSession} from '@/state/session'
import {useListConvos} from './list-provider'

/** How many conversations have something unread, as far as the user wants to hear of them. */
export function calculateCount(
  convos: readonly ConvoView[],
  accountDid: string | undefined,
  currentConvoId: string | undefined,
  moderationOpts: ModerationOpts | undefined,
): number {
  if (!moderationOpts) return 0
  const counts = ({id, members, muted, unreadCount}: ConvoView) => {
    const other = members.find(({did}) => did !== accountDid)
    if (id === currentConvoId || !other || muted || unreadCount <= 0) return false
    if (isDeletedAccount(other)) return false
    return !moderateProfile(other as AnyProfileView, moderationOpts).blocked
  }
  return convos.filter(counts).length
}

interface UnreadCount {
  count: number
  /** The count as it is shown. */
  numUnread: string | undefined
  /** Only requests wait. */
  hasNew: boolean
}

export function unreadOf(accepted: number, requests: number): UnreadCount {
  if (!accepted) return {count: Math.min(requests, 1), numUnread: undefined, hasNew: requests > 0}
  const count = accepted + Math.min(requests, 1)
  return {count, numUnread: count > 10 ? '10+' : String(count), hasNew: false}
}

/** What waits in the network's chats. Only the layouts for wide windows ask for it: on a phone it stays empty. */
export function useUnreadMessageCount(): UnreadCount {
  const {accepted, request} = useListConvos()
  const did = useSession().currentAccount?.did
  const {currentConvoId} = useCurrentConvoId()
  const moderationOpts = useModerationOpts()
  const countOf = (convos: ConvoView[]) =>
    calculateCount(convos, did, currentConvoId, moderationOpts)
  return unreadOf(countOf(accepted), countOf(request))
}
