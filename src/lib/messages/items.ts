import type {AnyMessageView, DeletedMessageView, MessageView} from '@/atproto/lexicon/chat'

/** What stands before and after a message in the list; nothing at its ends and beside an error. */
interface Neighbours {
  prevMessage: AnyMessageView | null
  nextMessage: AnyMessageView | null
}

/** One row of an open conversation, on either chat service. `key` stays the same from the press on. */
export type ConvoItem =
  | (Neighbours & {type: 'message'; key: string; message: MessageView})
  | (Neighbours & {type: 'deleted-message'; key: string; message: DeletedMessageView})
  | (Neighbours & {
      type: 'pending-message'
      key: string
      message: MessageView
      failed: boolean
      /** It goes out by itself as soon as there is a network. */
      waits?: boolean
      retry?: () => void
      /** Takes a message that can't be sent any more off the list. */
      remove?: () => void
    })
  | {type: 'error'; key: string; code: 'firehoseFailed' | 'historyFailed'; retry: () => void}
