import {useQueryClient} from '@tanstack/react-query'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {logger} from '@/logger'
import {whileSignedIn} from '@/state/cache/toggle'
import {isExpectedChatError} from '@/state/messages/events/errors'
import {useAgent} from '@/state/session'
import {useOnMarkAsRead} from './list'
import {RQKEY} from './network-convo'

/** The user has seen what stands in a conversation of the network's chat. */
export function useMarkConvoRead() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const onMarkAsRead = useOnMarkAsRead()
  const showAsRead = (convoId: string) => {
    onMarkAsRead(convoId)
    const read = (convo?: ConvoView) => convo && {...convo, unreadCount: 0}
    queryClient.setQueryData<ConvoView>(RQKEY(convoId), read)
  }
  return async (convoId: string) => {
    // Two people who share the phone may write to each other: the conversation has one address for both.
    const isCurrent = whileSignedIn()
    showAsRead(convoId)
    try {
      await agent.call('chat.zudi.convo.updateRead', {convoId}, {headers: DM_SERVICE_HEADERS})
      // A list may have been read in between.
      if (isCurrent()) showAsRead(convoId)
    } catch (error) {
      // The next message, or the next visit, does it.
      if (isExpectedChatError(error)) return
      logger.error('failed to mark a conversation read', {safeMessage: String(error)})
    }
  }
}
