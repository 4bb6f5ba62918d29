import type {AnyMessageView, MessageView} from '@/atproto/lexicon/chat'
import type {ConvoItem} from '@/lib/messages/items'
import type {PendingMessage, SendQueue} from './queue'

/** The same message gives the same view, so that only rows that changed are drawn again. */
const views = new WeakMap<PendingMessage['message'], MessageView>()

/** What is being sent reads like a message from the press on. What it quotes shows once it is stored. */
function viewOf({id, message, writtenAt}: PendingMessage, did: string): MessageView {
  const known = views.get(message)
  if (known) return known
  const {embed: _, ...words} = message
  const view: MessageView = {
    ...words,
    $type: 'chat.zudi.convo.defs#messageView',
    id,
    rev: '__fake__',
    sentAt: writtenAt,
    sender: {$type: 'chat.zudi.convo.defs#messageViewSender', did},
  }
  views.set(message, view)
  return view
}

interface Source {
  /** The oldest first. */
  stored: AnyMessageView[]
  queue: SendQueue
  did: string
  recover: () => void
  retryHistory?: () => void
  retryFirehose?: () => void
  /** What was drawn last: rows that stay the same are handed out again. */
  before: ConvoItem[]
}

export function buildItems(source: Source): ConvoItem[] {
  const {stored, queue, did, recover, retryHistory, retryFirehose, before} = source
  const rows: ConvoItem[] = []
  const alone = {prevMessage: null, nextMessage: null}
  if (retryHistory) rows.push(errorRow(ConvoItemError.HistoryFailed, retryHistory))
  for (const message of stored) {
    const key = queue.keyOf(message.id)
    rows.push(
      message.$type === 'chat.zudi.convo.defs#messageView'
        ? {type: 'message', key, message, ...alone}
        : {type: 'deleted-message', key, message, ...alone},
    )
  }
  for (const item of queue.pending) {
    const failed = queue.hasFailed(item)
    rows.push({
      type: 'pending-message',
      key: item.id,
      message: viewOf(item, did),
      ...alone,
      failed,
      retry: failed ? queue.retryOf(item, recover) : undefined,
      remove: failed ? () => queue.remove(item.id) : undefined,
    })
  }
  if (retryFirehose) rows.push(errorRow(ConvoItemError.FirehoseFailed, retryFirehose))
  return linked(rows, before)
}

export const ConvoItemError = {
  FirehoseFailed: 'firehoseFailed',
  HistoryFailed: 'historyFailed',
} as const

type ErrorCode = (typeof ConvoItemError)[keyof typeof ConvoItemError]

const errorRow = (code: ErrorCode, retry: () => void): ConvoItem => ({
  type: 'error',
  key: code,
  code,
  retry,
})

const messageOf = (row: ConvoItem | undefined) =>
  row && row.type !== 'error' ? (row.message as AnyMessageView) : null

function linked(rows: ConvoItem[], before: ConvoItem[]): ConvoItem[] {
  const drawn = new Map(before.map(item => [item.key, item]))
  return rows.map((row, index) => {
    if (row.type === 'error') return row
    const prevMessage = messageOf(rows[index - 1])
    const nextMessage = messageOf(rows[index + 1])
    const last = drawn.get(row.key)
    const isSame =
      last?.type === row.type &&
      row.type !== 'pending-message' &&
      last.message === row.message &&
      last.prevMessage === prevMessage &&
      last.nextMessage === nextMessage
    return isSame ? last : {...row, prevMessage, nextMessage}
  })
}
