/*
 * Turns what arrives on the socket into typed chat events. `onChat` picks the reader in `READERS`
 * by the event's name and calls the listener only with a payload that could be read; the rest is
 * reported through `tellLeftOut`.
 */
import {flag, id, need, or, type Read, row, tellLeftOut, text} from '@/atproto/lexicon/read'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {
  type Presence,
  type Receipt,
  readPresence,
  readReceipt,
  readWireMessage,
  type WireMessage,
} from './types'

interface InConversation {
  conversationId: string
}

export interface MessageEvent extends InConversation {
  message: WireMessage
}

/**
 * Shared by the readers below: an event without a conversation is left out, although
 * `readWireMessage` alone would settle for an empty id.
 */
const conversationId = need(id)
const readMessageEvent = row<MessageEvent>({conversationId, message: need(readWireMessage)})

/** What the socket tells of the own chat. */
const READERS = {
  'chat:message': readMessageEvent,
  'chat:changed': readMessageEvent,
  'chat:read': row<InConversation & Receipt>({conversationId, ...readReceipt.fields}),
  'chat:presence': row<Presence & {did: string}>({did: need(text), ...readPresence.fields}),
  typing: row<InConversation & {did: string; isTyping: boolean}>({
    conversationId,
    did: need(text),
    isTyping: or(flag, false),
  }),
}

/**
 * Derived from the readers, so a new entry there gives `onChat` its name and type.
 */
type Events = {
  [Name in keyof typeof READERS]: (typeof READERS)[Name] extends Read<infer T> ? T : never
}

/** Hears of what can be read; the function that it gives ends it. */
export const onChat = <Name extends keyof Events>(
  name: Name,
  take: (event: Events[Name]) => void,
) =>
  getMirvakWebSocketClient().on(name, (payload: unknown) => {
    const event = READERS[name](payload) as Events[Name] | undefined
    if (event) take(event)
    else tellLeftOut(1, 1)
  })
