import type {MessageView} from '@/atproto/lexicon/chat'
import type {RecordEmbed} from '@/atproto/lexicon/embed'
import type {Facet} from '@/atproto/lexicon/richtext'
import type {WireEmbed} from '@/lib/messages/api/types'
import type {ConvoItem} from '@/lib/messages/items'
import {useNetworkConvoOptional} from '@/state/messages/network/provider'
import type {NetworkConvoState} from '@/state/messages/network/state'
import type {OwnConvoSnapshot} from '@/state/messages/own/agent'
import {useOwnConvoPart} from '@/state/messages/own/provider'

/** A message that is ready to go. */
export type Outgoing =
  | {backend: 'own'; text: string; embed?: WireEmbed}
  | {backend: 'network'; text: string; facets?: Facet[]; embed?: RecordEmbed}

/** The conversation as its list uses it, whichever service serves it. */
export interface ChatActions {
  backend: 'own' | 'network'
  items: ConvoItem[]
  isFetchingHistory: boolean
  /** Where the next older page begins; null once all are here. */
  historyFrom?: string | null
  /** What kept the conversation from opening. */
  error?: {retry: () => void}
  /** The rest is there once it is open. */
  isActive: boolean
  fetchMessageHistory?: () => Promise<void>
  sendMessage?: (message: Outgoing, replyToId?: string) => void
  deleteMessage?: (id: string, forEveryone: boolean) => Promise<void>
  /** Tells whether the new words stand; why they don't, people hear. */
  editMessage?: (id: string, text: string) => Promise<boolean>
  addReaction?: (message: MessageView, emoji: string) => Promise<unknown>
  removeReaction?: (message: MessageView, emoji: string) => Promise<unknown>
}

const orFail = async (isTaken: Promise<boolean>) => {
  if (!(await isTaken)) throw new Error('The reaction was not taken')
}

function ownActions(own: ReturnType<typeof withoutPeople>): ChatActions {
  const {items, isFetchingHistory, historyFrom, error, fetchMessageHistory} = own
  const {sendMessage, deleteMessage, editMessage, addReaction, removeReaction} = own
  return {
    backend: 'own',
    items,
    isFetchingHistory: isFetchingHistory || own.status === 'initializing',
    historyFrom,
    error,
    isActive: !!sendMessage,
    fetchMessageHistory,
    sendMessage:
      sendMessage &&
      ((message, replyToId) => {
        if (message.backend === 'own') sendMessage(message.text, message.embed, replyToId)
      }),
    deleteMessage,
    editMessage,
    addReaction: addReaction && (({id}, emoji) => orFail(addReaction(id, emoji))),
    removeReaction: removeReaction && (({id}, emoji) => orFail(removeReaction(id, emoji))),
  }
}

function networkActions(state: NetworkConvoState): ChatActions {
  const {items, isFetchingHistory, historyFrom, error, fetchMessageHistory} = state
  const {sendMessage, deleteMessage, addReaction, removeReaction} = state
  return {
    backend: 'network',
    items,
    isFetchingHistory: isFetchingHistory || state.status === 'initializing',
    historyFrom,
    error,
    isActive: !!sendMessage,
    fetchMessageHistory,
    // This chat knows no answers to a message.
    sendMessage:
      sendMessage &&
      (message => {
        if (message.backend === 'own') return
        const {text, facets, embed} = message
        sendMessage({text, facets, embed})
      }),
    deleteMessage,
    addReaction: addReaction && (({id}, emoji) => addReaction(id, emoji)),
    removeReaction: removeReaction && (({id}, emoji) => removeReaction(id, emoji)),
  }
}

const NONE: ChatActions = {
  backend: 'network',
  items: [],
  isFetchingHistory: true,
  isActive: false,
}

/** Who is there and who types is told elsewhere: the list isn't drawn for it. */
const withoutPeople = ({
  typingUsers: _typing,
  presence: _presence,
  presenceDetails: _details,
  ...own
}: OwnConvoSnapshot) => own

export function useChatActions(): ChatActions {
  const own = useOwnConvoPart(withoutPeople)
  const network = useNetworkConvoOptional()
  if (own) return ownActions(own)
  return network ? networkActions(network) : NONE
}
