/*
 * Counts what waits from three sources, and a purse or conversation list that hasn't arrived
 * counts as nothing.
 */
import {useWaitingInvites} from '@/state/games/invites'
import {usePurse} from '@/state/games/queries/purse'
import {useMirvakConversationsQuery} from '@/state/messages/own/conversations'

/** What waits behind the tabs. */
export function useBadges() {
  const {length: invites} = useWaitingInvites()
  const {data: purse} = usePurse()
  const {data: conversations = []} = useMirvakConversationsQuery()
  // Two invites and a ready daily make tonight 3.
  return {
    tonight: invites + (purse?.daily?.ready ? 1 : 0),
    inbox: conversations.filter(
      ({isMuted, isArchived, unreadCount}) => !isMuted && !isArchived && !!unreadCount,
    ).length,
  }
}
