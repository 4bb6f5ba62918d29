import type {MessageView} from '@/atproto/lexicon/chat'
import type {MediaParams, MediaType} from '@/state/messages/own/jobs'

/** What a conversation gives its composer. */
export interface ComposerApi {
  /** Fulfils with false when the words have to be put back: nothing was left to send. */
  onSendMessage: (text: string) => Promise<boolean>
  sendDisabled: boolean
  replyingTo?: MessageView
  onClearReply: () => void
  /** Pictures, films, documents and places; absent where the chat takes none. */
  onSendMedia?: (type: MediaType, params: MediaParams) => void
  /** Absent where the chat takes none. */
  onSendVoice?: (uri: string, duration: number, waveform: number[]) => void
  /** For every key, and once nothing more is written. */
  onTyping?: (isTyping: boolean) => void
  /** The post that the next message quotes. */
  embedUri?: string
  setEmbed: (url?: string) => void
  /** Drafts are kept by it. */
  convoId: string
  /** In graphemes. */
  maxLength: number
}
