import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {need, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {createOnce} from '@/base/once'
import {createSerial} from '@/base/serial'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {type MirvakMessageView, messageToView, readOwnMessageView} from '@/lib/messages/view'
import {MirvakDebug} from '@/logger/debug'
import {isFileThere} from '@/platform/files'
import {readJob} from '@/state/outbox/jobs'
import {readUnsent, writeUnsent} from '../unsent'
import {fileOf, type Job, runJob} from './jobs'
import {setChatUploadProgress} from './progress'
import {tellRefusal, tellUnsent} from './refusals'

/** A message from the press until the service has stored it. */
export interface Unsent {
  copy: MirvakMessageView
  job: Job
  failure?: Failure
}

const readOwnUnsent = row<Unsent>({
  copy: need(readOwnMessageView),
  job: need(readJob<Job>),
  failure: text,
})

/**
 * Why the last try failed: nothing was reached, the service had trouble, it will not take the message as
 * it is, or the phone has cleared its file away.
 */
type Failure = 'unreached' | 'trouble' | 'refused' | 'gone'

/** The first try and three more; then its sender has to ask for it. */
const MOST_ATTEMPTS = 4
const RESEND_AFTER_MS = 1000

/** The service has spoken, and would say the same again. */
export function isPermanentSendError(error: unknown): boolean {
  if (!(error instanceof MirvakApiError)) return false
  const {status} = error
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status)
}

function failureOf(error: unknown): Failure {
  if (isPermanentSendError(error)) return 'refused'
  return error instanceof MirvakApiError && error.status === 0 ? 'unreached' : 'trouble'
}

/** What the service has stored, and where it stood until then. */
interface Stored {
  message: MirvakMessageView
  writtenAt: string
}

type Listener = (stored?: Stored) => void

const isWords = ({kind}: Job) => kind === 'text' || kind === 'forward'

/**
 * Everything that one account has written on the own chat and that isn't stored there yet. It outlives
 * the conversation's page and the app, and sends each message once, whoever asks for it.
 */
class Outbox {
  private items: Unsent[]
  private readonly attempts = new Map<string, number>()
  private readonly running = new Map<string, Promise<void>>()
  private readonly uploads = new Map<string, AbortController>()
  private readonly listeners = new Map<string, Set<Listener>>()
  /** Words go out in the order in which they were written; files beside them. */
  private readonly inOrder = createSerial()
  private readonly stopFollowing: (() => void)[]
  private resendTimer?: ReturnType<typeof setTimeout>
  private isClosed = false

  constructor(readonly did: string) {
    this.items = readUnsent(did, 'own', readOwnUnsent).map(item => ({
      ...item,
      copy: {...item.copy, isFailed: true},
      failure: item.failure ?? 'unreached',
    }))
    const socket = getMirvakWebSocketClient()
    let isStart = !socket.isConnected()
    this.stopFollowing = [
      socket.onStateChange(state => {
        if (state !== 'connected') return
        const resend = isStart ? this.sendWaiting : this.resendFailed
        isStart = false
        clearTimeout(this.resendTimer)
        this.resendTimer = setTimeout(() => void resend(), RESEND_AFTER_MS)
      }),
      // After a short tunnel the connection is the same as before.
      socket.onAlive(() => {
        if (this.items.some(this.waits)) void this.sendWaiting()
      }),
    ]
  }

  of(conversationId: string): Unsent[] {
    return this.items.filter(({copy}) => copy.conversationId === conversationId)
  }

  /** Whether it goes out by itself as soon as there is a network. */
  waits = (item: Unsent): boolean => item.failure === 'unreached' && this.isDue(item)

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
    this.attempts.set(copy.id, 1)
    this.changed(copy.conversationId)
    return this.send(copy.id)
  }

  /** Asked for by its sender, however often it was tried. */
  retry(id: string): Promise<void> {
    return this.send(id)
  }

  remove(id: string) {
    this.uploads.get(id)?.abort()
    const item = this.take(id)
    if (item) this.changed(item.copy.conversationId)
  }

  /** The conversation was left: nobody gets what was written there. */
  forget(conversationId: string) {
    for (const {copy} of this.of(conversationId)) this.uploads.get(copy.id)?.abort()
    this.items = this.items.filter(({copy}) => copy.conversationId !== conversationId)
    this.changed(conversationId)
  }

  /** An event or a page shows a message that was written here: its own answer may never come. */
  settle(message: MirvakMessageView) {
    const item = message.clientId && this.take(message.clientId)
    if (item) this.changed(message.conversationId, {message, writtenAt: item.copy.createdAt})
  }

  /** What still goes out will stand below everything that was said by `time`. */
  moveBelow(conversationId: string, time: number) {
    const createdAt = new Date(time + 1).toISOString()
    const isAbove = (item: Unsent) =>
      item.copy.conversationId === conversationId &&
      Date.parse(item.copy.createdAt) <= time &&
      (!item.copy.isFailed || this.isDue(item))
    if (!this.items.some(isAbove)) return
    this.items = this.items.map(item =>
      isAbove(item) ? {...item, copy: {...item.copy, createdAt}} : item,
    )
    this.changed(conversationId)
  }

  /** For a start, and a look at a chat: what says "Not sent" stays with its sender. */
  sendWaiting = createOnce(() => this.resendAll(this.waits))

  resendFailed = createOnce(() => this.resendAll(item => this.isDue(item)))

  /** The account was left. What is not stored yet stays on the phone. */
  close() {
    this.isClosed = true
    for (const stop of this.stopFollowing) stop()
    clearTimeout(this.resendTimer)
    this.listeners.clear()
  }

  private isDue({copy, failure}: Unsent) {
    const isLost = failure === 'refused' || failure === 'gone'
    return !!copy.isFailed && !isLost && (this.attempts.get(copy.id) ?? 0) < MOST_ATTEMPTS
  }

  /** One after the other, in the order of writing; files and words don't wait for each other. */
  private async resendAll(isWanted: (item: Unsent) => boolean) {
    const due = this.items.filter(isWanted)
    const words = due.filter(({job}) => isWords(job))
    const files = due.filter(({job}) => !isWords(job))
    await Promise.all([this.resend(words), this.resend(files)])
  }

  private async resend(items: Unsent[]) {
    const unreached = new Set<string>()
    for (const {copy, job} of items) {
      const {id, conversationId} = copy
      const now = this.find(id)
      // What follows would overtake it.
      if (this.isClosed || !now || !this.isDue(now) || unreached.has(conversationId)) continue
      // In a tunnel, each visit to a chat would use one up.
      if (getMirvakWebSocketClient().isConnected()) {
        this.attempts.set(id, (this.attempts.get(id) ?? 0) + 1)
      }
      await this.run(id)
      if (isWords(job) && this.find(id)?.failure === 'unreached') unreached.add(conversationId)
      // What said "Not sent" before is tried in silence.
      if (now.failure === 'unreached') this.tellIfLost(id)
    }
  }

  private async send(id: string) {
    await this.run(id)
    this.tellIfLost(id)
  }

  /**
   * Its sender hears that it was not sent, wherever they are by then. What waits for a network says so in its chat, and
   * a refusal has told its reason.
   */
  private tellIfLost(id: string) {
    const item = this.find(id)
    if (this.isClosed || !item?.copy.isFailed || item.failure === 'refused') return
    if (!this.waits(item)) tellUnsent(item.copy.conversationId)
  }

  /** A message has one attempt at a time. */
  private run(id: string): Promise<void> {
    const under = this.running.get(id)
    if (under) return under
    const item = this.find(id)
    if (!item || item.failure === 'gone') return Promise.resolve()
    if (item.copy.isFailed) this.setSending(item)
    const {conversationId} = item.copy
    const mine = (
      isWords(item.job)
        ? this.inOrder(conversationId, () => this.attemptInTurn(id))
        : this.attempt(id)
    ).finally(() => this.running.delete(id))
    this.running.set(id, mine)
    return mine
  }

  /** Earlier words that found no way out go first, or these would overtake them. */
  private async attemptInTurn(id: string): Promise<void> {
    const {conversationId} = this.find(id)?.copy ?? {}
    if (!conversationId) return
    for (const earlier of this.of(conversationId)) {
      if (earlier.copy.id === id) break
      // One that is tried again stands behind this one in the line.
      const waits =
        !earlier.copy.isFailed || (earlier.failure === 'unreached' && this.isDue(earlier))
      if (!waits || !isWords(earlier.job)) continue
      this.setSending(earlier)
      await this.attempt(earlier.copy.id)
      if (earlier.copy.isFailed) this.tellIfLost(earlier.copy.id)
      if (this.find(earlier.copy.id)?.failure === 'unreached') return this.fail(id, 'unreached')
    }
    await this.attempt(id)
  }

  private async attempt(id: string): Promise<void> {
    const item = this.find(id)
    if (!item || this.isClosed) return
    const {copy, job} = item
    const {conversationId} = copy
    const layer = job.kind === 'voice' ? 'VOICE' : 'AGENT'
    const file = fileOf(job)
    // A phone that can't tell may still read it.
    if (file && !(await isFileThere(file).catch(() => true))) return this.fail(id, 'gone')
    // Whoever is signed in by now has not written it, and nobody wants what was removed meanwhile.
    if (this.isClosed || !this.find(id)) return
    const stopTimer = MirvakDebug.time(layer, 'send', {conversationId, id})
    const upload = new AbortController()
    this.uploads.set(id, upload)
    try {
      const reply = await runJob(conversationId, id, job, {
        onProgress: share => setChatUploadProgress(id, share),
        signal: upload.signal,
      })
      const stored = unwrap(reply)
      if (!stored?.id) throw new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR')
      this.settle({...messageToView(stored), conversationId, clientId: id})
    } catch (error) {
      MirvakDebug.error(layer, 'not sent', error, {conversationId, id})
      const failure = failureOf(error)
      const isHere = this.find(id) && !this.isClosed
      this.fail(id, failure)
      if (isHere && failure === 'refused') {
        const isShutOut = error instanceof MirvakApiError && error.status === 403
        tellRefusal(error, isShutOut ? i18n._(msg`You can’t write here`) : undefined)
      }
    } finally {
      stopTimer()
      this.uploads.delete(id)
      setChatUploadProgress(id, null)
    }
  }

  private setSending({copy}: Unsent) {
    this.change(copy.id, false)
  }

  private fail(id: string, failure: Failure) {
    this.change(id, true, failure)
  }

  private change(id: string, isFailed: boolean, failure?: Failure) {
    const item = this.find(id)
    if (!item) return
    const changed = {...item, failure, copy: {...item.copy, isFailed}}
    this.items = this.items.map(one => (one === item ? changed : one))
    this.changed(item.copy.conversationId)
  }

  private find(id: string) {
    return this.items.find(({copy}) => copy.id === id)
  }

  private take(id: string) {
    const item = this.find(id)
    this.items = this.items.filter(one => one !== item)
    this.attempts.delete(id)
    return item
  }

  private changed(conversationId: string, stored?: Stored) {
    if (this.isClosed) return
    writeUnsent(this.did, 'own', this.items)
    for (const listener of [...(this.listeners.get(conversationId) ?? [])]) listener(stored)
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
