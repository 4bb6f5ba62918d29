import {registerAccountReset} from '@/base/account-scope'
import {createSerial} from '@/base/serial'
import {createSlot} from '@/base/slot'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {type MirvakMessageView, messageToView} from '@/lib/messages/view'
import {MirvakDebug} from '@/logger/debug'
import {isFileThere} from '@/platform/files'
import {readUnsent, writeUnsent} from '../unsent'
import {fileOf, type Job, runJob} from './jobs'
import {setChatUploadProgress} from './progress'

/** A message from the press until the service has stored it. */
export interface Unsent {
  copy: MirvakMessageView
  job: Job
  /** The service will not take it as it is: only its sender tries again. */
  isRefused?: boolean
  /** Its file has gone from the phone. */
  isGone?: boolean
}

/** The first try and three more; then its sender has to ask for it. */
const MOST_ATTEMPTS = 4

/** Tells people why a message was not taken. */
export const tellRefusal = createSlot<[reason: string], void>('a refused message', undefined)

/** The service has spoken, and would say the same again. */
export function isPermanentSendError(error: unknown): boolean {
  if (!(error instanceof MirvakApiError)) return false
  const {status} = error
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status)
}

type Listener = (sent?: MirvakMessageView) => void

/**
 * Everything that one account has written on the own chat and that isn't stored there yet. It outlives
 * the conversation's page and the app, and sends each message once, whoever asks for it.
 */
export class Outbox {
  private items: Unsent[]
  private readonly attempts = new Map<string, number>()
  private readonly running = new Map<string, Promise<void>>()
  private readonly listeners = new Map<string, Set<Listener>>()
  /** Words go out in the order in which they were written; files beside them. */
  private readonly inOrder = createSerial()
  private isClosed = false

  constructor(readonly did: string) {
    this.items = readUnsent<Unsent>(did, 'own').map(item => ({
      ...item,
      copy: {...item.copy, isFailed: true},
    }))
  }

  of(conversationId: string): Unsent[] {
    return this.items.filter(({copy}) => copy.conversationId === conversationId)
  }

  /** Hears of every change in a conversation, and of each message that the service has stored. */
  follow(conversationId: string, listener: Listener): () => void {
    const listeners = this.listeners.get(conversationId) ?? new Set()
    this.listeners.set(conversationId, listeners.add(listener))
    return () => {
      listeners.delete(listener)
    }
  }

  add(copy: MirvakMessageView, job: Job): Promise<void> {
    this.items = [...this.items, {copy, job}]
    this.changed(copy.conversationId)
    return this.run(copy.id)
  }

  /** Asked for by its sender, however often it was tried. */
  retry(id: string): Promise<void> {
    return this.run(id)
  }

  remove(id: string) {
    const item = this.find(id)
    if (!item) return
    this.items = this.items.filter(one => one !== item)
    this.attempts.delete(id)
    this.changed(item.copy.conversationId)
  }

  /** One after the other, in the order of writing. */
  async resendFailed(conversationId?: string): Promise<void> {
    const waiting = conversationId ? this.of(conversationId) : this.items
    for (const {copy, isRefused, isGone} of waiting) {
      const isTried = (this.attempts.get(copy.id) ?? 0) >= MOST_ATTEMPTS
      const isFailed = this.find(copy.id)?.copy.isFailed
      if (isFailed && !isRefused && !isGone && !isTried) await this.run(copy.id)
    }
  }

  /** The account was left. What is not stored yet stays on the phone. */
  close() {
    this.isClosed = true
    this.listeners.clear()
  }

  /** A message has one attempt at a time. */
  private run(id: string): Promise<void> {
    const under = this.running.get(id)
    if (under) return under
    const item = this.find(id)
    if (!item || item.isGone) return Promise.resolve()
    this.change(id, {copy: {...item.copy, isFailed: false}, isRefused: undefined})
    const {conversationId} = item.copy
    const isWords = item.job.kind === 'text' || item.job.kind === 'forward'
    const attempt = () => this.attempt(id)
    const mine = (isWords ? this.inOrder(conversationId, attempt) : attempt()).finally(() =>
      this.running.delete(id),
    )
    this.running.set(id, mine)
    return mine
  }

  private async attempt(id: string): Promise<void> {
    const item = this.find(id)
    if (!item || this.isClosed) return
    const {copy, job} = item
    const {conversationId} = copy
    const layer = job.kind === 'voice' ? 'VOICE' : 'AGENT'
    const file = fileOf(job)
    if (file && !(await isFileThere(file).catch(() => false))) {
      this.change(id, {copy: {...copy, isFailed: true}, isGone: true})
      return
    }
    this.attempts.set(id, (this.attempts.get(id) ?? 0) + 1)
    try {
      const reply = await runJob(conversationId, id, job, share => setChatUploadProgress(id, share))
      const stored = unwrap(reply)
      if (!stored) throw new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR')
      MirvakDebug.log(layer, 'sent', {conversationId, id, stored: stored.id})
      this.items = this.items.filter(one => one.copy.id !== id)
      this.changed(conversationId, {...messageToView(stored), clientId: id})
    } catch (error) {
      MirvakDebug.error(layer, 'not sent', error, {conversationId, id})
      const isRefused = isPermanentSendError(error)
      this.change(id, {copy: {...copy, isFailed: true}, isRefused})
      const reason = error instanceof Error ? error.message : ''
      if (isRefused && reason && !this.isClosed) tellRefusal(reason)
    } finally {
      setChatUploadProgress(id, null)
    }
  }

  private find(id: string) {
    return this.items.find(({copy}) => copy.id === id)
  }

  private change(id: string, change: Partial<Unsent>) {
    const item = this.find(id)
    if (!item) return
    this.items = this.items.map(one => (one === item ? {...one, ...change} : one))
    this.changed(item.copy.conversationId)
  }

  private changed(conversationId: string, sent?: MirvakMessageView) {
    if (this.isClosed) return
    writeUnsent(this.did, 'own', this.items)
    for (const listener of [...(this.listeners.get(conversationId) ?? [])]) listener(sent)
  }
}

let outbox: Outbox | undefined

export function outboxOf(did: string): Outbox {
  if (outbox?.did !== did) {
    outbox?.close()
    outbox = new Outbox(did)
  }
  return outbox
}

registerAccountReset('messages on their way', () => {
  outbox?.close()
  outbox = undefined
})
