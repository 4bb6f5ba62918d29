/*
 * Gives back a function that seeds the query cache with a conversation and its profile and lowers
 * the badge by its unread count. For a Mirvak contact it goes on to the own backend: the
 * conversation with the same members is looked up by memberKey, its unread count is cleared, and
 * its id is stored under the network's id before its content is prefetched.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {resolvedKey} from '@/lib/messages/choice'
import {memberKey} from '@/lib/messages/merge'
import {logger} from '@/logger'
import {
  changeOwnConversations,
  getOwnConversations,
  mapOwnConversations,
} from '@/state/messages/own/conversations'
import {prefetchOwnConversation} from '@/state/messages/own/prefetch'
import {precacheConvoQuery} from '@/state/messages/queries/network-convo'
import {decrementBadgeCount} from '@/state/notifications/push/badge'
import {usePrefetchMirvakUsers} from '@/state/people/queries/own-users/own-users'
import {precacheProfile} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'

/** Lays out all that a conversation's page will ask for, before it opens. */
export function useOpenNetworkConvo() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const prefetchUsers = usePrefetchMirvakUsers()
  return (convo: ConvoView, profile: AnyProfileView, isMirvak: boolean) => {
    precacheProfile(queryClient, profile)
    precacheConvoQuery(queryClient, convo)
    decrementBadgeCount(convo.unreadCount).catch(error =>
      logger.warn('messages: the badge was not lowered', {safeMessage: String(error)}),
    )
    const key = memberKey(convo.members)
    // Without a member key no counterpart can be matched, so only the network's side is prepared.
    if (!isMirvak || !key) return
    // Looked for now and not by each row: there are hundreds.
    const twin = mapOwnConversations(getOwnConversations(queryClient, did) ?? []).get(key)
    // Done whether or not a twin was found. A group with the same members keeps its count, as only
    // conversations of another type are changed.
    changeOwnConversations(queryClient, did, all =>
      all.map(one =>
        one.type !== 'group' && memberKey(one.members) === key ? {...one, unreadCount: 0} : one,
      ),
    )
    if (twin) {
      queryClient.setQueryData(resolvedKey(convo.id), twin.convoId)
      void prefetchOwnConversation(queryClient, twin.convoId)
    }
    void prefetchUsers(convo.members.map(member => member.did))
  }
}
