import type {AnyMessageView} from '@/atproto/lexicon/chat'
import {timeOf} from '@/base/time'
import type {WireMessage} from '@/lib/messages/api/types'
import type {ConvoItem} from '@/lib/messages/items'
import {type MirvakMessageView, messageToView, toRizazadMessageView} from '@/lib/messages/view'
import type {Unsent} from './outbox'

type Change = (message: MirvakMessageView) => MirvakMessageView

/** The messages of an open conversation that the service has stored, as far as they were read. */
export class StoredMessages {
  private readonly all = new Map<string, MirvakMessageView>()
  /** Deleted for the reader alone. */
  private readonly hidden = new Set<string>()
  /** Where the user's own messages stood when they were written: they stay there while the page is open. */
  private readonly places = new Map<string, string>()
  /** When the service last told of a message by itself, in turns of this counter. */
  private readonly heardAt = new Map<string, number>()
  private turn = 0

  get ids(): ReadonlySet<string> {
    return new Set(this.all.keys())
  }

  get(id: string) {
    return this.all.get(id)
  }

  /** To be asked before a page is, and given with its messages: what was heard since is newer. */
  get now() {
    return this.turn
  }

  takeEvent(message: WireMessage): MirvakMessageView {
    this.heardAt.set(message.id, ++this.turn)
    return this.put(message)
  }

  takePage(messages: WireMessage[], askedAt: number): MirvakMessageView[] {
    return messages.filter(({id}) => !this.isNewer(id, askedAt)).map(message => this.put(message))
  }

  /** Pages that reach from the newest message back: what is missing in them was deleted elsewhere. */
  takeNewest(messages: WireMessage[], askedAt: number, isWhole: boolean): MirvakMessageView[] {
    const there = new Set(messages.map(({id}) => id))
    const oldest = Math.min(...messages.map(({createdAt}) => timeOf(createdAt)))
    for (const {id, createdAt} of this.all.values()) {
      const isCovered = isWhole || timeOf(createdAt) >= oldest
      if (isCovered && !there.has(id) && !this.isNewer(id, askedAt)) this.all.delete(id)
    }
    return this.takePage(messages, askedAt)
  }

  /** `writtenAt` tells where it stood until now. */
  takeAnswer(message: MirvakMessageView, writtenAt?: string) {
    this.heardAt.set(message.id, ++this.turn)
    if (writtenAt) {
      const isLater = timeOf(message.createdAt) > timeOf(writtenAt)
      this.places.set(message.id, isLater ? writtenAt : message.createdAt)
    }
    // An event that came first may know more by now.
    if (!this.all.has(message.id)) this.all.set(message.id, message)
  }

  change(id: string, change: Change) {
    const message = this.all.get(id)
    if (message) this.all.set(id, change(message))
  }

  changeAll(change: Change) {
    for (const id of this.all.keys()) this.change(id, change)
  }

  /** Undoes a change of the user's, unless the service has told how the message stands by now. */
  undo(id: string, since: number, change: Change) {
    if (!this.isNewer(id, since)) this.change(id, change)
  }

  /** The service has told since then that a change is made: there is nothing left for it to do. */
  hasHeard(id: string, since: number, change: Change) {
    const message = this.all.get(id)
    return !!message && this.isNewer(id, since) && change(message) === message
  }

  hide(id: string, isHidden: boolean) {
    if (isHidden) this.hidden.add(id)
    else this.hidden.delete(id)
  }

  clear() {
    this.all.clear()
    this.hidden.clear()
  }

  newestAt() {
    let newest = 0
    for (const {createdAt} of this.all.values()) newest = Math.max(newest, timeOf(createdAt))
    return newest
  }

  /** In the order of time; what was written in the same moment keeps its order. */
  inOrder(unsent: MirvakMessageView[] = []): MirvakMessageView[] {
    const placed = [...this.all.values(), ...unsent]
      .filter(({id}) => !this.hidden.has(id))
      .map(message => ({message, at: timeOf(this.places.get(message.id) ?? message.createdAt)}))
    return placed.sort((a, b) => a.at - b.at).map(({message}) => message)
  }

  private put(message: WireMessage) {
    if (message.deletedAt) this.changeAll(withoutQuoteOf(message.id))
    else if (message.isEdited) this.changeAll(withQuoteOf(message.id, message.text ?? null))
    const view = messageToView(message)
    this.all.set(view.id, view)
    return view
  }

  private isNewer(id: string, since: number) {
    return (this.heardAt.get(id) ?? 0) > since
  }
}

/** A message keeps its row's key from the press on. Others' phones have no say in it. */
const keyOf = ({id, clientId, senderDid}: MirvakMessageView, userDid: string) =>
  senderDid === userDid && clientId ? clientId : id

/** The same message gives the same view, so that only rows that changed are drawn again. */
type View = Extract<AnyMessageView, {$type: 'chat.zudi.convo.defs#messageView'}>

const views = new WeakMap<MirvakMessageView, View>()

function viewOf(message: MirvakMessageView): View {
  const known = views.get(message)
  if (known) return known
  // An own embed is none of the network's; the rows tell them apart.
  const view = toRizazadMessageView(message) as View
  views.set(message, view)
  return view
}

interface Source {
  stored: StoredMessages
  unsent: Unsent[]
  waits: (item: Unsent) => boolean
  userDid: string
  retry: (id: string) => void
  remove: (id: string) => void
  /** What was drawn last: rows that stay the same are handed out again. */
  before: ConvoItem[]
}

export function buildItems(source: Source): ConvoItem[] {
  const {stored, unsent, waits, userDid, retry, remove, before} = source
  const waiting = new Map(unsent.map(item => [item.copy.id, item]))
  const all = stored.inOrder(unsent.map(({copy}) => copy))
  const shown = all.map(viewOf)
  let drawn: Map<string, ConvoItem> | undefined
  /** Mostly a row stands where it stood. */
  const lastOf = (key: string, index: number) => {
    if (before[index]?.key === key) return before[index]
    drawn ??= new Map(before.map(item => [item.key, item]))
    return drawn.get(key)
  }
  return all.map((message, index): ConvoItem => {
    const key = keyOf(message, userDid)
    const last = lastOf(key, index)
    const view = shown[index]
    const prevMessage = shown[index - 1] ?? null
    const nextMessage = shown[index + 1] ?? null
    const isSame =
      last &&
      last.type !== 'error' &&
      last.message === view &&
      last.prevMessage === prevMessage &&
      last.nextMessage === nextMessage
    if (isSame) return last
    const item = waiting.get(message.id)
    const common = {key, message: view, prevMessage, nextMessage}
    if (!item) return {type: 'message', ...common}
    const failed = message.isFailed ?? false
    return {
      type: 'pending-message',
      ...common,
      failed,
      waits: waits(item),
      retry: failed && item.failure !== 'gone' ? () => retry(message.id) : undefined,
      remove: failed ? () => remove(message.id) : undefined,
    }
  })
}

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

/** An answer must not tell what was deleted. */
const withoutQuoteOf =
  (id: string): Change =>
  message => {
    const {replyTo} = message
    if (replyTo?.id !== id) return message
    return {...message, replyTo: {...replyTo, text: null, embedType: null, embedData: null}}
  }

/** An answer quotes what its message says by now. */
const withQuoteOf =
  (id: string, text: string | null): Change =>
  message => {
    const {replyTo} = message
    if (replyTo?.id !== id || replyTo.text === text) return message
    return {...message, replyTo: {...replyTo, text}}
  }

/** Somebody has read everything that others had written by then. */
export const readBy =
  (did: string, readAt: string): Change =>
  message => {
    const isTheirs = message.senderDid === did
    const isLater = timeOf(message.createdAt) > timeOf(readAt)
    if (isTheirs || isLater || message.receipts.some(receipt => receipt.did === did)) return message
    return {...message, receipts: [...message.receipts, {did, readAt}]}
  }
