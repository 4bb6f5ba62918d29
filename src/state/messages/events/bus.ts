import type {Agent} from '@/atproto/agent'
import type {LogEntry} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {networkRetry} from '@/lib/async/retry'
import {Logger} from '@/logger'
import {isExpectedChatError} from './errors'

export enum MessagesEventBusStatus {
  Initializing = 'initializing',
  Ready = 'ready',
  Error = 'error',
  Backgrounded = 'backgrounded',
  Suspended = 'suspended',
}

export enum MessagesEventBusDispatchEvent {
  Ready = 'ready',
  Error = 'error',
  Background = 'background',
  Suspend = 'suspend',
  Resume = 'resume',
  UpdatePoll = 'updatePoll',
}

export enum MessagesEventBusErrorCode {
  Unknown = 'unknown',
  InitFailed = 'initFailed',
  PollFailed = 'pollFailed',
}

export const DEFAULT_POLL_INTERVAL = 60_000
export const BACKGROUND_POLL_INTERVAL = 300_000

interface Failure {
  exception: unknown
  code: MessagesEventBusErrorCode
}

interface MessagesEventBusError extends Failure {
  retry: () => void
}

export type MessagesEvent =
  | {type: 'logs'; logs: LogEntry[]}
  | {type: 'connect'}
  | {type: 'error'; error: MessagesEventBusError}

type Handler = (event: MessagesEvent) => void

const {Initializing, Ready, Backgrounded, Suspended} = MessagesEventBusStatus
const Failed = MessagesEventBusStatus.Error
const On = MessagesEventBusDispatchEvent

/** Where each event leads, and from where it is heeded. */
const MOVES: Record<
  MessagesEventBusDispatchEvent,
  {from: MessagesEventBusStatus[]; to: MessagesEventBusStatus}
> = {
  [On.Ready]: {from: [Initializing], to: Ready},
  [On.Error]: {from: [Initializing, Ready, Backgrounded], to: Failed},
  [On.Background]: {from: [Initializing, Ready], to: Backgrounded},
  [On.Suspend]: {from: [Initializing, Ready, Failed, Backgrounded], to: Suspended},
  [On.Resume]: {from: [Backgrounded, Suspended, Failed], to: Ready},
  [On.UpdatePoll]: {from: [Ready], to: Ready},
}

const logger = Logger.create(Logger.Context.DMsAgent)

/** Asks the network's chat for what is new of one account, and hands it to whoever listens. */
export class MessagesEventBus {
  private readonly id = Math.random().toString(36).slice(2, 5)
  private readonly agent: Agent
  private status = Initializing
  /** Everything up to here was handed out. */
  private latestRev?: string
  private readonly requestedPollIntervals = new Map<symbol, number>()
  private isStarting = false
  private isPolling = false
  /** Its listeners know that the log is followed: they are told when it answers, not when it is asked. */
  private isConnected = false
  private timer?: ReturnType<typeof setInterval>
  private readonly handlers = new Set<Handler>()

  /** One that is made at rest asks nothing before it is resumed. */
  constructor({agent, isAtRest = false}: {agent: Agent; isAtRest?: boolean}) {
    this.agent = agent
    if (isAtRest) this.status = Suspended
    else void this.init()
  }

  /** With a `convoId` the handler hears of the new entries of that conversation alone. */
  on(handler: Handler, {convoId}: {convoId?: string}): () => void {
    const mine: Handler = event => {
      if (!convoId || event.type !== 'logs') return handler(event)
      const logs = event.logs.filter(entry => entry.convoId === convoId)
      if (logs.length) handler({type: 'logs', logs})
    }
    this.handlers.add(mine)
    return () => {
      this.handlers.delete(mine)
    }
  }

  /** The shortest interval that anybody asks for holds, until it is given back. */
  requestPollInterval(interval: number): () => void {
    const request = Symbol()
    this.requestedPollIntervals.set(request, interval)
    this.dispatch({event: On.UpdatePoll})
    return () => {
      if (this.requestedPollIntervals.delete(request)) this.dispatch({event: On.UpdatePoll})
    }
  }

  getLatestRev() {
    return this.latestRev
  }

  getStatus() {
    return this.status
  }

  background() {
    logger.debug('background', {id: this.id})
    this.dispatch({event: On.Background})
  }

  suspend() {
    logger.debug('suspend', {id: this.id})
    this.dispatch({event: On.Suspend})
  }

  resume = () => {
    logger.debug('resume', {id: this.id})
    this.dispatch({event: On.Resume})
  }

  getPollInterval(): number {
    if (this.status === Backgrounded) return BACKGROUND_POLL_INTERVAL
    if (this.status !== Ready) return DEFAULT_POLL_INTERVAL
    return Math.min(DEFAULT_POLL_INTERVAL, ...this.requestedPollIntervals.values())
  }

  private dispatch({event, error}: {event: MessagesEventBusDispatchEvent; error?: Failure}) {
    const {from, to} = MOVES[event]
    if (!from.includes(this.status)) return
    // Without a place in the log there is nothing to go on from.
    if (event === On.Resume && this.latestRev === undefined) return void this.init()
    this.status = to
    if (to === Failed || to === Suspended) {
      this.stopPoll()
      if (error) this.emit({type: 'error', error: {...error, retry: this.resume}})
      return
    }
    this.isConnected &&= event !== On.Resume
    if (!this.isStarting) this.resetPoll()
  }

  /** Finds the end of the log. What stands before it is read with the conversations themselves. */
  private async init() {
    this.status = Initializing
    if (this.isStarting) return
    this.isStarting = true
    logger.debug('init', {id: this.id})
    try {
      const {cursor} = await this.getLog()
      if (cursor && cursor > (this.latestRev ?? '')) this.latestRev = cursor
      this.isStarting = false
      this.dispatch({event: On.Ready})
    } catch (exception) {
      this.isStarting = false
      this.fail('init failed', {exception, code: MessagesEventBusErrorCode.InitFailed})
    }
  }

  private resetPoll() {
    this.stopPoll()
    this.startPoll()
  }

  private startPoll() {
    void this.poll()
    this.timer = setInterval(() => void this.poll(), this.getPollInterval())
  }

  private stopPoll() {
    clearInterval(this.timer)
    this.timer = undefined
  }

  private async poll() {
    if (this.isPolling) return
    this.isPolling = true
    try {
      const {logs} = await this.getLog(this.latestRev)
      if (!this.isConnected) this.emit({type: 'connect'})
      this.isConnected = true
      const news = logs.filter(({rev}) => this.isNews(rev))
      if (news.length) this.emit({type: 'logs', logs: news})
    } catch (exception) {
      this.fail('poll events failed', {exception, code: MessagesEventBusErrorCode.PollFailed})
    } finally {
      this.isPolling = false
    }
  }

  private isNews(rev: string): boolean {
    const before = this.latestRev
    if (!rev || (before !== undefined && rev <= before)) return false
    this.latestRev = rev
    return before !== undefined
  }

  private async getLog(cursor?: string) {
    const {data} = await networkRetry(2, () =>
      this.agent.call('chat.zudi.convo.getLog', {cursor}, {headers: DM_SERVICE_HEADERS}),
    )
    return data
  }

  private emit(event: MessagesEvent) {
    for (const handler of [...this.handlers]) handler(event)
  }

  private fail(message: string, error: Failure) {
    const {exception} = error
    if (!isExpectedChatError(exception)) logger.error(message, {safeMessage: String(exception)})
    this.dispatch({event: On.Error, error})
  }
}
