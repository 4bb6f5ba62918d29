import type {ChatProfileViewBasic, ConvoView, MessageInput} from '@/atproto/lexicon/chat'
import type {ConvoItem} from '@/lib/messages/items'

export enum ConvoStatus {
  Uninitialized = 'uninitialized',
  Initializing = 'initializing',
  Ready = 'ready',
  Error = 'error',
  Backgrounded = 'backgrounded',
  Suspended = 'suspended',
  Disabled = 'disabled',
}

export enum ConvoErrorCode {
  InitFailed = 'initFailed',
}

export interface NetworkConvoError {
  exception: unknown
  code: ConvoErrorCode
  retry: () => void
}

export interface NetworkConvoOperations {
  /** Takes it off the user's own list. */
  deleteMessage(messageId: string): Promise<void>
  sendMessage(message: MessageInput): void
  /** The next older page; the first call reads the newest messages. */
  fetchMessageHistory(): Promise<void>
  markConvoAccepted(): void
  /** These two fail when the reaction was not taken; the list is as before then. */
  addReaction(messageId: string, value: string): Promise<void>
  removeReaction(messageId: string, value: string): Promise<void>
}

/** An open conversation of the network's chat at one moment. */
export interface NetworkConvoState extends Partial<NetworkConvoOperations> {
  status: ConvoStatus
  items: ConvoItem[]
  convo?: ConvoView
  error?: NetworkConvoError
  /** The signed-in user as a member. */
  sender?: ChatProfileViewBasic
  recipients?: ChatProfileViewBasic[]
  isFetchingHistory: boolean
  /** Where the next older page begins; null once all are here. */
  historyFrom?: string | null
}

export type ActiveNetworkConvoState = NetworkConvoState &
  NetworkConvoOperations &
  Required<Pick<NetworkConvoState, 'convo' | 'sender' | 'recipients'>>

const {Ready, Backgrounded, Suspended, Disabled} = ConvoStatus
const ACTIVE = [Ready, Backgrounded, Suspended, Disabled]

/** The conversation's rows and operations are there. */
export const isConvoActive = (state: NetworkConvoState): state is ActiveNetworkConvoState =>
  ACTIVE.includes(state.status)
