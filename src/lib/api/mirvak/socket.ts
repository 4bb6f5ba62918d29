import {io, type Socket} from 'socket.io-client'
import {registerAccountReset} from '@/base/account-scope'
import {MIRVAK_WS_URL} from '@/env'
import {MirvakDebug} from '@/logger/debug'

export type ConnectionState = 'disconnected' | 'connecting' | 'connected' | 'reconnecting' | 'error'

// biome-ignore lint/suspicious/noExplicitAny: each event's subscriber knows its payload
type EventHandler = (payload: any) => void

export interface SessionDescription {
  type: 'offer' | 'answer'
  sdp: string
}

/** The client passes these on itself, so their handlers are not attached to the socket as well. */
const TOKEN_EVENTS = ['token_refresh_needed', 'token_expired', 'token_refreshed']

const RECONNECT_NOTICE_GAP_MS = 1000

/** The one realtime connection to the own backend. Subscriptions outlive every socket. */
export class MirvakWebSocketClient {
  connectionState: ConnectionState = 'disconnected'
  connectionId: string | null = null
  userDid: string | null = null
  activeConversationId: string | null = null

  private socket: Socket | null = null
  private jwtToken: string | null = null
  private pendingConnect = false
  private everConnected = false
  private lastReconnectNotifyAt = 0
  private readonly eventHandlers = new Map<string, Set<EventHandler>>()
  private readonly stateChangeHandlers = new Set<(state: ConnectionState) => void>()
  private readonly reconnectHandlers = new Set<() => void>()
  private readonly aliveHandlers = new Set<() => void>()

  constructor(readonly url: string = MIRVAK_WS_URL) {}

  /** Without a token nothing is opened until `updateToken` brings one. */
  connect(did: string, token?: string | null) {
    trace('connect() called', {did: shortDid(did), hasToken: !!token})
    if (this.isConnected() && this.userDid === did) {
      trace('Already connected — skipped')
      return
    }
    this.userDid = did
    this.jwtToken = token || null
    this.pendingConnect = !token
    if (token) this.open()
    else trace('connect() deferred — waiting for JWT token')
  }

  /** For a connection that may be dead without a word, as after a change of network. */
  reopen() {
    if (this.userDid && this.jwtToken) this.open()
  }

  disconnect() {
    trace('disconnect() called')
    this.dropSocket()
    this.pendingConnect = false
    this.connectionId = null
    this.moveTo('disconnected')
  }

  /** Disconnects and keeps nothing of the account: not its token, not its open conversation. */
  forgetAccount() {
    this.disconnect()
    this.userDid = null
    this.jwtToken = null
    this.activeConversationId = null
  }

  updateToken(token: string) {
    this.jwtToken = token
    const connected = this.isConnected()
    trace('updateToken', {pending: this.pendingConnect, connected, tokenLength: token.length})
    if (this.pendingConnect && this.userDid) {
      this.pendingConnect = false
      trace('Token received — executing deferred connect')
      this.open()
    } else if (connected) {
      this.socket?.emit('refresh_token', {token})
    } else if (this.socket) {
      trace('Reconnecting with fresh token')
      this.open()
    }
  }

  isConnected() {
    return this.connectionState === 'connected' && !!this.socket?.connected
  }

  /** True once connected, false on an error or at the limit. */
  waitForConnection(limitMs = 5000): Promise<boolean> {
    if (this.connectionState === 'connected') return Promise.resolve(true)
    return new Promise(resolve => {
      const done = (connected: boolean) => {
        clearTimeout(timer)
        stopListening()
        resolve(connected)
      }
      const timer = setTimeout(() => {
        trace(`waitForConnection timed out after ${limitMs}ms`)
        done(false)
      }, limitMs)
      const stopListening = this.onStateChange(state => {
        if (state === 'connected' || state === 'error') done(state === 'connected')
      })
    })
  }

  on(event: string, handler: EventHandler): () => void {
    const handlers = this.eventHandlers.get(event) ?? new Set()
    this.eventHandlers.set(event, handlers)
    const attach = !handlers.has(handler) && !TOKEN_EVENTS.includes(event)
    handlers.add(handler)
    trace(`on('${event}') registered`, {handlers: handlers.size})
    if (attach) this.socket?.on(event, handler)
    return () => {
      handlers.delete(handler)
      this.socket?.off(event, handler)
      trace(`off('${event}') unregistered`)
    }
  }

  onStateChange(handler: (state: ConnectionState) => void): () => void {
    this.stateChangeHandlers.add(handler)
    return () => {
      this.stateChangeHandlers.delete(handler)
    }
  }

  /** For what may have been missed while the transport was away. */
  onReconnect(handler: () => void): () => void {
    this.reconnectHandlers.add(handler)
    return () => {
      this.reconnectHandlers.delete(handler)
    }
  }

  /** The server is heard from now and then: a short outage can pass without a reconnect. */
  onAlive(handler: () => void): () => void {
    this.aliveHandlers.add(handler)
    return () => {
      this.aliveHandlers.delete(handler)
    }
  }

  joinConversation(conversationId: string) {
    this.activeConversationId = conversationId
    trace('joinConversation', {conversationId})
    this.socket?.emit('join_conversation', {conversationId})
  }

  sendTyping(conversationId: string, isTyping: boolean) {
    this.socket?.emit('typing', {conversationId, isTyping})
  }

  sendCallOffer(
    callSessionId: string,
    toDid: string,
    sdp: SessionDescription & {isRestart?: true; isUpgrade?: true},
  ) {
    this.socket?.emit('call:offer', {callSessionId, toDid, sdp})
  }

  sendCallAnswerSdp(callSessionId: string, toDid: string, sdp: SessionDescription) {
    this.socket?.emit('call:answer-sdp', {callSessionId, toDid, sdp})
  }

  sendIceCandidate(callSessionId: string, toDid: string, candidate: unknown) {
    this.socket?.emit('call:ice-candidate', {callSessionId, toDid, candidate})
  }

  sendCallMediaToggle(
    callSessionId: string,
    toDid: string,
    mediaType: 'audio' | 'video',
    enabled: boolean,
  ) {
    this.socket?.emit('call:media-toggle', {callSessionId, toDid, mediaType, enabled})
  }

  private open() {
    if (!this.userDid) {
      MirvakDebug.error('SOCKET', 'Cannot connect — no userDid', 'no userDid')
      return
    }
    if (this.socket) trace('Tearing down previous socket')
    this.dropSocket()
    this.moveTo('connecting')

    const address = socketAddress(this.url)
    const did = this.userDid
    trace('doConnect — creating Socket.IO', {
      address,
      path: '/ws',
      transport: 'websocket',
      did: shortDid(did),
      hasToken: !!this.jwtToken,
    })
    const socket = io(address, {
      path: '/ws',
      transports: ['websocket'],
      // Each account gets a connection of its own, never one that is kept for the same address.
      forceNew: true,
      reconnection: true,
      reconnectionAttempts: 10,
      reconnectionDelay: 3000,
      reconnectionDelayMax: 30_000,
      randomizationFactor: 0.3,
      timeout: 10_000,
      query: {did},
      // Asked at every attempt, so that a token that came in between is used.
      auth: send => send({did: this.userDid ?? '', token: this.jwtToken ?? ''}),
    })
    this.socket = socket
    this.followConnection(socket, address)
    for (const name of TOKEN_EVENTS) socket.on(name, payload => this.passTokenEvent(name, payload))
    for (const [event, handlers] of this.eventHandlers) {
      if (TOKEN_EVENTS.includes(event)) continue
      for (const handler of handlers) socket.on(event, handler)
    }
  }

  private followConnection(socket: Socket, address: string) {
    socket.on('connect', () => {
      trace('✅ CONNECTED', {id: socket.id})
      const again = this.everConnected
      this.everConnected = true
      this.connectionId = socket.id ?? null
      this.moveTo('connected')
      if (this.activeConversationId) {
        trace('Auto-rejoining conversation after connect')
        this.joinConversation(this.activeConversationId)
      }
      if (again) this.notifyReconnect()
    })
    socket.on('disconnect', reason => {
      trace('🔴 DISCONNECTED', {reason})
      this.connectionId = null
      if (reason === 'io server disconnect') {
        trace('Server kicked us — setting error state')
        this.moveTo('error')
      } else if (reason === 'io client disconnect') {
        this.moveTo('disconnected')
      } else {
        trace('Transport issue — auto-reconnecting')
        this.moveTo('reconnecting')
      }
    })
    socket.on('connect_error', error => {
      MirvakDebug.error('SOCKET', 'Connection error', error, {address})
      // The server turned the handshake down: no further attempt follows by itself.
      if (!socket.active) this.moveTo('error')
    })
    socket.io.on('ping', () => callAll(this.aliveHandlers, undefined, 'Alive handler error'))
    socket.io.on('reconnect_attempt', attempt => {
      trace(`🔄 Reconnect attempt #${attempt}`)
      this.moveTo('reconnecting')
    })
    socket.io.on('reconnect', () => {
      trace('🟢 Reconnected successfully')
      this.notifyReconnect()
    })
    socket.io.on('reconnect_failed', () => {
      MirvakDebug.error('SOCKET', 'Max reconnect attempts reached — giving up', 'no connection')
      this.moveTo('error')
    })
  }

  private passTokenEvent(name: string, payload: unknown) {
    trace(name === 'token_expired' ? '🔑 token_expired — disconnecting' : name)
    const handlers = this.eventHandlers.get(name) ?? new Set()
    trace(`dispatch '${name}'`, {handlers: handlers.size, keys: Object.keys(payload ?? {})})
    callAll(handlers, payload, `Handler error for '${name}'`)
    if (name === 'token_expired') this.disconnect()
  }

  private dropSocket() {
    const socket = this.socket
    this.socket = null
    if (!socket) return
    socket.removeAllListeners()
    socket.disconnect()
    socket.io.removeAllListeners()
  }

  private notifyReconnect() {
    const now = Date.now()
    if (now - this.lastReconnectNotifyAt < RECONNECT_NOTICE_GAP_MS) return
    this.lastReconnectNotifyAt = now
    trace('🔁 Notifying reconnect listeners', {listeners: this.reconnectHandlers.size})
    callAll(this.reconnectHandlers, undefined, 'Reconnect handler error')
  }

  private moveTo(state: ConnectionState) {
    if (state === this.connectionState) return
    MirvakDebug.transition('SOCKET', this.connectionState, state)
    this.connectionState = state
    callAll(this.stateChangeHandlers, state, 'State change handler error')
  }
}

let client: MirvakWebSocketClient | undefined

export function getMirvakWebSocketClient(): MirvakWebSocketClient {
  client ??= new MirvakWebSocketClient()
  return client
}

registerAccountReset('own realtime socket', () => client?.forgetAccount())

/** The setting names the socket's path and scheme; the connection wants the server's address. */
function socketAddress(url: string): string {
  return url.replace(/\/ws\/?$/, '').replace(/^ws(s?):/, 'http$1:')
}

function callAll<T>(handlers: Set<(value: T) => void>, value: T, failure: string) {
  for (const handler of [...handlers]) {
    try {
      handler(value)
    } catch (error) {
      MirvakDebug.error('SOCKET', failure, error)
    }
  }
}

function trace(action: string, data?: Record<string, unknown>) {
  MirvakDebug.log('SOCKET', action, data)
}

function shortDid(did: string) {
  return did.slice(0, 30)
}
