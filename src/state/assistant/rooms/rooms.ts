import {registerAccountReset} from '@/base/account-scope'
import {createStore, type Store} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {type Answer, createAnswer} from '@/state/assistant/conversations/answer'
import {type KeptConversation, keptConversation} from '@/state/assistant/conversations/keep'

/** What a question was about: it shapes what stands in the answer's place while that is awaited. */
export type ExchangeKind = 'general' | 'shop' | 'book' | 'orders' | 'metric' | 'create'

export interface RoomMessage {
  id: string
  role: 'user' | 'vorn'
  text: string
  /** Photos of the user's. */
  images?: string[]
  cards?: AnswerCard[]
  /** While the reply is awaited. */
  pendingKind?: ExchangeKind
  /** No answer came; "again" where another try can help. */
  failed?: 'again' | 'later'
  /** What was made on its cards. */
  made?: AnswerCard[]
}

export interface AssistantRoom {
  messages: RoomMessage[]
  /** A turn waits for its reply: the next has to wait, too. */
  sending: boolean
  /** A kept conversation is on its way into the room: a question would be lost with the one before. */
  isLoading?: boolean
  /** The reply that it waits for. */
  awaited?: string
  /** The kept conversation that the room goes on with; null for a new one. */
  conversation: string | null
  /** Rises with every conversation that begins in the room: what belongs to an older one is dropped. */
  number: number
  answer: Answer
  /** With the first message that is to be kept. */
  kept?: KeptConversation
}

const rooms = new Map<string, Store<AssistantRoom>>()

const storeOf = (name: string): Store<AssistantRoom> => {
  const known = rooms.get(name)
  if (known) return known
  const store = createStore(begin(0))
  rooms.set(name, store)
  return store
}

const begin = (number: number): AssistantRoom => ({
  messages: [],
  sending: false,
  conversation: null,
  number,
  answer: createAnswer(),
})

export const getAssistantRoom = (name: string) => storeOf(name).get()
export const useVornRoom = (name: string) => storeOf(name).useValue()

/** Whether the next question has to wait. */
export function isRoomBusy(name: string): boolean {
  const {sending, isLoading} = getAssistantRoom(name)
  return sending || !!isLoading
}

/** Changes a room that is still at its conversation `number`. False when it has gone on to another. */
export function changeRoom(
  name: string,
  number: number,
  next: (room: AssistantRoom) => Partial<AssistantRoom>,
): boolean {
  const store = storeOf(name)
  if (store.get().number !== number) return false
  store.set(room => ({...room, ...next(room)}))
  return true
}

const change = (name: string, next: (room: AssistantRoom) => Partial<AssistantRoom>) =>
  changeRoom(name, getAssistantRoom(name).number, next)

export const setRoomMessages = (name: string, messages: RoomMessage[]) =>
  void change(name, () => ({messages}))

/** For a room that takes up a conversation by itself; no room does. */
export const setRoomConvo = (name: string, conversation: string | null) =>
  void change(name, () => ({conversation, kept: undefined}))

/** Another conversation takes the room, with all that belongs to it. Whatever it waited for is dropped. */
export function switchRoom(
  name: string,
  {messages, conversation}: Pick<AssistantRoom, 'messages' | 'conversation'>,
) {
  const store = storeOf(name)
  const {answer, number} = store.get()
  store.set({...begin(number + 1), messages, conversation})
  answer.abort()
}

export const startRoom = (name: string) => switchRoom(name, {messages: [], conversation: null})

/** A further question knows what was done on the cards of the last answer. */
export const noteMade = (name: string, cards: readonly AnswerCard[]) =>
  void change(name, ({messages}) => {
    const at = messages.findLastIndex(({role}) => role === 'vorn')
    if (at < 0 || !cards.length) return {}
    const answer = messages[at]!
    return {messages: messages.with(at, {...answer, made: [...(answer.made ?? []), ...cards]})}
  })

/** Keeps one message of the room's conversation, which bears the first words of it. */
export function keepInRoom(
  name: string,
  role: 'user' | 'assistant',
  text: string,
  cards?: AnswerCard[],
) {
  const {number, conversation, messages, kept: known} = getAssistantRoom(name)
  const kept =
    known ??
    keptConversation({
      id: conversation ?? undefined,
      onCreated: id => changeRoom(name, number, () => ({conversation: id})),
    })
  if (!known) change(name, () => ({kept}))
  const title = messages.find(one => one.role === 'user')?.text || text
  void kept.keep(title, role, text, cards)
}

let made = 0
/** For one more message of a room. */
export const newMessageId = (kind = 'm') => `${kind}${Date.now().toString(36)}-${++made}`

/** The user's words, and the place of the reply. Gives the reply's id. */
export function pushVornExchange(
  name: string,
  text: string,
  pendingKind: ExchangeKind,
  images?: readonly string[],
): string {
  const id = newMessageId()
  const asked: RoomMessage = {
    id: newMessageId(),
    role: 'user',
    text,
    ...(images?.length && {images: [...images]}),
  }
  const reply: RoomMessage = {id, role: 'vorn', text: '', pendingKind}
  change(name, ({messages}) => ({messages: [...messages, asked, reply]}))
  return id
}

const settle = (name: string, id: string, next: Partial<RoomMessage>) =>
  change(name, ({messages}) => ({
    messages: messages.map(one =>
      one.id === id ? {...one, cards: undefined, pendingKind: undefined, ...next} : one,
    ),
  }))

export const resolveVornReply = (
  name: string,
  id: string,
  {text, cards}: {text: string; cards?: AnswerCard[]},
) => void settle(name, id, {text, ...(cards?.length && {cards})})

export const failVornReply = (
  name: string,
  id: string,
  line: string,
  failed?: RoomMessage['failed'],
) => void settle(name, id, {text: line, failed})

registerAccountReset('assistant rooms', () => {
  for (const name of rooms.keys()) startRoom(name)
})
