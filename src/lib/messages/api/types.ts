/** What a message carries beside its words. `data` is an object, or the JSON text of one. */
export interface WireEmbed {
  type: string
  data?: unknown
}

export interface WireReply {
  id: string
  senderDid?: string
  text?: string | null
  embedType?: string | null
  embedData?: unknown
}

export interface Receipt {
  did: string
  readAt: string
}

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

export interface ChatMember {
  did: string
  handle: string
  displayName?: string
  avatar?: string
  role?: 'admin' | 'member'
}

export interface MirvakConversation {
  id: string
  /** Anything but "group" is between two. */
  type?: string
  name?: string
  description?: string
  avatarUrl?: string | null
  members: ChatMember[]
  lastMessage?: (WireMessage & {sentAt?: string}) | null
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

export interface Presence {
  status?: 'online' | 'offline'
  lastActiveAt?: string | null
}

export type PresenceMap = Record<string, Presence>

/** Changed one key at a time. */
export interface ChatPrivacy {
  whoCanCall?: 'everyone' | 'following' | 'nobody'
  readReceipts?: boolean
  lastSeen?: boolean
  [key: string]: unknown
}
