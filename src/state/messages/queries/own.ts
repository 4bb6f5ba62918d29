import {useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {
  type ConversationChange,
  changeConversation,
  leaveConversation,
  markConversationRead,
} from '@/lib/messages/api/conversations'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {
  changeOwnConversations,
  getOwnConversations,
  rereadOwnConversations,
} from '@/state/messages/own/conversations'
import {prefetchKey} from '@/state/messages/own/prefetch'
import {useSession} from '@/state/session'
import {forgetWritten} from './written'

/** What the list of chats does to conversations of the own service. It shows at once. */
export function useOwnConversations() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const show = (id: string, change: Partial<MirvakConversation>) =>
    changeOwnConversations(queryClient, did, all =>
      all.map(one => (one.id === id ? {...one, ...change} : one)),
    )
  const find = (id: string) => getOwnConversations(queryClient, did)?.find(one => one.id === id)

  /** Runs what the service is asked, and takes back only these fields when it refuses. */
  async function tried(
    id: string,
    change: Partial<MirvakConversation>,
    ask: () => Promise<unknown>,
  ) {
    const before = find(id)
    show(id, change)
    try {
      await ask()
    } catch (error) {
      if (before) {
        const fields = Object.keys(change) as (keyof MirvakConversation)[]
        show(id, Object.fromEntries(fields.map(field => [field, before[field]])))
      }
      throw error
    }
  }
  return {
    change: (id: string, change: ConversationChange) =>
      tried(id, change, () => changeConversation(id, change)),
    markRead: (id: string) =>
      tried(id, {unreadCount: 0}, async () => unwrap(await markConversationRead(id))),
    /** Shows an open conversation as read; the conversation itself tells the service. */
    showAsRead: (id: string) => show(id, {unreadCount: 0}),
    async leave(id: string) {
      changeOwnConversations(queryClient, did, all => all.filter(one => one.id !== id))
      await leaveConversation(id)
        .then(() => {
          void forgetWritten(did, id)
          queryClient.removeQueries({queryKey: prefetchKey(id)})
        })
        .finally(() => void rereadOwnConversations(queryClient, did))
    },
  }
}
