import {
  acceptConversation,
  addReaction,
  deleteMessage,
  editMessage,
  getConversation,
  getMessages,
  getPrivacySettings,
  markConversationRead,
  markMessageRead,
  refreshMediaUrl,
  removeReaction,
} from '@/lib/api/mirvak/chat/calls'
import type {
  ChatPrivacy,
  MirvakConversation,
  Presence,
  WireEmbed,
  WireMessage,
} from '@/lib/api/mirvak/chat/types'
import {unwrap} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import type {ConvoItem} from '@/lib/messages/items'
import {
  isMirvakConvoActive,
  MirvakConvoErrorCode,
  MirvakConvoStatus,
  type MirvakMessageView,
  messageToView,
} from '@/lib/messages/view'
import {logger} from '@/logger'
import {MirvakDebug} from '@/logger/debug'
import {contentsOf, type Job, type MediaParams, type MediaType} from './jobs'
import {buildItems, readBy, withoutReaction, withReaction} from './messages'
import {outboxOf, tellRefusal} from './outbox'

const PAGE = 50
/** After an outage: further back the conversation begins anew from its newest page. */
const MOST_PAGES_MISSED = 10
const CATCH_UP_AFTER_MS = 1000
const TYPING_EXPIRES_MS = 6000

export interface Prefetched {
  convo: MirvakConversation
  messages: WireMessage[]
  cursor?: string
  hasMore?: boolean
}

interface Operations {
  sendMessage(text: string, embed?: WireEmbed | null, replyToId?: string): void
  sendVoiceMessage(uri: string, duration: number, waveform: number[]): void
  sendMediaMessage(type: MediaType, params: MediaParams): void
  /** These two tell whether it worked; what didn't is taken back. */
  addReaction(messageId: string, emoji: string): Promise<boolean>
  removeReaction(messageId: string, emoji: string): Promise<boolean>
  deleteMessage(messageId: string, forEveryone?: boolean): Promise<void>
  editMessage(messageId: string, text: string): Promise<void>
  fetchMessageHistory(): Promise<void>
  sendTyping(isTyping: boolean): void
  markRead(messageId?: string): Promise<void>
  acceptConversation(): Promise<void>
}

export interface MirvakConvoSnapshot extends Partial<Operations> {
  status: MirvakConvoStatus
  items: ConvoItem[]
  convo?: MirvakConversation
  error?: {code: MirvakConvoErrorCode; message: string; exception?: unknown; retry: () => void}
  isFetchingHistory: boolean
  typingUsers: string[]
  presence: Record<string, string | undefined>
  presenceDetails?: Record<string, Presence>
  privacy: ChatPrivacy | null
}

export type ActiveMirvakConvo = MirvakConvoSnapshot & Operations

/** The open conversations, so that others can renew what is shown in them. */
const live = new Map<string, MirvakConvoAgent>()

interface Options {
  convoId: string
  userDid: string
  /** Everybody, the user included. */
  memberDids: string[]
  prefetchedData?: Prefetched
}

/** One open conversation of the own chat. */
export class MirvakConvoAgent {
  readonly convoId: string
  readonly userDid: string
  readonly memberDids: string[]

  private prefetchedData?: Prefetched
  private status = MirvakConvoStatus.Uninitialized
  private convo?: MirvakConversation
  private error?: {message: string; exception?: unknown}
  private messages = new Map<string, MirvakMessageView>()
  private readonly deletedIds = new Set<string>()
  private readonly typingTimers = new Map<string, ReturnType<typeof setTimeout>>()
  private readonly presence = new Map<string, Presence>()
  private privacy: ChatPrivacy | null = null
  private historyCursor?: string
  private hasMoreHistory = true
  private isFetchingHistory = false
  private catchUpTimer?: ReturnType<typeof setTimeout>
  private unsubscribes: (() => void)[] = []
  private readonly subscribers = new Set<() => void>()
  private snapshot: MirvakConvoSnapshot | null = null
  private isDestroyed = false
  private readonly outbox
  private readonly operations: Operations

  constructor({convoId, userDid, memberDids, prefetchedData}: Options) {
    this.convoId = convoId
    this.userDid = userDid
    this.memberDids = memberDids
    this.prefetchedData = prefetchedData
    this.outbox = outboxOf(userDid)
    this.operations = {
      sendMessage: this.sendMessage.bind(this),
      sendVoiceMessage: this.sendVoiceMessage.bind(this),
      sendMediaMessage: this.sendMediaMessage.bind(this),
      deleteMessage: this.deleteMessage.bind(this),
      editMessage: this.editMessage.bind(this),
      fetchMessageHistory: this.fetchMessageHistory.bind(this),
      addReaction: this.addReaction.bind(this),
      removeReaction: this.removeReaction.bind(this),
      sendTyping: this.sendTyping.bind(this),
      markRead: this.markRead.bind(this),
      acceptConversation: this.acceptConversation.bind(this),
    }
    live.set(convoId, this)
  }

  subscribe = (listener: () => void) => {
    this.subscribers.add(listener)
    return () => {
      this.subscribers.delete(listener)
    }
  }

  getSnapshot = (): MirvakConvoSnapshot => {
    this.snapshot ??= this.buildSnapshot()
    return this.snapshot
  }

  // Its life

  async init() {
    if (this.status !== MirvakConvoStatus.Uninitialized) {
      MirvakDebug.log('AGENT', 'init skipped', {convoId: this.convoId, status: this.status})
      return
    }
    const stopTimer = MirvakDebug.time('AGENT', `init ${this.convoId}`)
    this.isDestroyed = false
    this.moveTo(MirvakConvoStatus.Initializing)
    try {
      const prefetched = this.prefetchedData
      this.prefetchedData = undefined
      if (prefetched) this.takePrefetched(prefetched)
      else await this.load()
      if (this.isDestroyed) return
      this.listen()
      this.markConversation()
      this.moveTo(MirvakConvoStatus.Ready)
      void this.outbox.resendFailed(this.convoId)
    } catch (exception) {
      if (this.isDestroyed) return
      const message = exception instanceof Error ? exception.message : 'Failed to initialize'
      this.error = {message, exception}
      this.moveTo(MirvakConvoStatus.Error)
    } finally {
      stopTimer()
    }
  }

  resume() {
    if (this.status === MirvakConvoStatus.Uninitialized) return void this.init()
    const isAway =
      this.status === MirvakConvoStatus.Backgrounded || this.status === MirvakConvoStatus.Suspended
    if (!isAway) return
    this.moveTo(MirvakConvoStatus.Ready)
    getMirvakWebSocketClient().joinConversation(this.convoId)
    void this.catchUp()
    this.markConversation()
  }

  background() {
    if (this.status === MirvakConvoStatus.Ready) this.moveTo(MirvakConvoStatus.Backgrounded)
  }

  suspend() {
    if (this.status === MirvakConvoStatus.Ready || this.status === MirvakConvoStatus.Backgrounded) {
      this.moveTo(MirvakConvoStatus.Suspended)
    }
  }

  /** What is still being sent goes on without it. */
  destroy() {
    this.isDestroyed = true
    if (live.get(this.convoId) === this) live.delete(this.convoId)
    this.stopListening()
    for (const timer of this.typingTimers.values()) clearTimeout(timer)
    clearTimeout(this.catchUpTimer)
    this.typingTimers.clear()
    this.subscribers.clear()
    this.messages.clear()
    this.deletedIds.clear()
    this.status = MirvakConvoStatus.Uninitialized
    this.snapshot = null
  }

  private async load() {
    const [conversation, page, privacy] = await Promise.all([
      getConversation(this.convoId),
      getMessages(this.convoId, undefined, {limit: PAGE}),
      getPrivacySettings().catch(() => undefined),
    ])
    if (this.isDestroyed) return
    if (!conversation.success || !conversation.data) {
      throw new Error('Failed to fetch conversation')
    }
    this.convo = conversation.data
    this.store(page.data)
    this.historyCursor = page.cursor
    this.hasMoreHistory = page.hasMore ?? false
    if (privacy?.success) this.privacy = privacy.data ?? null
  }

  /** It shows at once, and the newest page is asked for beside it. */
  private takePrefetched({convo, messages, cursor, hasMore}: Prefetched) {
    this.convo = convo
    this.store(messages)
    this.historyCursor = cursor
    this.hasMoreHistory = hasMore ?? false
    const ignore = () => {}
    getPrivacySettings().then(({success, data}) => {
      if (this.isDestroyed || !success) return
      this.privacy = data ?? null
      this.commit()
    }, ignore)
    getMessages(this.convoId, undefined, {limit: PAGE}).then(page => {
      if (this.isDestroyed || !page.data.length) return
      this.store(page.data)
      // Older pages may have been read meanwhile.
      if (this.historyCursor === cursor) {
        this.historyCursor = page.cursor
        this.hasMoreHistory = page.hasMore ?? false
      }
      this.commit()
    }, ignore)
  }

  private moveTo(status: MirvakConvoStatus) {
    this.status = status
    this.commit()
  }

  private commit() {
    if (this.isDestroyed) return
    this.snapshot = null
    for (const listener of [...this.subscribers]) listener()
  }

  private isActive(action: string) {
    const {status} = this
    const isActive = isMirvakConvoActive({status})
    if (!isActive) MirvakDebug.log('AGENT', `${action} skipped`, {status})
    return isActive && !this.isDestroyed
  }

  // What is sent

  sendMessage(text: string, embed?: WireEmbed | null, replyToId?: string) {
    if (!this.isActive('sendMessage') || (!text.trim() && !embed)) return
    this.send({kind: 'text', text, embed, replyToId})
  }

  sendVoiceMessage(uri: string, duration: number, waveform: number[]) {
    if (this.isActive('sendVoiceMessage')) this.send({kind: 'voice', uri, duration, waveform})
  }

  sendMediaMessage(type: MediaType, params: MediaParams) {
    if (this.isActive('sendMediaMessage')) this.send({kind: 'media', type, params})
  }

  forwardMessage({id, text = '', embed}: {id: string; text?: string; embed?: WireEmbed | null}) {
    if (!this.isActive('forwardMessage')) return
    this.send({kind: 'forward', text, embed, forwardedFromId: id})
  }

  retryFailedMessage(tempId: string) {
    void this.outbox.retry(tempId)
  }

  private send(job: Job) {
    const id = `pending-${Date.now()}-${Math.random().toString(36).slice(2)}`
    const copy: MirvakMessageView = {
      id,
      conversationId: this.convoId,
      senderDid: this.userDid,
      ...contentsOf(job),
      replyTo: job.kind === 'text' && job.replyToId ? this.quoteOf(job.replyToId) : null,
      isForwarded: job.kind === 'forward',
      isEdited: false,
      editedAt: null,
      createdAt: this.now(),
      deletedAt: null,
      reactions: {},
      receipts: [],
      isFailed: false,
    }
    void this.outbox.add(copy, job)
  }

  /** A phone whose clock is slow puts its words below the newest message all the same. */
  private now() {
    let newest = Date.now()
    for (const {createdAt} of this.messages.values()) {
      newest = Math.max(newest, Date.parse(createdAt) || 0)
    }
    return new Date(newest).toISOString()
  }

  private quoteOf(id: string) {
    const quoted = this.messages.get(id)
    return {
      id,
      senderDid: quoted?.senderDid ?? '',
      text: quoted?.text || null,
      embedType: quoted?.embed?.type ?? null,
      embedData: quoted?.embed?.data ?? null,
    }
  }

  sendTyping(isTyping: boolean) {
    getMirvakWebSocketClient().sendTyping(this.convoId, isTyping)
  }

  // What is changed

  async editMessage(messageId: string, text: string) {
    const before = this.messages.get(messageId)
    if (!this.isActive('editMessage') || before?.senderDid !== this.userDid) return
    this.change(messageId, message => ({
      ...message,
      text,
      isEdited: true,
      editedAt: new Date().toISOString(),
    }))
    try {
      await editMessage(this.convoId, messageId, text)
    } catch (error) {
      this.trace('edit failed', error, {messageId})
      const {text: old, isEdited, editedAt} = before
      this.change(messageId, now =>
        now.deletedAt || now.text !== text ? now : {...now, text: old, isEdited, editedAt},
      )
      this.tell(error)
    }
  }

  async deleteMessage(messageId: string, forEveryone = false) {
    if (!this.isActive('deleteMessage')) return
    const before = this.messages.get(messageId)
    if (forEveryone) {
      const deletedAt = new Date().toISOString()
      this.change(messageId, message => ({...message, text: '', embed: null, deletedAt}))
    } else {
      this.deletedIds.add(messageId)
      this.commit()
    }
    try {
      await deleteMessage(this.convoId, messageId, forEveryone ? {forEveryone} : undefined)
    } catch (error) {
      this.trace('deletion failed', error, {messageId, forEveryone})
      if (forEveryone && before) {
        const {text, embed, deletedAt} = before
        this.change(messageId, now => ({...now, text, embed, deletedAt}))
      } else {
        this.deletedIds.delete(messageId)
        this.commit()
      }
      this.tell(error)
    }
  }

  async addReaction(messageId: string, emoji: string): Promise<boolean> {
    if (!this.isActive('addReaction')) return false
    const hadIt = this.messages.get(messageId)?.reactions[emoji]?.includes(this.userDid)
    this.change(messageId, withReaction(emoji, this.userDid))
    try {
      await addReaction(messageId, {emoji})
      return true
    } catch (error) {
      logger.error('MirvakConvoAgent: Add reaction failed', {safeMessage: String(error)})
      if (!hadIt) this.change(messageId, withoutReaction(emoji, this.userDid))
      return false
    }
  }

  async removeReaction(messageId: string, emoji: string): Promise<boolean> {
    if (!this.isActive('removeReaction')) return false
    const hadIt = this.messages.get(messageId)?.reactions[emoji]?.includes(this.userDid)
    this.change(messageId, withoutReaction(emoji, this.userDid))
    try {
      await removeReaction(messageId, emoji)
      return true
    } catch (error) {
      logger.error('MirvakConvoAgent: Remove reaction failed', {safeMessage: String(error)})
      if (hadIt) this.change(messageId, withReaction(emoji, this.userDid))
      return false
    }
  }

  async acceptConversation() {
    if (!this.isActive('acceptConversation')) return
    try {
      await acceptConversation(this.convoId)
      if (this.convo) this.convo = {...this.convo, status: 'accepted'}
      this.commit()
    } catch (error) {
      this.trace('acceptance failed', error)
    }
  }

  async markRead(messageId?: string) {
    try {
      await (messageId
        ? markMessageRead(this.convoId, messageId)
        : markConversationRead(this.convoId))
    } catch (error) {
      logger.error('MirvakConvoAgent: Mark read failed', {safeMessage: String(error)})
    }
  }

  private markConversation() {
    markConversationRead(this.convoId).catch(() => {})
  }

  async refreshMessageMedia(messageId: string): Promise<WireEmbed | null> {
    try {
      const embed = unwrap(await refreshMediaUrl(messageId))?.embed
      if (!embed) return null
      const message = this.messages.get(messageId)
      const renewed = message && messageToView({...asWire(message), embed}).embed
      this.change(messageId, now => ({...now, embed: renewed ?? embed}))
      return renewed ?? embed
    } catch (error) {
      this.trace('media not renewed', error, {messageId})
      return null
    }
  }

  // What comes

  async fetchMessageHistory() {
    const isOff = !this.isActive('fetchMessageHistory')
    if (isOff || this.isFetchingHistory || !this.hasMoreHistory) return
    this.isFetchingHistory = true
    this.commit()
    try {
      const cursor = this.historyCursor
      const page = await getMessages(this.convoId, undefined, {cursor, limit: PAGE})
      if (this.isDestroyed) return
      this.store(page.data.filter(({id}) => !this.messages.has(id)))
      this.historyCursor = page.cursor
      this.hasMoreHistory = page.hasMore ?? false
    } catch (error) {
      this.trace('history not fetched', error)
    } finally {
      this.isFetchingHistory = false
      this.commit()
    }
  }

  /** Reads back to what is known, and takes the service's word for all on the way. */
  private async catchUp() {
    const known = new Set(this.messages.keys())
    const missed: WireMessage[] = []
    try {
      let cursor: string | undefined
      for (let count = 0; count < MOST_PAGES_MISSED; count++) {
        const page = await getMessages(this.convoId, undefined, {cursor, limit: PAGE})
        if (this.isDestroyed) return
        missed.push(...page.data)
        cursor = page.cursor
        const isBack = page.data.some(({id}) => known.has(id))
        if (isBack || !known.size || !page.hasMore || !cursor) {
          if (!known.size) [this.historyCursor, this.hasMoreHistory] = [cursor, !!page.hasMore]
          this.store(missed)
          return this.commit()
        }
      }
      // A gap would never be filled again: the older ones are read anew when they are asked for.
      for (const id of known) this.messages.delete(id)
      this.store(missed)
      this.historyCursor = cursor
      this.hasMoreHistory = true
      this.commit()
    } catch (error) {
      this.trace('not caught up', error)
    }
  }

  private onReconnect = () => {
    const isHere =
      this.status === MirvakConvoStatus.Ready || this.status === MirvakConvoStatus.Backgrounded
    if (!isHere) return
    clearTimeout(this.catchUpTimer)
    this.catchUpTimer = setTimeout(() => {
      if (this.status === MirvakConvoStatus.Ready) {
        getMirvakWebSocketClient().joinConversation(this.convoId)
      }
      void this.catchUp()
      void this.outbox.resendFailed(this.convoId)
    }, CATCH_UP_AFTER_MS)
  }

  private listen() {
    const socket = getMirvakWebSocketClient()
    const mine =
      <T extends {conversationId?: string}>(take: (event: T) => void) =>
      (event?: T) => {
        if (event?.conversationId === this.convoId) take(event)
      }
    const takeMessage = mine<{conversationId: string; message?: WireMessage}>(({message}) => {
      if (!message?.id || !message.sender) return
      this.setTyping(message.sender.did, false)
      this.store([message])
      this.commit()
    })
    this.unsubscribes = [
      this.outbox.follow(this.convoId, sent => {
        if (sent) this.messages.set(sent.id, sent)
        this.commit()
      }),
      socket.on('chat:message', takeMessage),
      socket.on('chat:changed', takeMessage),
      socket.on(
        'chat:read',
        mine<{conversationId: string; did: string; readAt: string}>(({did, readAt}) => {
          if (!this.isMember(did)) return
          for (const id of this.messages.keys()) this.changeQuietly(id, readBy(did, readAt))
          this.commit()
        }),
      ),
      socket.on(
        'typing',
        mine<{conversationId: string; did: string; isTyping: boolean}>(({did, isTyping}) => {
          if (did !== this.userDid && this.isMember(did)) this.setTyping(did, isTyping)
        }),
      ),
      socket.on('chat:presence', (event?: Presence & {did: string}) => {
        if (!event || !this.isMember(event.did)) return
        const {did, status, lastActiveAt} = event
        this.presence.set(did, {status, lastActiveAt})
        this.commit()
      }),
      socket.onReconnect(this.onReconnect),
    ]
    socket.joinConversation(this.convoId)
  }

  private stopListening() {
    for (const unsubscribe of this.unsubscribes) unsubscribe()
    this.unsubscribes = []
  }

  private isMember(did: string) {
    const members = this.convo?.members.map(member => member.did) ?? this.memberDids
    return members.includes(did)
  }

  private setTyping(did: string, isTyping: boolean) {
    const wasTyping = this.typingTimers.has(did)
    clearTimeout(this.typingTimers.get(did))
    this.typingTimers.delete(did)
    if (isTyping) {
      const expire = () => this.setTyping(did, false)
      this.typingTimers.set(did, setTimeout(expire, TYPING_EXPIRES_MS))
    }
    if (wasTyping !== isTyping) this.commit()
  }

  private store(messages: WireMessage[]) {
    for (const message of messages) this.messages.set(message.id, messageToView(message))
  }

  private change(id: string, change: (message: MirvakMessageView) => MirvakMessageView) {
    this.changeQuietly(id, change)
    this.commit()
  }

  private changeQuietly(id: string, change: (message: MirvakMessageView) => MirvakMessageView) {
    const message = this.messages.get(id)
    if (message) this.messages.set(id, change(message))
  }

  private tell(error: unknown) {
    if (!this.isDestroyed && error instanceof Error) tellRefusal(error.message)
  }

  private trace(what: string, error: unknown, data: Record<string, unknown> = {}) {
    MirvakDebug.error('AGENT', what, error, {convoId: this.convoId, ...data})
  }

  // What the page sees

  private buildSnapshot(): MirvakConvoSnapshot {
    const {status, convo, isFetchingHistory, privacy} = this
    if (status === MirvakConvoStatus.Error) {
      const {message = 'Unknown error', exception} = this.error ?? {}
      const code = MirvakConvoErrorCode.InitFailed
      return {
        status,
        items: [],
        error: {code, message, exception, retry: () => this.startAgain()},
        isFetchingHistory: false,
        typingUsers: [],
        presence: {},
        privacy: null,
      }
    }
    const presenceDetails = Object.fromEntries(this.presence)
    const common = {
      status,
      isFetchingHistory,
      typingUsers: [...this.typingTimers.keys()],
      presence: Object.fromEntries([...this.presence].map(([did, one]) => [did, one.status])),
      presenceDetails,
      privacy,
    }
    if (status === MirvakConvoStatus.Uninitialized) {
      return {...common, items: [], isFetchingHistory: false, typingUsers: []}
    }
    if (status === MirvakConvoStatus.Initializing) return {...common, items: [], convo}
    const items = buildItems({
      stored: this.messages.values(),
      unsent: this.outbox.of(this.convoId),
      hidden: this.deletedIds,
      userDid: this.userDid,
      retry: id => this.retryFailedMessage(id),
      remove: id => this.outbox.remove(id),
    })
    return {...common, items, convo, ...this.operations}
  }

  private startAgain() {
    this.status = MirvakConvoStatus.Uninitialized
    this.error = undefined
    void this.init()
  }
}

/** Enough of the service's form for what is read from it again. */
const asWire = ({senderDid, replyTo: _, ...message}: MirvakMessageView): WireMessage => ({
  ...message,
  sender: {did: senderDid},
})

/** Renews the addresses of a message's files, which run out after a while. */
export async function refreshChatMessageMedia(
  convoId: string,
  messageId: string,
): Promise<WireEmbed | null> {
  const agent = live.get(convoId)
  if (agent) return agent.refreshMessageMedia(messageId)
  try {
    return unwrap(await refreshMediaUrl(messageId))?.embed ?? null
  } catch (error) {
    MirvakDebug.error('AGENT', 'media not renewed', error, {convoId, messageId})
    return null
  }
}
