import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {createSerial} from '@/base/serial'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {kindOf} from '@/lib/errors/kinds'
import {backendWords} from '@/lib/errors/texts'
import {
  acceptConversation,
  addReaction,
  deleteMessage,
  editMessage,
  getConversation,
  getPrivacySettings,
  markConversationRead,
  markMessageRead,
  refreshMediaUrl,
  removeReaction,
} from '@/lib/messages/api/conversations'
import {type MessageEvent, onChat} from '@/lib/messages/api/events'
import type {
  ChatPrivacy,
  MirvakConversation,
  Presence,
  WireEmbed,
  WireMessage,
} from '@/lib/messages/api/types'
import type {ConvoItem} from '@/lib/messages/items'
import {
  isMirvakConvoActive,
  MirvakConvoErrorCode,
  MirvakConvoStatus,
  type MirvakMessageView,
  readEmbed,
  viewToMessage,
} from '@/lib/messages/view'
import {logger} from '@/logger'
import {MirvakDebug} from '@/logger/debug'
import {contentsOf, type Job, type MediaParams, type MediaType} from './jobs'
import {buildItems, readBy, StoredMessages, withoutReaction, withReaction} from './messages'
import {outboxOf} from './outbox'
import {type Prefetched, readPage} from './prefetch'
import {tellRefusal} from './refusals'
import {createTypingSignal, Typists} from './typing'

const NOT_EDITED = msg`The message could not be changed.`
const NOT_DELETED = msg`The message could not be deleted.`

/** After an outage: further back the conversation begins anew from its newest pages. */
const MOST_PAGES_MISSED = 10
const CATCH_UP_AFTER_MS = 1000

interface Operations {
  sendMessage(text: string, embed?: WireEmbed | null, replyToId?: string): void
  sendVoiceMessage(uri: string, duration: number, waveform: number[]): void
  sendMediaMessage(type: MediaType, params: MediaParams): void
  /** These tell whether it worked; what didn't is taken back. */
  addReaction(messageId: string, emoji: string): Promise<boolean>
  removeReaction(messageId: string, emoji: string): Promise<boolean>
  editMessage(messageId: string, text: string): Promise<boolean>
  deleteMessage(messageId: string, forEveryone?: boolean): Promise<void>
  fetchMessageHistory(): Promise<void>
  /** For every key; the others are told now and then. */
  sendTyping(isTyping: boolean): void
  markRead(messageId?: string): Promise<void>
  acceptConversation(): Promise<void>
}

export interface OwnConvoSnapshot extends Partial<Operations> {
  status: MirvakConvoStatus
  items: ConvoItem[]
  convo?: MirvakConversation
  error?: {code: MirvakConvoErrorCode; message: string; exception?: unknown; retry: () => void}
  isFetchingHistory: boolean
  /** Where the next older page begins; null once all are here. */
  historyFrom?: string | null
  typingUsers: string[]
  presence: Record<string, string | undefined>
  presenceDetails?: Record<string, Presence>
  privacy: ChatPrivacy | null
}

export type ActiveOwnConvo = OwnConvoSnapshot & Operations

/** The open conversations, so that others can renew what is shown in them. */
const live = new Map<string, MirvakConvoAgent>()

interface Options {
  convoId: string
  userDid: string
  /** Everybody, the user included. */
  memberDids: string[]
  prefetchedData?: Prefetched
}

const {Uninitialized, Initializing, Ready, Backgrounded, Suspended} = MirvakConvoStatus

/** One open conversation of the own chat. Once destroyed it does nothing more. */
export class MirvakConvoAgent {
  readonly convoId: string
  readonly userDid: string
  readonly memberDids: string[]

  private prefetchedData?: Prefetched
  private status = Uninitialized
  /** Where the page was left while it still loaded. */
  private awayWhileLoading?: MirvakConvoStatus
  private convo?: MirvakConversation
  private error?: {message: string; exception?: unknown}
  private readonly messages = new StoredMessages()
  /** The rows as they were drawn last; nothing has changed in them unless `areRowsOld`. */
  private items: ConvoItem[] = []
  private areRowsOld = true
  private readonly typists = new Typists(() => this.commit())
  private readonly presence = new Map<string, Presence>()
  private privacy: ChatPrivacy | null = null
  private historyCursor?: string
  private hasMoreHistory = true
  private isFetchingHistory = false
  /** What was there before the connection was lost: everything between it and the newest is missing. */
  private beforeOutage?: ReadonlySet<string>
  private catchUpTimer?: ReturnType<typeof setTimeout>
  private unsubscribes: (() => void)[] = []
  private readonly subscribers = new Set<() => void>()
  private snapshot: OwnConvoSnapshot | null = null
  private isDestroyed = false
  private isInSight = true
  private isUnseen = false
  private readonly outbox
  private readonly operations: Operations
  /** Changes of the same message reach the service in the order in which they were made. */
  private readonly inOrder = createSerial()
  private readonly tellTyping = createTypingSignal(isTyping =>
    getMirvakWebSocketClient().sendTyping(this.convoId, isTyping),
  )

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

  getSnapshot = (): OwnConvoSnapshot => {
    this.snapshot ??= this.buildSnapshot()
    return this.snapshot
  }

  // Its life

  async init() {
    if (this.status !== Uninitialized || this.isDestroyed) {
      MirvakDebug.log('AGENT', 'init skipped', {convoId: this.convoId, status: this.status})
      return
    }
    const stopTimer = MirvakDebug.time('AGENT', `init ${this.convoId}`)
    this.moveTo(Initializing)
    // Before the first page is asked for: what is said meanwhile would be missed.
    this.listen()
    try {
      const prefetched = this.prefetchedData
      this.prefetchedData = undefined
      if (prefetched) this.takePrefetched(prefetched)
      else await this.load()
      if (this.isDestroyed) return
      this.outbox.moveBelow(this.convoId, this.messages.newestAt())
      this.areRowsOld = true
      if (this.awayWhileLoading) this.moveTo(this.awayWhileLoading)
      else this.comeForward()
      void this.outbox.sendWaiting()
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
    this.awayWhileLoading = undefined
    if (this.status === Uninitialized) return void this.init()
    if (this.status !== Backgrounded && this.status !== Suspended) return
    this.comeForward()
    void this.catchUp()
  }

  background() {
    if (this.status === Initializing) this.awayWhileLoading = Backgrounded
    if (this.status !== Ready) return
    this.tellTyping(false)
    this.moveTo(Backgrounded)
  }

  suspend() {
    if (this.status === Initializing) this.awayWhileLoading = Suspended
    if (this.status !== Ready && this.status !== Backgrounded) return
    this.tellTyping(false)
    this.moveTo(Suspended)
  }

  /** What is still being sent goes on without it. */
  destroy() {
    if (this.isDestroyed) return
    this.tellTyping(false)
    this.isDestroyed = true
    if (live.get(this.convoId) === this) live.delete(this.convoId)
    this.stopListening()
    this.typists.clear()
    clearTimeout(this.catchUpTimer)
    this.subscribers.clear()
    this.messages.clear()
    this.status = Uninitialized
    this.snapshot = null
  }

  /** All that was read, for the next time that the conversation is opened. */
  keep(): Prefetched | undefined {
    const {status} = this
    if (!this.convo || !isMirvakConvoActive({status})) return
    return {
      convo: {...this.convo, unreadCount: 0},
      messages: this.messages.inOrder().map(viewToMessage),
      cursor: this.historyCursor,
      hasMore: this.hasMoreHistory,
    }
  }

  /** The user looks at it. */
  private comeForward() {
    this.moveTo(Ready)
    getMirvakWebSocketClient().joinConversation(this.convoId)
    this.markSeen()
  }

  private async load() {
    const askedAt = this.messages.now
    const [conversation, page, privacy] = await Promise.all([
      getConversation(this.convoId),
      readPage(this.convoId),
      getPrivacySettings().catch(() => undefined),
    ])
    if (this.isDestroyed) return
    if (!conversation.success || !conversation.data) {
      throw new Error('Failed to fetch conversation')
    }
    this.convo = conversation.data
    this.settle(this.messages.takePage(page.data, askedAt))
    this.historyCursor = page.cursor
    this.hasMoreHistory = page.hasMore ?? false
    if (privacy?.success) this.privacy = privacy.data ?? null
  }

  /** It shows at once, and what came since is asked for beside it. */
  private takePrefetched({convo, messages, cursor, hasMore}: Prefetched) {
    this.convo = convo
    this.settle(this.messages.takePage(messages, this.messages.now))
    this.historyCursor = cursor
    this.hasMoreHistory = hasMore ?? false
    void this.catchUp()
    void this.readConversation()
    getPrivacySettings().then(
      ({success, data}) => {
        if (!success) return
        this.privacy = data ?? null
        this.commit()
      },
      () => {},
    )
  }

  /** What a group calls itself, and who is in it. */
  private async readConversation() {
    try {
      const convo = unwrap(await getConversation(this.convoId))
      if (convo) this.convo = convo
      this.commit()
    } catch (error) {
      this.trace('conversation not read', error)
    }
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

  private commitRows() {
    this.areRowsOld = true
    this.commit()
  }

  private isActive(action: string) {
    const {status} = this
    const isActive = isMirvakConvoActive({status})
    if (!isActive) MirvakDebug.log('AGENT', `${action} skipped`, {status})
    return isActive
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
      // A phone whose clock is slow puts its words below the newest message all the same.
      createdAt: new Date(Math.max(Date.now(), this.messages.newestAt())).toISOString(),
      deletedAt: null,
      reactions: {},
      receipts: [],
      isFailed: false,
    }
    this.tellTyping(false)
    void this.outbox.add(copy, job)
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
    if (!this.isDestroyed) this.tellTyping(isTyping)
  }

  // What is changed

  async editMessage(messageId: string, text: string): Promise<boolean> {
    const before = this.messages.get(messageId)
    if (!this.isActive('editMessage') || before?.senderDid !== this.userDid) return false
    const editedAt = new Date().toISOString()
    return this.change(messageId, {
      change: message =>
        message.text === text ? message : {...message, text, isEdited: true, editedAt},
      undo: now => {
        if (now.editedAt !== editedAt || now.deletedAt) return now
        return {...now, text: before.text, isEdited: before.isEdited, editedAt: before.editedAt}
      },
      request: () => editMessage(this.convoId, messageId, text),
      onFailure: error => this.tell(NOT_EDITED, error),
    })
  }

  async deleteMessage(messageId: string, forEveryone = false) {
    if (!this.isActive('deleteMessage')) return
    if (forEveryone) return this.deleteForEveryone(messageId)
    this.messages.hide(messageId, true)
    this.commitRows()
    try {
      await deleteMessage(this.convoId, messageId)
    } catch (error) {
      this.messages.hide(messageId, false)
      this.commitRows()
      this.tell(NOT_DELETED, error)
    }
  }

  private async deleteForEveryone(messageId: string) {
    const before = this.messages.get(messageId)
    const deletedAt = new Date().toISOString()
    await this.change(messageId, {
      change: message =>
        message.deletedAt ? message : {...message, text: '', embed: null, deletedAt},
      undo: now =>
        before && now.deletedAt === deletedAt
          ? {...now, text: before.text, embed: before.embed, deletedAt: before.deletedAt}
          : now,
      request: () => deleteMessage(this.convoId, messageId, {forEveryone: true}),
      onFailure: error => this.tell(NOT_DELETED, error),
    })
  }

  async addReaction(messageId: string, emoji: string): Promise<boolean> {
    if (!this.isActive('addReaction')) return false
    return this.change(messageId, {
      change: withReaction(emoji, this.userDid),
      undo: this.hasReacted(messageId, emoji) ? undefined : withoutReaction(emoji, this.userDid),
      request: () => addReaction(messageId, {emoji}),
      onFailure: error =>
        logger.error('MirvakConvoAgent: Add reaction failed', {safeMessage: String(error)}),
    })
  }

  async removeReaction(messageId: string, emoji: string): Promise<boolean> {
    if (!this.isActive('removeReaction')) return false
    return this.change(messageId, {
      change: withoutReaction(emoji, this.userDid),
      undo: this.hasReacted(messageId, emoji) ? withReaction(emoji, this.userDid) : undefined,
      request: () => removeReaction(messageId, emoji),
      onFailure: error =>
        logger.error('MirvakConvoAgent: Remove reaction failed', {safeMessage: String(error)}),
    })
  }

  private hasReacted(messageId: string, emoji: string) {
    return this.messages.get(messageId)?.reactions[emoji]?.includes(this.userDid) ?? false
  }

  /** Shows a change at once and asks for it. One that fails takes back what it did, and no more. */
  private async change(
    messageId: string,
    {change, undo, request, onFailure}: MessageChange,
  ): Promise<boolean> {
    const since = this.messages.now
    this.messages.change(messageId, change)
    this.commitRows()
    try {
      await this.inOrder(messageId, async () => {
        // Its turn can come when somebody else is signed in.
        if (getMirvakApiClient().getCurrentDid() === this.userDid) await request()
      })
      return true
    } catch (error) {
      // Only the answer was lost.
      if (this.messages.hasHeard(messageId, since, change)) return true
      if (undo) this.messages.undo(messageId, since, undo)
      this.commitRows()
      onFailure(error)
      return false
    }
  }

  async acceptConversation() {
    if (!this.isActive('acceptConversation')) return
    try {
      await acceptConversation(this.convoId)
      this.noteAccepted()
    } catch (error) {
      this.trace('acceptance failed', error)
    }
  }

  noteAccepted() {
    if (this.convo) this.convo = {...this.convo, status: 'accepted'}
    this.commit()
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

  /** What comes while something lies over the page is read once that has gone. */
  look(isInSight: boolean) {
    this.isInSight = isInSight
    if (isInSight && this.isUnseen) this.markSeen()
  }

  private markSeen() {
    this.isUnseen = !this.isInSight
    if (this.isInSight) markConversationRead(this.convoId).catch(() => {})
  }

  async refreshMessageMedia(messageId: string): Promise<WireEmbed | null> {
    const embed = await renewMedia(this.convoId, messageId)
    if (embed) {
      this.messages.change(messageId, message => ({...message, embed}))
      this.commitRows()
    }
    return embed
  }

  // What comes

  async fetchMessageHistory() {
    const isOff = !this.isActive('fetchMessageHistory')
    if (isOff || this.isFetchingHistory || !this.hasMoreHistory) return
    this.isFetchingHistory = true
    this.commit()
    const cursor = this.historyCursor
    try {
      const page = await readPage(this.convoId, cursor)
      // After a long outage the older pages begin elsewhere.
      if (this.isDestroyed || this.historyCursor !== cursor) return
      const fresh = page.data.filter(({id}) => !this.messages.get(id))
      this.settle(this.messages.takePage(fresh, this.messages.now))
      this.historyCursor = page.cursor
      this.hasMoreHistory = page.hasMore ?? false
    } catch (error) {
      this.trace('history not fetched', error)
    } finally {
      this.isFetchingHistory = false
      this.commitRows()
    }
  }

  /** Reads back to what was known, and takes the service's word for all on the way. */
  private catchUp = createOnce(async () => {
    const known = this.beforeOutage ?? this.messages.ids
    this.beforeOutage = known
    const askedAt = this.messages.now
    const missed: WireMessage[] = []
    try {
      let isBack = !known.size
      let hasMore = true
      let cursor: string | undefined
      for (let count = 0; count < MOST_PAGES_MISSED && hasMore; count++) {
        const page = await readPage(this.convoId, cursor)
        if (this.isDestroyed) return
        missed.push(...page.data)
        cursor = page.cursor
        hasMore = !!page.hasMore && !!cursor
        isBack ||= page.data.some(({id}) => known.has(id))
        if (isBack) break
      }
      // Without a known message the older ones are read anew when they are asked for.
      const isNewStart = !known.size || !isBack
      this.settle(this.messages.takeNewest(missed, askedAt, isNewStart || !hasMore))
      if (isNewStart) [this.historyCursor, this.hasMoreHistory] = [cursor, hasMore]
      if (this.beforeOutage === known) this.beforeOutage = undefined
      this.commitRows()
    } catch (error) {
      this.trace('not caught up', error)
    }
  })

  private onConnect = () => {
    if (this.status === MirvakConvoStatus.Error) return this.startAgain()
    this.beforeOutage ??= this.messages.ids
    if (this.status !== Ready && this.status !== Backgrounded) return
    clearTimeout(this.catchUpTimer)
    this.catchUpTimer = setTimeout(() => {
      // What the others wrote meanwhile is seen now, too.
      if (this.status === Ready) this.comeForward()
      void this.catchUp()
    }, CATCH_UP_AFTER_MS)
  }

  private listen() {
    const socket = getMirvakWebSocketClient()
    const mine =
      <T extends {conversationId: string}>(take: (event: T) => void) =>
      (event: T) => {
        if (event.conversationId === this.convoId) take(event)
      }
    this.unsubscribes = [
      this.outbox.follow(this.convoId, stored => {
        // Nobody has seen it stand anywhere yet.
        const isNew = this.status === Initializing
        if (stored) this.messages.takeAnswer(stored.message, isNew ? undefined : stored.writtenAt)
        this.commitRows()
      }),
      onChat('chat:message', mine(this.takeNewMessage)),
      onChat('chat:changed', mine(this.takeMessage)),
      onChat(
        'chat:read',
        mine(({did, readAt}) => {
          if (!this.isMember(did)) return
          this.messages.changeAll(readBy(did, readAt))
          this.commitRows()
        }),
      ),
      onChat(
        'typing',
        mine(({did, isTyping}) => {
          if (did !== this.userDid && this.isMember(did)) this.typists.set(did, isTyping)
        }),
      ),
      onChat('chat:presence', ({did, status, lastActiveAt}) => {
        if (!this.isMember(did)) return
        this.presence.set(did, {status, lastActiveAt})
        this.commit()
      }),
      socket.onStateChange(state => {
        if (state === 'connected') this.onConnect()
      }),
    ]
  }

  private takeMessage = ({message}: MessageEvent) => {
    this.settle([this.messages.takeEvent(message)])
    this.commitRows()
  }

  private takeNewMessage = (event: MessageEvent) => {
    this.takeMessage(event)
    const {sender, embed} = event.message
    this.typists.set(sender.did, false)
    if (embed?.type === 'system') void this.readConversation()
    if (this.status === Ready && sender.did !== this.userDid) this.markSeen()
  }

  /** What was written here and has arrived needs no further try, whoever tells of it. */
  private settle(messages: MirvakMessageView[]) {
    for (const message of messages) {
      if (message.clientId && message.senderDid === this.userDid) this.outbox.settle(message)
    }
  }

  private stopListening() {
    for (const unsubscribe of this.unsubscribes) unsubscribe()
    this.unsubscribes = []
  }

  private isMember(did: string) {
    return this.memberDids.includes(did) || !!this.convo?.members.some(one => one.did === did)
  }

  /** Also once the page was left: what was taken back there can still be read by everybody. */
  private tell(text: MessageDescriptor, error: unknown) {
    this.trace('change failed', error)
    const reason = kindOf(error) === 'refused' ? backendWords(error) : null
    tellRefusal(error, reason ?? i18n._(text))
  }

  private trace(what: string, error: unknown) {
    MirvakDebug.error('AGENT', what, error, {convoId: this.convoId})
  }

  // What the page sees

  private buildSnapshot(): OwnConvoSnapshot {
    const {status, convo, isFetchingHistory, privacy} = this
    if (status === MirvakConvoStatus.Error) return this.buildError()
    const common = {
      status,
      isFetchingHistory,
      historyFrom: this.hasMoreHistory ? this.historyCursor : null,
      typingUsers: this.typists.dids,
      presence: Object.fromEntries([...this.presence].map(([did, one]) => [did, one.status])),
      presenceDetails: Object.fromEntries(this.presence),
      privacy,
    }
    if (status === Uninitialized) {
      return {...common, items: [], isFetchingHistory: false, typingUsers: []}
    }
    if (status === Initializing) return {...common, items: [], convo, typingUsers: []}
    if (this.areRowsOld) {
      this.areRowsOld = false
      this.items = buildItems({
        stored: this.messages,
        unsent: this.outbox.of(this.convoId),
        waits: this.outbox.waits,
        userDid: this.userDid,
        retry: id => this.retryFailedMessage(id),
        remove: id => this.outbox.remove(id),
        before: this.items,
      })
    }
    return {...common, items: this.items, convo, ...this.operations}
  }

  private buildError(): OwnConvoSnapshot {
    const {message = 'Unknown error', exception} = this.error ?? {}
    const code = MirvakConvoErrorCode.InitFailed
    return {
      status: MirvakConvoStatus.Error,
      items: [],
      error: {code, message, exception, retry: () => this.startAgain()},
      isFetchingHistory: false,
      typingUsers: [],
      presence: {},
      privacy: null,
    }
  }

  private startAgain() {
    if (this.isDestroyed || this.status !== MirvakConvoStatus.Error) return
    this.stopListening()
    this.status = Uninitialized
    this.error = undefined
    void this.init()
  }
}

interface MessageChange {
  change: (message: MirvakMessageView) => MirvakMessageView
  undo?: (message: MirvakMessageView) => MirvakMessageView
  request: () => Promise<void>
  onFailure: (error: unknown) => void
}

async function renewMedia(convoId: string, messageId: string): Promise<WireEmbed | null> {
  try {
    const embed = unwrap(await refreshMediaUrl(messageId))?.embed
    return embed ? readEmbed(embed) : null
  } catch (error) {
    MirvakDebug.error('AGENT', 'media not renewed', error, {convoId, messageId})
    return null
  }
}

/** The user has taken up a request: its page, and the next visit, ask for that no more. */
export const noteAccepted = (convoId: string) => live.get(convoId)?.noteAccepted()

/** Renews the addresses of a message's files, which run out after a while. */
export async function refreshChatMessageMedia(
  convoId: string,
  messageId: string,
): Promise<WireEmbed | null> {
  const agent = live.get(convoId)
  return agent ? agent.refreshMessageMedia(messageId) : renewMedia(convoId, messageId)
}
