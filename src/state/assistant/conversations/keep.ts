import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {isMissing} from '@/lib/api/mirvak/missing'
import {addMessage, createConversation} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {queryClient} from '@/state/queries/client'
import {whenCloudDecided} from '../consent'

/** The list of the kept conversations. */
export const CONVERSATIONS = ['ai', 'conversations']

type Message = [title: string, role: 'user' | 'assistant', content: string, cards?: AnswerCard[]]

export interface KeptConversation {
  /** Keeps one message. The first one makes the conversation, which then bears `title`. */
  keep(...message: Message): Promise<void>
  /** For a question that is asked anew: it may not have been kept as the cloud was not allowed then. */
  keepUnkept(): void
}

interface Options {
  /** Of a conversation that is kept already. */
  id?: string
  /** The backend has made it. */
  onCreated?: (id: string) => void
}

/**
 * A conversation on the backend, one for each thread: a new thread takes a new one, and what the old one
 * still has to say goes where it belongs. Messages go out one after the other, and only once the user
 * allows the cloud; when the answer is no, only the last question can still be kept. Nothing here ever fails.
 */
export function keptConversation({id, onCreated}: Options = {}): KeptConversation {
  const did = getMirvakApiClient().getCurrentDid()
  const isMine = () => getMirvakApiClient().getCurrentDid() === did
  let made = id === undefined ? undefined : Promise.resolve<string | null>(id)
  let last = Promise.resolve()

  const create = async (title: string) => {
    const created = await createConversation(title).catch(() => null)
    if (created) onCreated?.(created)
    return created
  }
  /** The conversation's id to come. The first call makes it. */
  const keepIn = (title: string) => (made ??= create(title))
  let unkept: Message | undefined

  const add = async ([title, role, content, cards]: Message) => {
    const to = await keepIn(title)
    if (!to || !isMine()) return
    await addMessage(to, {role, content, cards}).catch(async error => {
      // It was deleted elsewhere. A question begins another one; a late answer doesn't.
      if (!isMissing(error) || role !== 'user') throw error
      made = undefined
      const next = await keepIn(title)
      if (next && isMine()) await addMessage(next, {role, content, cards})
    })
    await queryClient.invalidateQueries({queryKey: CONVERSATIONS})
  }

  const keep = (...message: Message) => {
    const allowed = whenCloudDecided()
    const before = last
    const send = async () => {
      await before
      const isAllowed = await allowed
      // One that was passed over isn't kept behind the next one.
      if (message[1] === 'user') unkept = isAllowed ? undefined : message
      if (isAllowed && isMine()) await add(message)
    }
    last = send().catch(() => {})
    return last
  }
  return {
    keep,
    keepUnkept() {
      const message = unkept
      unkept = undefined
      if (message) void keep(...message)
    },
  }
}
