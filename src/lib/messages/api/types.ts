import {
  anything,
  date,
  flag,
  id,
  list,
  map,
  need,
  number,
  or,
  row,
  text,
} from '@/atproto/lexicon/read'

/** What a message carries beside its words. `data` is an object, or the JSON text of one. */
export interface WireEmbed {
  type: string
  data?: unknown
}

export const readWireEmbed = row<WireEmbed>({type: need(text), data: anything})

interface WireReply {
  id: string
  senderDid?: string
  text?: string | null
  embedType?: string | null
  embedData?: unknown
}

const readWireReply = row<WireReply>({
  id: need(id),
  senderDid: text,
  text,
  embedType: text,
  embedData: anything,
})

export interface Receipt {
  did: string
  readAt: string
}

export const readReceipt = row<Receipt>({did: need(text), readAt: or(date, '')})

/** A message of the own chat service, as it answers. */
export interface WireMessage {
  id: string
  conversationId: string
  sender: {did: string}
  text?: string | null
  embed?: WireEmbed | null
  replyTo?: WireReply | null
  isForwarded?: boolean
  isEdited?: boolean
  editedAt?: string | null
  createdAt: string
  /** Deleted for everyone. */
  deletedAt?: string | null
  /** Who reacted with each emoji. */
  reactions?: Record<string, string[]>
  receipts?: Receipt[]
  /** The id that the sender's phone gave it before it was stored. */
  clientId?: string
}

export const readWireMessage = row<WireMessage>({
  id: need(id),
  conversationId: or(id, ''),
  sender: need(row({did: need(text)})),
  text,
  embed: readWireEmbed,
  replyTo: readWireReply,
  isForwarded: flag,
  isEdited: flag,
  editedAt: date,
  createdAt: need(date),
  deletedAt: date,
  reactions: map(list(text)),
  receipts: list(readReceipt),
  clientId: id,
})

export interface ChatMember {
  did: string
  handle: string
  displayName?: string
  avatar?: string
  role?: 'admin' | 'member'
}

export const readChatMember = row<ChatMember>({
  did: need(text),
  handle: or(text, ''),
  displayName: text,
  avatar: text,
  role: text,
})

/** As much as a list of conversations tells of the last message. */
interface LastMessage extends Partial<WireMessage> {
  sentAt?: string
}

const readLastMessage = row<LastMessage>({
  ...readWireMessage.fields,
  id,
  sender: row({did: need(text)}),
  createdAt: date,
  sentAt: date,
})

export interface MirvakConversation {
  id: string
  /** Anything but "group" is between two. */
  type?: string
  name?: string
  description?: string
  avatarUrl?: string | null
  members: ChatMember[]
  lastMessage?: LastMessage | null
  lastMessageAt?: string | null
  unreadCount?: number
  /** "request" until the reader has accepted it. */
  status?: 'request' | 'accepted'
  isPinned?: boolean
  isArchived?: boolean
  isMuted?: boolean
  /** The network's conversation that it mirrors. */
  rizazadConvoId?: string | null
}

export const readOwnConversation = row<MirvakConversation>({
  id: need(id),
  type: text,
  name: text,
  description: text,
  avatarUrl: text,
  members: need(list(readChatMember)),
  lastMessage: readLastMessage,
  lastMessageAt: date,
  unreadCount: number,
  status: text,
  isPinned: flag,
  isArchived: flag,
  isMuted: flag,
  rizazadConvoId: id,
})

export interface Presence {
  status?: 'online' | 'offline'
  lastActiveAt?: string | null
}

export const readPresence = row<Presence>({status: text, lastActiveAt: date})

/** Changed one key at a time. */
export interface ChatPrivacy {
  whoCanCall?: 'everyone' | 'following' | 'nobody'
  readReceipts?: boolean
  lastSeen?: boolean
  [key: string]: unknown
}

export const readChatPrivacy = row<ChatPrivacy>({
  whoCanCall: text,
  readReceipts: flag,
  lastSeen: flag,
})
