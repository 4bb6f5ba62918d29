import type {Agent} from '@/atproto/agent'
import type {MessageInput, MessageView} from '@/atproto/lexicon/chat'
import {date, flag, having, id, need, or, row, text} from '@/atproto/lexicon/read'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {isXrpcError} from '@/atproto/xrpc'
import {registerAccountReset} from '@/base/account-scope'
import {isErrorMaybeAppPasswordPermissions, isNetworkError, kindOf} from '@/lib/errors/kinds'
import {Logger} from '@/logger'
import {isExpectedChatError} from '../events/errors'
import {tellUnsent} from '../own/refusals'
import {readUnsent, writeUnsent} from '../unsent'

/** Failures after which the same message may well go out: no answer, or a service in trouble. */
export const NETWORK_FAILURE_STATUSES = [1, 408, 425, 429, 500, 502, 503, 504, 522, 524]

/** What the service says when nobody can write here, whatever the words. It has no codes for it. */
const CLOSED = {
  blocked: 'block between recipient and sender',
  disabled: 'Account is disabled',
  others: [
    'Convo not found',
    'Account does not exist',
    'recipient does not exist',
    'recipient requires incoming messages to come from someone they follow',
    'recipient has disabled incoming messages',
  ],
}
const isClosed = (message: string) =>
  [CLOSED.blocked, CLOSED.disabled, ...CLOSED.others].includes(message)

/** A message from the press until the service has answered. */
export interface PendingMessage {
  id: string
  convoId: string
  message: MessageInput
  writtenAt: string
  /** The newest change that was known before it was sent: its stored copy is newer. */
  after: string
  /** The service may have it, whatever became of its answer. */
  isTried?: boolean
  /** The service did not take it as it is. */
  wasRefused?: boolean
  /** The others go out past it; it waits for its own retry. */
  isHeld?: boolean
}

const readPending = row<PendingMessage>({
  id: need(id),
  convoId: need(id),
  message: need(having({text: need(text)})),
  writtenAt: need(date),
  after: or(text, ''),
  isTried: flag,
  wasRefused: flag,
  isHeld: flag,
})

type QueueEvent =
  | {type: 'change'}
  | {type: 'stored'; message: MessageView}
  | {type: 'blocked'}
  | {type: 'disabled'}
  /** The other takes no messages from the user, or is gone. */
  | {type: 'closed'; reason: string}

type Listener = (event: QueueEvent) => void

const logger = Logger.create(Logger.Context.DMsAgent)

/**
 * What was written in one conversation of the network's chat and isn't stored there yet. It goes out one
 * by one, in the order of writing, also when the conversation is left, and outlives the app.
 */
export class SendQueue {
  private items: PendingMessage[]
  private failure?: 'recoverable' | 'unrecoverable'
  private isSending = false
  private isLeft = false
  /** The ids that stored messages had while they were on their way. */
  private readonly cameFrom = new Map<string, string>()
  private readonly listeners = new Set<Listener>()

  constructor(
    private readonly did: string,
    private readonly convoId: string,
    public agent: Agent,
  ) {
    // The last run may have sent them without hearing of it: whoever wrote them decides.
    this.items = readUnsent(did, 'network', readPending)
      .filter(item => item.convoId === convoId)
      .map(item => ({...item, isHeld: true}))
  }

  get pending(): readonly PendingMessage[] {
    return this.items
  }

  follow(listener: Listener): () => void {
    this.listeners.add(listener)
    return () => {
      this.listeners.delete(listener)
    }
  }

  hasFailed({isHeld}: PendingMessage) {
    return !!isHeld || !!this.failure
  }

  /** How a message is tried again, where that can help. `recover` is for all that found no way out. */
  retryOf({id, isHeld, wasRefused}: PendingMessage, recover: () => void): (() => void) | undefined {
    if (wasRefused) return () => this.tryAgain(id)
    return isHeld || this.failure === 'recoverable' ? recover : undefined
  }

  /** By which key the row of a stored message began. */
  keyOf(messageId: string) {
    return this.cameFrom.get(messageId) ?? messageId
  }

  add(item: PendingMessage) {
    this.failure = undefined
    this.change([...this.items, item])
    void this.processPendingMessages()
  }

  remove(id: string) {
    this.change(this.items.filter(item => item.id !== id))
  }

  /** The conversation was left: nobody gets what was written there. */
  forget() {
    this.change([])
  }

  /** Sends everything that found no way out, in one request. */
  async batchRetryPendingMessages() {
    const hasLeft = this.items.some(({isHeld, wasRefused}) => isHeld && !wasRefused)
    if (!this.failure && !hasLeft) return
    this.failure = undefined
    this.change(this.items.map(item => (item.wasRefused ? item : {...item, isHeld: false})))
    const batch = this.items.filter(({isHeld}) => !isHeld)
    // What is being sent one by one just now goes on with them.
    if (!batch.length || this.isSending) return
    await this.attempt(batch, async () => {
      const items = batch.map(({convoId, message}) => ({convoId, message}))
      const {data} = await this.agent.call('chat.zudi.convo.sendMessageBatch', {items}, options)
      return data.items
    })
    await this.processPendingMessages()
  }

  /**
   * Takes a message that a page or the log shows for the one on its way, if it is that: the answer that
   * belongs to it may come later, or never.
   */
  recognise(stored: MessageView) {
    const {id, rev, text, embed, sender} = stored
    if (sender.did !== this.did || this.cameFrom.has(id)) return
    const mine = this.items.find(
      ({isTried, after, message}) =>
        isTried && rev > after && message.text === text && !message.embed === !embed,
    )
    if (mine) this.settle(mine.id, stored)
  }

  /** The account was left. What is on its way arrives; the rest stays on the phone. */
  leave() {
    this.isLeft = true
    this.listeners.clear()
  }

  private tryAgain(id: string) {
    this.failure = undefined
    this.change(this.items.map(item => (item.id === id ? {...item, isHeld: false} : item)))
    void this.processPendingMessages()
  }

  private async processPendingMessages() {
    while (!this.isSending && !this.failure && !this.isLeft) {
      const next = this.items.find(({isHeld}) => !isHeld)
      if (!next) return
      const {convoId, message} = next
      await this.attempt([next], async () => {
        const input = {convoId, message}
        return [(await this.agent.call('chat.zudi.convo.sendMessage', input, options)).data]
      })
    }
  }

  private async attempt(items: PendingMessage[], send: () => Promise<MessageView[]>) {
    const ids = new Set(items.map(({id}) => id))
    this.isSending = true
    this.change(this.items.map(item => (ids.has(item.id) ? {...item, isTried: true} : item)))
    try {
      const stored = await send()
      for (const [index, {id}] of items.entries()) this.settle(id, stored[index])
    } catch (error) {
      this.handleSendMessageFailure(ids, error)
    } finally {
      this.isSending = false
    }
  }

  private settle(id: string, message: MessageView | undefined) {
    if (!message) return this.remove(id)
    if (!this.cameFrom.has(message.id)) this.cameFrom.set(message.id, id)
    const others = this.items.filter(item => item.id !== id)
    // A later one with the same words is another message.
    const after = (item: PendingMessage) => [item.after, message.rev].sort()[1]
    this.change(
      others.map(item => ({...item, after: after(item)})),
      {type: 'stored', message},
    )
  }

  private handleSendMessageFailure(ids: ReadonlySet<string>, error: unknown) {
    // The log has shown it meanwhile.
    if (!this.items.some(({id}) => ids.has(id))) return
    // An open page tells by itself why nobody can write there.
    const isTold = isXrpcError(error) && isClosed(error.message) && this.listeners.size > 0
    if (!this.isLeft && !isTold) tellUnsent(this.convoId)
    const isRefused = isRefusedForItself(error)
    const isOld = ({id, wasRefused}: PendingMessage) => ids.has(id) && wasRefused
    if (isRefused && ids.size === 1 && this.items.some(isOld)) {
      // It would hold up the others for good.
      return this.change(this.items.map(item => (isOld(item) ? {...item, isHeld: true} : item)))
    }
    this.failure = failureOf(error)
    this.change(
      this.items.map(item => (isRefused && ids.has(item.id) ? {...item, wasRefused: true} : item)),
    )
    if (!isXrpcError(error)) return
    if (error.message === CLOSED.blocked) this.tell({type: 'blocked'})
    if (error.message === CLOSED.disabled) this.tell({type: 'disabled'})
    if (CLOSED.others.includes(error.message)) this.tell({type: 'closed', reason: error.message})
  }

  private change(items: PendingMessage[], event: QueueEvent = {type: 'change'}) {
    const ids = new Set(items.map(({id}) => id))
    const gone = new Set(this.items.flatMap(({id}) => (ids.has(id) ? [] : [id])))
    this.items = items
    const kept = readUnsent(this.did, 'network', readPending).filter(({id}) => !gone.has(id))
    const others = kept.filter(({convoId}) => convoId !== this.convoId)
    // Whoever signed out has had the rest deleted.
    writeUnsent(this.did, 'network', this.isLeft ? kept : [...others, ...items])
    this.tell(event)
  }

  private tell(event: QueueEvent) {
    for (const listener of [...this.listeners]) listener(event)
  }
}

const options = {headers: DM_SERVICE_HEADERS}

/** Too long, for one: the next message may be fine. */
const isRefusedForItself = (error: unknown) =>
  isXrpcError(error) &&
  kindOf(error) === 'refused' &&
  !NETWORK_FAILURE_STATUSES.includes(error.status) &&
  !isClosed(error.message) &&
  !isErrorMaybeAppPasswordPermissions(error)

function failureOf(error: unknown) {
  if (!isXrpcError(error)) {
    if (!isExpectedChatError(error)) {
      const safeMessage = String(error)
      logger.error('handleSendMessageFailure received unknown error', {safeMessage})
    }
    return 'unrecoverable'
  }
  const {status, message} = error
  if (NETWORK_FAILURE_STATUSES.includes(status)) return 'recoverable'
  if (!isClosed(message) && !isNetworkError(error)) {
    logger.warn('handleSendMessageFailure could not handle error', {status, message})
  }
  return 'unrecoverable'
}

const queues = new Map<string, SendQueue>()

/** One for each conversation, whoever has it open. */
export function queueOf(agent: Agent, convoId: string): SendQueue {
  const known = queues.get(convoId)
  if (known) {
    known.agent = agent
    return known
  }
  const queue = new SendQueue(agent.assertDid, convoId, agent)
  queues.set(convoId, queue)
  return queue
}

registerAccountReset('messages on their way to the network', () => {
  for (const queue of queues.values()) queue.leave()
  queues.clear()
})
