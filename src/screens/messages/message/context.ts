import {createContext, useContext} from 'react'
import type {MessageView} from '@/atproto/lexicon/chat'

export interface Member {
  did: string
  handle: string
  displayName?: string
  avatar?: string
}

/** The conversation that a message stands in, as far as its row needs it. */
export interface MessageChat {
  /** Only "own" knows edits, deletion for everyone and receipts. */
  backend: 'own' | 'network'
  userDid: string
  /** Of the service that serves it. */
  convoId?: string
  /** Everybody, the reader included. */
  members: readonly Member[]
  /** Somebody whom the reader has not accepted yet: nothing is fetched from a place of theirs unasked. */
  isRequest?: boolean
  /** In a group: the reader blocks them, and sees nothing of what they say. */
  isUnheard?: (did: string) => boolean
  /** Puts an emoji on a message, or takes one's own away. */
  onReact: (message: MessageView, emoji: string) => void
  onEdit: (message: MessageView) => void
  onDelete: (message: MessageView, forEveryone: boolean) => void
  onReport: (message: MessageView) => void
  /** A film of the list plays, until the answer is called. */
  onWatch?: () => () => void
}

const nothing = () => {}

const Chat = createContext<MessageChat>({
  backend: 'network',
  userDid: '',
  members: [],
  onReact: nothing,
  onEdit: nothing,
  onDelete: nothing,
  onReport: nothing,
})
Chat.displayName = 'MessageChatContext'

export const MessageChatProvider = Chat.Provider
export const useMessageChat = () => useContext(Chat)
