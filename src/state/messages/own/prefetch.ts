import type {QueryClient} from '@tanstack/react-query'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {getConversation, getMessages} from '@/lib/messages/api/conversations'
import type {MirvakConversation, WireMessage} from '@/lib/messages/api/types'
import {STALE} from '@/state/queries'

/** What a conversation's page begins with, before it has read anything itself. */
export interface Prefetched {
  convo: MirvakConversation
  messages: WireMessage[]
  cursor?: string
  hasMore?: boolean
}

const ROOT = 'mirvak-prefetch'
export const prefetchKey = (convoId: string) => [ROOT, convoId]

const PAGE = 50

/** A refusal fails: the conversation is not empty then. */
export async function readPage(convoId: string, cursor?: string) {
  const page = await getMessages(convoId, undefined, {cursor, limit: PAGE})
  if (!page.success) throw new MirvakApiError('Failed to fetch messages', 400)
  return page
}

/** For whoever opens an own conversation: it is read while its page comes. */
export const prefetchOwnConversation = (queryClient: QueryClient, convoId: string) =>
  queryClient.prefetchQuery({
    queryKey: prefetchKey(convoId),
    queryFn: async (): Promise<Prefetched> => {
      const [convo, {data: messages, cursor, hasMore}] = await Promise.all([
        getConversation(convoId),
        readPage(convoId),
      ])
      return {convo: unwrap(convo), messages, cursor, hasMore}
    },
    staleTime: STALE.SECONDS.THIRTY,
  })

/** A message that comes, or changes, while its page is closed stands there when it opens. */
export function addToPrefetched(queryClient: QueryClient, message: WireMessage, isUnread: boolean) {
  queryClient.setQueryData<Prefetched>(prefetchKey(message.conversationId), now => {
    if (!now) return
    const {convo, messages} = now
    const unreadCount = (convo.unreadCount ?? 0) + (isUnread ? 1 : 0)
    const others = messages.filter(({id}) => id !== message.id)
    return {...now, convo: {...convo, unreadCount}, messages: [...others, message]}
  })
}

/** After an outage nobody knows what is missing in them. */
export const forgetPrefetched = (queryClient: QueryClient) =>
  queryClient.removeQueries({queryKey: [ROOT]})
