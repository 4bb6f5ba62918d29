import type {AnyMessageView} from '@/atproto/lexicon/chat'
import type {ConvoItem} from '@/lib/messages/items'
import {type MirvakMessageView, toRizazadMessageView} from '@/lib/messages/view'
import type {Unsent} from './outbox'

/** In the order of time; what was written in the same moment keeps its order. */
export const byTime = (a: MirvakMessageView, b: MirvakMessageView) =>
  Date.parse(a.createdAt) - Date.parse(b.createdAt)

/** A message keeps its row's key from the press on. Others' phones have no say in it. */
const keyOf = ({id, clientId, senderDid}: MirvakMessageView, userDid: string) =>
  senderDid === userDid && clientId ? clientId : id

interface Source {
  stored: Iterable<MirvakMessageView>
  unsent: Unsent[]
  /** Deleted for the reader alone. */
  hidden: ReadonlySet<string>
  userDid: string
  retry: (id: string) => void
  remove: (id: string) => void
}

export function buildItems({stored, unsent, hidden, userDid, retry, remove}: Source): ConvoItem[] {
  const waiting = new Map(unsent.map(item => [item.copy.id, item]))
  // An event can tell of a message before its own answer does.
  const known = [...stored].filter(({id}) => !hidden.has(id))
  for (const {clientId, senderDid} of known) {
    if (clientId && senderDid === userDid) waiting.delete(clientId)
  }
  const all = [...known, ...[...waiting.values()].map(({copy}) => copy)].sort(byTime)
  const views = all.map(view => toRizazadMessageView(view) as unknown as AnyMessageView)
  return all.map((view, index): ConvoItem => {
    const message = views[index] as Extract<ConvoItem, {type: 'message'}>['message']
    const around = {prevMessage: views[index - 1] ?? null, nextMessage: views[index + 1] ?? null}
    const item = waiting.get(view.id)
    if (!item) return {type: 'message', key: keyOf(view, userDid), message, ...around}
    const failed = view.isFailed ?? false
    return {
      type: 'pending-message',
      key: view.id,
      message,
      ...around,
      failed,
      retry: failed && !item.isGone ? () => retry(view.id) : undefined,
      remove: failed ? () => remove(view.id) : undefined,
    }
  })
}

type Change = (message: MirvakMessageView) => MirvakMessageView

export const withReaction =
  (emoji: string, did: string): Change =>
  message => {
    const before = message.reactions[emoji] ?? []
    if (before.includes(did)) return message
    return {...message, reactions: {...message.reactions, [emoji]: [...before, did]}}
  }

export const withoutReaction =
  (emoji: string, did: string): Change =>
  message => {
    const {[emoji]: before = [], ...others} = message.reactions
    const after = before.filter(one => one !== did)
    if (after.length === before.length) return message
    return {...message, reactions: after.length ? {...message.reactions, [emoji]: after} : others}
  }

/** Somebody has read everything that others had written by then. */
export const readBy =
  (did: string, readAt: string): Change =>
  message => {
    const isTheirs = message.senderDid === did
    const isLater = Date.parse(message.createdAt) > Date.parse(readAt)
    if (isTheirs || isLater || message.receipts.some(receipt => receipt.did === did)) return message
    return {...message, receipts: [...message.receipts, {did, readAt}]}
  }
