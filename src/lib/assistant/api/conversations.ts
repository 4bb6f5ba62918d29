/*
 * Keeps the assistant's conversations on the backend: makes, lists and drops them, and adds and
 * reads their messages. Replies are taken as unknown and rebuilt field by field, so one odd field
 * doesn't cost the whole list. A conversation has to be created first, since its id is part of the
 * path of its messages and of its deletion.
 */
import {anything, having, orNone} from '@/atproto/lexicon/read'
import {asWritten} from '@/base/values'
import {promised} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asRecords} from '@/lib/assistant/cards/fields'
import {readCards} from '@/lib/assistant/cards/read'
import {enforceLen} from '@/lib/strings/text'

const PATH = '/api/v1/ai/conversations'
const LONGEST_TITLE = 60

/** A conversation that the backend keeps. */
export interface VornChatSummary {
  id: string
  title: string
  updated_at: string
  /** What was done in it. */
  action?: 'ride' | 'book' | 'buy' | 'order'
  /**
   * Passed on as it was sent, like `action`; `listConversations` checks neither.
   */
  has_ride?: boolean
}

export interface KeptMessage {
  id?: string
  role: string
  content: string
  cards: AnswerCard[]
  created_at: string
  model?: string
}

export async function listConversations(): Promise<VornChatSummary[]> {
  const reply = await apiCall('GET', PATH).then(promised(orNone(having({conversations: anything}))))
  // A row whose id comes out empty is dropped, as nothing could be opened or deleted by it. Fields
  // beyond the three named ones travel along in `more`.
  return asRecords(reply?.conversations).flatMap(({id, title, updated_at, ...more}) =>
    asWritten(id)
      ? [{...more, id: asWritten(id), title: asWritten(title), updated_at: asWritten(updated_at)}]
      : [],
  )
}

/**
 * `createConversation` applies this itself, so a caller can hand over a whole question.
 */
export const conversationTitle = (words: string) => enforceLen(words, LONGEST_TITLE)

/** Gives its id, or null when the backend made none. */
export async function createConversation(title: string): Promise<string | null> {
  const body = {title: conversationTitle(title)}
  // An id that comes out as an empty text counts as none, hence `||` and not `??`.
  return (
    asWritten(
      (await apiCall('POST', PATH, body).then(promised(orNone(having({id: anything})))))?.id,
    ) || null
  )
}

export const dropConversation = (id: string) => apiCall('DELETE', `${PATH}/${idInPath(id)}`)

const messagesPath = (id: string) => `${PATH}/${idInPath(id)}/messages`

/**
 * An empty list of cards is left out of the body, just like a missing one.
 */
export const addMessage = (
  id: string,
  {role, content, cards}: {role: 'user' | 'assistant'; content: string; cards?: AnswerCard[]},
) => apiCall('POST', messagesPath(id), {role, content, ...(cards?.length && {cards})})

/** Oldest first. */
export async function readMessages(id: string): Promise<KeptMessage[]> {
  const reply = await apiCall('GET', messagesPath(id)).then(promised(orNone(anything)))
  // The list comes bare or under `messages`, which is why the reply is read as `anything` above.
  const messages = Array.isArray(reply) ? reply : reply?.messages
  // Nothing is sorted here: the order is that of the reply. Unlike a conversation, a message
  // without an id is kept, with `id` undefined. Content that isn't text becomes empty instead of
  // being converted.
  return asRecords(messages).map(one => ({
    id: asWritten(one.id) || undefined,
    role: asWritten(one.role),
    content: typeof one.content === 'string' ? one.content : '',
    cards: readCards(one.cards),
    created_at: asWritten(one.created_at),
    model: asWritten(one.model) || undefined,
  }))
}
