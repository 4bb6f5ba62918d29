import type {Agent} from '@/atproto/agent'
import type {
  AnyMessageView,
  ChatProfileViewBasic,
  ConvoView,
  LogEntry,
  MessageInput,
} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {createSerial} from '@/base/serial'
import {networkRetry} from '@/lib/async/retry'
import type {ConvoItem} from '@/lib/messages/items'
import {EMOJI_REACTION_LIMIT} from '@/lib/messages/limits'
import {Logger} from '@/logger'
import type {MessagesEvent, MessagesEventBus} from '../events/bus'
import {isExpectedChatError} from '../events/errors'
import {isWords, LoadedMessages, typed} from './messages'
import {queueOf, type SendQueue} from './queue'
import {type OwnReaction, withOwnReactions} from './reactions'
import {buildItems} from './rows'
import {
  ConvoErrorCode,
  ConvoStatus,
  isConvoActive,
  type NetworkConvoError,
  type NetworkConvoOperations,
  type NetworkConvoState,
} from './state'

const PAGE = 30

enum ConvoDispatchEvent {
  Init = 'init',
  Ready = 'ready',
  Resume = 'resume',
  Background = 'background',
  Suspend = 'suspend',
  Error = 'error',
  Disable = 'disable',
}

const {Uninitialized, Initializing, Ready, Backgrounded, Suspended, Disabled} = ConvoStatus
const On = ConvoDispatchEvent

/** Where each event leads, and from where it is heeded. */
const MOVES: Record<ConvoDispatchEvent, {from: ConvoStatus[]; to: ConvoStatus}> = {
  [On.Init]: {from: [Uninitialized], to: Initializing},
  [On.Ready]: {from: [Initializing], to: Ready},
  [On.Resume]: {from: [Backgrounded, Suspended], to: Ready},
  [On.Background]: {from: [Ready], to: Backgrounded},
  [On.Suspend]: {from: [Ready, Backgrounded], to: Suspended},
  [On.Error]: {from: [Initializing], to: ConvoStatus.Error},
  [On.Disable]: {from: [Initializing, Ready, Backgrounded, Suspended], to: Disabled},
}

type NetworkConvoEvent =
  | {type: 'invalidate-block-state'; accountDids: string[]}
  /** In the service's words. */
  | {type: 'closed'; reason: string}
  /** A message of one's own has arrived. */
  | {type: 'sent'}

interface Options {
  convoId: string
  agent: Agent
  events: MessagesEventBus
  /** The conversation as a list knew it: its head stands at once. */
  placeholder?: ConvoView
}

const options = {headers: DM_SERVICE_HEADERS}
const logger = Logger.create(Logger.Context.DMsAgent)

/** One open conversation of the network's chat. */
export class Convo {
  readonly convoId: string
  readonly senderUserDid: string
  private readonly id = Math.random().toString(36).slice(2, 5)
  private readonly agent: Agent
  private readonly events: MessagesEventBus
  private readonly queue: SendQueue

  private status = Uninitialized
  private error?: NetworkConvoError
  private convo?: ConvoView
  private sender?: ChatProfileViewBasic
  private recipients?: ChatProfileViewBasic[]

  /** Where the next older page begins; null when there is none. */
  private oldestRev?: string | null
  private latestRev?: string
  private isFetchingHistory = false
  private readonly messages = new LoadedMessages()
  private readonly deletedMessages = new Set<string>()
  private ownReactions: OwnReaction[] = []
  /** Changes of one message reach the service in the order in which they were made. */
  private readonly inOrder = createSerial()
  /** The newest messages were read before the log was followed: what came in between is missing. */
  private isUnheard = false

  private fetchMessageHistoryError?: {retry: () => void}
  private firehoseError?: {retry: () => void}
  private pendingFetchConvo?: Promise<ConvoView>
  private cleanupFirehoseConnection?: () => void
  private readonly stopQueue: () => void
  private isClosed = false

  private readonly eventListeners = new Set<(event: NetworkConvoEvent) => void>()
  private readonly subscribers = new Set<() => void>()
  private snapshot?: NetworkConvoState
  private items: ConvoItem[] = []
  private readonly operations: NetworkConvoOperations = {
    deleteMessage: id => this.deleteMessage(id),
    sendMessage: message => this.sendMessage(message),
    fetchMessageHistory: () => this.fetchMessageHistory(),
    markConvoAccepted: () => this.markConvoAccepted(),
    addReaction: (id, value) => this.addReaction(id, value),
    removeReaction: (id, value) => this.removeReaction(id, value),
  }

  constructor({convoId, agent, events, placeholder}: Options) {
    this.convoId = convoId
    this.agent = agent
    this.events = events
    this.senderUserDid = agent.assertDid
    if (placeholder) this.take(placeholder)
    this.queue = queueOf(agent, convoId)
    this.stopQueue = this.queue.follow(event => {
      if (event.type === 'stored') {
        this.messages.place(typed(event.message))
        this.emit({type: 'sent'})
      }
      if (event.type === 'blocked') this.invalidateBlockState()
      if (event.type === 'disabled') this.dispatch({event: On.Disable})
      if (event.type === 'closed') this.emit(event)
      this.commit()
    })
  }

  subscribe = (listener: () => void) => {
    this.subscribers.add(listener)
    return () => {
      this.subscribers.delete(listener)
    }
  }

  getSnapshot = (): NetworkConvoState => {
    this.snapshot ??= this.generateSnapshot()
    return this.snapshot
  }

  onEvent(listener: (event: NetworkConvoEvent) => void) {
    this.eventListeners.add(listener)
    return () => {
      this.eventListeners.delete(listener)
    }
  }

  // Its life

  init() {
    this.dispatch({event: On.Init})
  }

  resume() {
    this.dispatch({event: On.Resume})
  }

  background() {
    this.dispatch({event: On.Background})
  }

  suspend() {
    this.dispatch({event: On.Suspend})
  }

  /** What is on its way goes on without it. */
  close() {
    this.isClosed = true
    this.cleanupFirehoseConnection?.()
    this.stopQueue()
    this.subscribers.clear()
    this.eventListeners.clear()
  }

  private dispatch({event, error}: {event: ConvoDispatchEvent; error?: NetworkConvoError}) {
    const {from, to} = MOVES[event]
    if (!from.includes(this.status)) return
    logger.debug(event, {id: this.id})
    this.status = to
    this.error = error
    if (event === On.Init) void this.setup()
    this.commit()
  }

  private reset = () => {
    this.convo = undefined
    this.sender = undefined
    this.recipients = undefined
    this.oldestRev = undefined
    this.latestRev = undefined
    this.messages.clear()
    this.deletedMessages.clear()
    this.fetchMessageHistoryError = undefined
    this.firehoseError = undefined
    this.status = Uninitialized
    this.init()
  }

  private async setup() {
    try {
      const convo = await this.fetchConvo()
      if (!convo) throw new Error('could not find convo')
      this.take(convo)
      if (!this.sender) throw new Error('could not find sender in convo')
      if (this.isClosed) return
      this.setupFirehose()
      this.dispatch({event: this.sender.chatDisabled ? On.Disable : On.Ready})
    } catch (exception) {
      this.report('setup failed', exception)
      const code = ConvoErrorCode.InitFailed
      this.dispatch({event: On.Error, error: {exception, code, retry: this.reset}})
    }
  }

  private take(convo: ConvoView) {
    const isSender = ({did}: ChatProfileViewBasic) => did === this.senderUserDid
    this.convo = convo
    this.sender = convo.members.find(isSender)
    this.recipients = convo.members.filter(member => !isSender(member))
  }

  private fetchConvo(): Promise<ConvoView> {
    const {convoId} = this
    const ask = () => this.agent.call('chat.zudi.convo.getConvo', {convoId}, options)
    this.pendingFetchConvo ??= networkRetry(2, ask)
      .then(({data}) => data.convo)
      .finally(() => {
        this.pendingFetchConvo = undefined
      })
    return this.pendingFetchConvo
  }

  /** A mute or a block may have changed it meanwhile. */
  async refreshConvo() {
    try {
      const convo = await this.fetchConvo()
      if (!isConvoActive(this.getSnapshot())) return
      this.take(convo)
      this.commit()
    } catch (error) {
      this.report('failed to refresh convo', error)
    }
  }

  markConvoAccepted() {
    if (this.convo?.status !== 'request') return
    this.convo = {...this.convo, status: 'accepted'}
    this.commit()
  }

  // What was said

  async fetchMessageHistory(): Promise<void> {
    logger.debug('fetch message history', {id: this.id})
    if (this.oldestRev === null || this.isFetchingHistory || this.fetchMessageHistoryError) return
    this.isFetchingHistory = true
    this.isUnheard ||= this.events.getLatestRev() === undefined
    this.commit()
    try {
      const {messages, cursor} = await this.readPage(this.oldestRev)
      this.oldestRev = cursor ?? null
      this.messages.takePast(messages)
      this.recognise(messages)
    } catch (error) {
      this.report('failed to fetch message history', error)
      this.fetchMessageHistoryError = {retry: this.maybeRecoverFromNetworkError}
    } finally {
      this.isFetchingHistory = false
      this.commit()
    }
  }

  private async readPage(cursor?: string) {
    const {convoId} = this
    const {data} = await networkRetry(2, () =>
      this.agent.call('chat.zudi.convo.getMessages', {convoId, cursor, limit: PAGE}, options),
    )
    return data
  }

  /** Reads what was said while nobody listened. */
  private async catchUp() {
    try {
      const {messages, cursor} = await this.readPage()
      this.isUnheard = false
      const unheard = messages.filter(({id}) => !this.messages.get(id))
      if (unheard.length < messages.length) {
        for (const message of unheard.toReversed()) this.messages.place(message)
      } else {
        this.messages.beginAnew(messages)
        this.oldestRev = cursor ?? null
      }
      this.recognise(unheard)
      this.commit()
    } catch (error) {
      this.report('failed to catch up', error)
    }
  }

  private recognise(messages: AnyMessageView[]) {
    for (const message of messages.toReversed()) if (isWords(message)) this.queue.recognise(message)
  }

  // What is new

  private setupFirehose() {
    this.cleanupFirehoseConnection?.()
    const {convoId} = this
    this.cleanupFirehoseConnection = this.events.on(this.onFirehose, {convoId})
  }

  private onFirehose = (event: MessagesEvent) => {
    if (event.type === 'logs') return this.ingestFirehose(event.logs)
    this.firehoseError = event.type === 'error' ? event.error : undefined
    if (event.type === 'connect' && this.isUnheard) void this.catchUp()
    this.commit()
  }

  private ingestFirehose(logs: LogEntry[]) {
    let needsCommit = false
    for (const entry of logs) {
      const {rev} = entry
      if (!rev || (this.latestRev !== undefined && rev <= this.latestRev)) continue
      // The first page begins below it.
      if (this.latestRev === undefined && this.oldestRev === undefined) this.oldestRev = rev
      this.latestRev = rev
      if (this.ingest(entry)) needsCommit = true
    }
    if (needsCommit) this.commit()
  }

  private ingest(entry: LogEntry): boolean {
    switch (entry.$type) {
      case 'chat.zudi.convo.defs#logCreateMessage':
        if (!isWords(entry.message)) return false
        this.messages.place(entry.message)
        this.queue.recognise(entry.message)
        return true
      case 'chat.zudi.convo.defs#logDeleteMessage':
        return this.messages.remove(entry.message.id)
      case 'chat.zudi.convo.defs#logAddReaction':
      case 'chat.zudi.convo.defs#logRemoveReaction':
        return isWords(entry.message) && this.messages.replace(entry.message)
      default:
        return false
    }
  }

  // What the user does

  sendMessage(message: MessageInput) {
    if (!message.text.trim() && !message.embed) return
    logger.debug('send message', {id: this.id})
    const newest = this.messages.newest()
    const newestAt = Date.parse(newest?.sentAt ?? '') || 0
    this.markConvoAccepted()
    this.queue.add({
      id: `pending-${Date.now()}-${Math.random().toString(36).slice(2)}`,
      convoId: this.convoId,
      message,
      // A phone whose clock is slow writes after the newest message all the same.
      writtenAt: new Date(Math.max(Date.now(), newestAt)).toISOString(),
      after: [this.convo?.rev, this.latestRev, newest?.rev].map(rev => rev ?? '').sort()[2],
    })
  }

  async deleteMessage(messageId: string) {
    logger.debug('delete message', {id: this.id})
    const {convoId} = this
    this.deletedMessages.add(messageId)
    this.commit()
    try {
      await networkRetry(2, () =>
        this.agent.call('chat.zudi.convo.deleteMessageForSelf', {convoId, messageId}, options),
      )
    } catch (error) {
      this.report('failed to delete message', error)
      this.deletedMessages.delete(messageId)
      this.commit()
      throw error
    }
  }

  async addReaction(messageId: string, value: string) {
    const mine = this.reactionsOf(messageId)
    if (!mine.includes(value) && mine.length >= EMOJI_REACTION_LIMIT) {
      throw new Error('Maximum reactions reached')
    }
    await this.react(messageId, value, true)
  }

  removeReaction(messageId: string, value: string) {
    return this.react(messageId, value, false)
  }

  private reactionsOf(messageId: string): string[] {
    const message = this.messages.get(messageId)
    if (!message || !isWords(message)) return []
    const {reactions = []} = withOwnReactions(message, this.ownReactions)
    return reactions.filter(({sender}) => sender.did === this.senderUserDid).map(({value}) => value)
  }

  private async react(messageId: string, value: string, isAdded: boolean) {
    const {convoId, senderUserDid: did} = this
    const reaction = {value, sender: {did}, createdAt: new Date().toISOString()}
    const own = {messageId, reaction, isAdded}
    logger.debug(isAdded ? 'add reaction' : 'remove reaction', {id: this.id, value, messageId})
    this.ownReactions.push(own)
    this.commit()
    try {
      const method = isAdded ? 'chat.zudi.convo.addReaction' : 'chat.zudi.convo.removeReaction'
      const ask = () => this.agent.call(method, {convoId, messageId, value}, options)
      const {data} = await this.inOrder(messageId, ask)
      this.messages.replace(typed(data.message))
    } finally {
      this.ownReactions = this.ownReactions.filter(one => one !== own)
      this.commit()
    }
  }

  private reconnect = () => {
    const error = this.firehoseError
    this.firehoseError = undefined
    error?.retry()
    this.commit()
  }

  private maybeRecoverFromNetworkError = () => {
    const {fetchMessageHistoryError} = this
    if (this.firehoseError) this.reconnect()
    void this.queue.batchRetryPendingMessages()
    if (fetchMessageHistoryError) {
      this.fetchMessageHistoryError = undefined
      void this.fetchMessageHistory()
    }
    this.commit()
  }

  private invalidateBlockState() {
    const accountDids = [this.senderUserDid, ...(this.recipients ?? []).map(({did}) => did)]
    this.emit({type: 'invalidate-block-state', accountDids})
  }

  private emit(event: NetworkConvoEvent) {
    for (const listener of [...this.eventListeners]) listener(event)
  }

  // What is shown

  private commit() {
    this.snapshot = undefined
    for (const listener of [...this.subscribers]) listener()
  }

  private generateSnapshot(): NetworkConvoState {
    const {status, error, convo, sender, recipients, isFetchingHistory} = this
    if (status === ConvoStatus.Error) return {status, items: [], error, isFetchingHistory: false}
    const people = {sender, recipients}
    const history = {isFetchingHistory, historyFrom: this.oldestRev}
    const shown: NetworkConvoState = {status, items: [], convo, ...people, ...history}
    return isConvoActive(shown) ? {...shown, items: this.getItems(), ...this.operations} : shown
  }

  private getItems(): ConvoItem[] {
    const own = this.ownReactions
    this.items = buildItems({
      stored: this.messages
        .inOrder()
        .filter(({id}) => !this.deletedMessages.has(id))
        .map(message => (isWords(message) ? withOwnReactions(message, own) : message)),
      queue: this.queue,
      did: this.senderUserDid,
      recover: this.maybeRecoverFromNetworkError,
      retryHistory: this.fetchMessageHistoryError?.retry,
      retryFirehose: this.firehoseError && this.reconnect,
      before: this.items,
    })
    return this.items
  }

  private report(message: string, error: unknown) {
    if (!isExpectedChatError(error)) logger.error(message, {safeMessage: String(error)})
  }
}
