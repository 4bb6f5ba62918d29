/*
 * Lists the backend's conversations, turns one of them into messages to show, and deletes one. The
 * list lives in the shared query cache under a single key; a deletion edits that cached list first
 * and asks the backend afterwards, while an opened conversation is simply handed to its caller.
 */
import {useQuery} from '@tanstack/react-query'
import {isMissing} from '@/lib/api/mirvak/missing'
import {
  dropConversation,
  listConversations,
  readMessages,
  type VornChatSummary,
} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {keptParts} from '@/lib/assistant/cards/kept'
import {queryClient} from '@/state/queries/client'
import {CONVERSATIONS} from './keep'

/** The conversations that the backend keeps, the latest first. */
export const useVornHistory = (enabled = true) =>
  useQuery({queryKey: CONVERSATIONS, queryFn: listConversations, staleTime: 30_000, enabled})

interface LoadedMessage {
  id: string
  role: 'user' | 'vorn'
  text: string
  cards?: AnswerCard[]
  images?: string[]
}

/** Without turns of which nothing is left to show. */
export const loadVornConversation = async (id: string): Promise<LoadedMessage[]> =>
  (await readMessages(id)).flatMap(({role, content, cards: all}, at) => {
    const {cards, images} = keptParts(all)
    if (!content && !cards.length && !images.length) return []
    // `at` counts the messages before empty ones drop out: when the second of three is empty, the
    // ids end in 0 and 2. A length of 0 spreads to nothing, so the field is left out.
    const message: LoadedMessage = {
      id: `h${id}-${at}`,
      role: role === 'user' ? 'user' : 'vorn',
      text: content,
      ...(cards.length && {cards}),
      ...(images.length && {images}),
    }
    return [message]
  })

/** The conversation leaves the list at once, and comes back when that fails. */
export async function dropFromHistory({id}: Pick<VornChatSummary, 'id'>) {
  // A fetch still under way could otherwise land after the row is taken out and bring it back.
  await queryClient.cancelQueries({queryKey: CONVERSATIONS})
  const before = queryClient.getQueryData<VornChatSummary[]>(CONVERSATIONS)
  const at = before?.findIndex(chat => chat.id === id) ?? -1
  queryClient.setQueryData<VornChatSummary[]>(CONVERSATIONS, chats =>
    chats?.filter(chat => chat.id !== id),
  )
  try {
    await dropConversation(id)
  } catch (error) {
    // An earlier try arrived, though its answer was lost.
    if (isMissing(error)) return
    // With an unknown id or no cached list this is undefined, and nothing is put back.
    const dropped = before?.[at]
    queryClient.setQueryData<VornChatSummary[]>(CONVERSATIONS, chats =>
      chats && dropped && !chats.some(chat => chat.id === id)
        ? chats.toSpliced(at, 0, dropped)
        : chats,
    )
    void queryClient.invalidateQueries({queryKey: CONVERSATIONS})
    throw error
  }
}
