import type {types as media} from 'mediasoup-client'
import {MIRVAK_WS_URL} from '@/env'
import {timeout} from '@/lib/async/wait'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'
import {type Network, onNetworkChange, readNetwork} from '@/platform/network'

export type LineState = 'disconnected' | 'connecting' | 'connected' | 'authenticated' | 'error'

export type Direction = 'send' | 'recv'

/** One message of either side. Its other fields depend on `type`. */
export interface Frame {
  type: string
  requestId?: string
  // biome-ignore lint/suspicious/noExplicitAny: each type's reader knows its fields, and checks what counts
  [field: string]: any
}

export interface RemoteProducer {
  producerId: string
  /** Whose sound or picture it is. */
  peerId?: string
}

type Handler = (frame: Frame) => void

interface Pending {
  expects: string
  resolve(frame: Frame): void
  reject(error: Error): void
}

const REPLY_MS = 10_000
/** A line that stands answers sooner. */
const SILENCE_MS = 4000
const MAX_TRIES = 15
const FIRST_PAUSE_MS = 1000
const LONGEST_PAUSE_MS = 30_000
const SHORTEST_PAUSE_MS = 500

/** Live shows are led on the realtime address, under a path of their own. */
const streamingUrl = (url: string) => url.replace(/\/ws\/?$/, '/ws/streaming')

/** What a broken message may leave in the log: its beginning, and nothing of what it carries. */
const beginning = (data: string) => data.split('"payload"')[0]!.slice(0, 80)

/**
 * The line to one live room: it says who is there, joins the room, asks and hears, and after an
 * interruption it is in the same room again. A session has one, and drops it with itself.
 */
export class SignalingClient {
  readonly url: string
  state: LineState = 'disconnected'
  currentRoomId: string | null = null

  private ws: WebSocket | null = null
  private userDid: string | null = null
  private readToken: (() => string | null | undefined) | null = null
  private requestCounter = 0
  private reconnectAttempts = 0
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined
  private authTimer: ReturnType<typeof setTimeout> | undefined
  private readonly pendingRequests = new Map<string, Pending>()
  private readonly handlers = new Map<string, Set<Handler>>()
  private readonly stateListeners = new Set<(state: LineState) => void>()
  private stopWatching: (() => void) | undefined

  constructor(url: string = MIRVAK_WS_URL) {
    this.url = streamingUrl(url)
  }

  /** The token is read at every dial: a long show outlives it. */
  connect(did: string, token: string | (() => string | null | undefined)) {
    this.userDid = did
    this.readToken = typeof token === 'string' ? () => token : token
    this.watchForReturn()
    this.dial()
  }

  /** Closes for good. Who listened to frames must listen again after the next `connect`. */
  disconnect() {
    clearTimeout(this.reconnectTimer)
    this.reconnectTimer = undefined
    this.stopWatching?.()
    this.stopWatching = undefined
    this.currentRoomId = null
    this.dropSocket()
    this.rejectAll('Disconnected')
    this.handlers.clear()
    this.readToken = null
    this.moveTo('disconnected')
  }

  onStateChange(listener: (state: LineState) => void): () => void {
    this.stateListeners.add(listener)
    return () => {
      this.stateListeners.delete(listener)
    }
  }

  on(type: string, handler: Handler): () => void {
    const handlers = this.handlers.get(type) ?? new Set()
    this.handlers.set(type, handlers)
    handlers.add(handler)
    return () => {
      handlers.delete(handler)
    }
  }

  getUserDid() {
    return this.userDid
  }

  /** What can't be sent now is dropped: its request ends by its own limit. */
  send(message: Frame) {
    if (this.ws?.readyState === WebSocket.OPEN) this.ws.send(JSON.stringify(message))
  }

  request(message: Frame, expectedType: string, timeoutMs = REPLY_MS): Promise<Frame> {
    const requestId = `r${this.requestCounter++}`
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => {
        this.pendingRequests.delete(requestId)
        reject(new Error(`Signaling timeout waiting for ${expectedType} (${requestId})`))
      }, timeoutMs)
      this.pendingRequests.set(requestId, {
        expects: expectedType,
        resolve(frame) {
          clearTimeout(timer)
          resolve(frame)
        },
        reject(error) {
          clearTimeout(timer)
          reject(error)
        },
      })
      this.send({...message, requestId})
    })
  }

  /** Whether it still answers. It can die in a pocket without a word, and is then dialled anew. */
  async stands(): Promise<boolean> {
    const {ws, currentRoomId: roomId} = this
    if (!ws || !roomId || this.state !== 'authenticated') return false
    const heard = () => true
    const isHeard = await Promise.race([
      this.request({type: 'get-producers', roomId}, 'producers').then(heard, heard),
      timeout(SILENCE_MS).then(() => false),
    ])
    if (!isHeard && this.ws === ws) this.dial()
    return isHeard
  }

  async joinRoom(roomId: string) {
    const joined = await this.request({type: 'join-room', roomId}, 'room-joined')
    this.currentRoomId = roomId
    return joined
  }

  async getRouterCapabilities(roomId: string) {
    const reply = await this.request(
      {type: 'get-router-capabilities', roomId},
      'router-capabilities',
    )
    return reply.capabilities as media.RtpCapabilities
  }

  async createTransport(roomId: string, direction: Direction) {
    const ask = {type: 'create-transport', roomId, direction}
    const {transport, iceServers} = await this.request(ask, 'transport-created')
    return {
      transport: transport as media.TransportOptions,
      iceServers: (iceServers ?? []) as RTCIceServer[],
    }
  }

  async connectTransport(direction: Direction, dtlsParameters: media.DtlsParameters) {
    await this.request(
      {type: 'connect-transport', direction, dtlsParameters},
      'transport-connected',
    )
  }

  async produce(kind: media.MediaKind, rtpParameters: media.RtpParameters) {
    const reply = await this.request({type: 'produce', kind, rtpParameters}, 'produced')
    return reply.producerId as string
  }

  async stopProducing(producerId: string) {
    await this.request({type: 'stop-producing', producerId}, 'producing-stopped')
  }

  async consume(producerId: string, rtpCapabilities: media.RtpCapabilities) {
    const reply = await this.request({type: 'consume', producerId, rtpCapabilities}, 'consumed')
    return {
      consumerId: reply.consumerId as string,
      producerId: reply.producerId as string,
      kind: reply.kind as media.MediaKind,
      rtpParameters: reply.rtpParameters as media.RtpParameters,
    }
  }

  async resumeConsumer(consumerId: string) {
    await this.request({type: 'resume-consumer', consumerId}, 'consumer-resumed')
  }

  async getProducers(roomId: string) {
    const {producers} = await this.request({type: 'get-producers', roomId}, 'producers')
    return (Array.isArray(producers) ? producers : []) as RemoteProducer[]
  }

  private moveTo(state: LineState) {
    if (this.state === state) return
    this.state = state
    for (const listener of [...this.stateListeners]) listener(state)
  }

  private dial() {
    this.dropSocket()
    this.moveTo('connecting')
    let ws: WebSocket
    try {
      ws = new WebSocket(this.url)
    } catch (error) {
      logger.error('SignalingClient: failed to create WebSocket', {safeMessage: messageOf(error)})
      this.moveTo('error')
      this.scheduleReconnect()
      return
    }
    this.ws = ws
    ws.onopen = () => {
      this.reconnectAttempts = 0
      this.moveTo('connected')
      const token = this.readToken?.()
      if (!token) return
      this.send({type: 'auth', payload: {token}})
      // A server that says nothing is asked again by another socket.
      this.authTimer = setTimeout(() => this.lose(), REPLY_MS)
    }
    ws.onerror = () => {
      logger.warn('SignalingClient: WebSocket error')
      this.moveTo('error')
    }
    ws.onclose = () => this.lose()
    ws.onmessage = ({data}) => this.receive(typeof data === 'string' ? data : '')
  }

  private lose() {
    this.dropSocket()
    this.moveTo('disconnected')
    this.scheduleReconnect()
  }

  private dropSocket() {
    clearTimeout(this.authTimer)
    const {ws} = this
    if (!ws) return
    this.ws = null
    ws.onopen = ws.onerror = ws.onclose = ws.onmessage = null
    ws.close()
  }

  private scheduleReconnect() {
    if (this.reconnectTimer || this.reconnectAttempts >= MAX_TRIES || !this.readToken) return
    const base = Math.min(FIRST_PAUSE_MS * 2 ** this.reconnectAttempts, LONGEST_PAUSE_MS)
    const pause = Math.round(base + base * 0.25 * (Math.random() * 2 - 1))
    this.reconnectAttempts++
    this.reconnectTimer = setTimeout(
      () => {
        this.reconnectTimer = undefined
        if (this.userDid && this.readToken) this.dial()
      },
      Math.max(SHORTEST_PAUSE_MS, pause),
    )
  }

  /** Back on the network or back in front, nobody waits for a pause to end, or finds the tries used up. */
  private watchForReturn() {
    this.stopWatching?.()
    let way: string | undefined
    const again = (isOtherWay = false) => {
      if ((this.ws && !isOtherWay) || !this.readToken) return
      clearTimeout(this.reconnectTimer)
      this.reconnectTimer = undefined
      this.reconnectAttempts = 0
      this.dial()
    }
    const wayOf = ({isConnected, type}: Network) => (isConnected === false ? 'none' : type)
    const network = onNetworkChange(now => {
      const before = way
      way = wayOf(now)
      // A socket can take minutes to notice that its way is gone.
      if (way !== 'none') again(before !== undefined && before !== way)
    })
    // Only changes are told.
    const begin = (now: Network) => {
      way ??= wayOf(now)
    }
    readNetwork().then(begin, () => {})
    const front = onAppStateChange(state => {
      if (state !== 'active') return
      again()
      void this.stands()
    })
    this.stopWatching = () => {
      network.remove()
      front.remove()
    }
  }

  private receive(data: string) {
    try {
      this.handle(JSON.parse(data) as Frame)
    } catch (error) {
      logger.warn('SignalingClient: bad message', {
        beginning: beginning(data),
        safeMessage: messageOf(error),
      })
    }
  }

  private handle(frame: Frame) {
    const {type, requestId} = frame
    if (type === 'auth-success') {
      clearTimeout(this.authTimer)
      this.moveTo('authenticated')
      if (this.currentRoomId) void this.rejoin(this.currentRoomId)
    }
    if (type === 'error') {
      const message = String(frame.error ?? 'error')
      logger.warn('SignalingClient: server error', {safeMessage: message})
      const named = requestId !== undefined && this.take(requestId)
      if (named) {
        named.reject(new Error(message))
        return
      }
      this.rejectAll(message)
      // Not let in. The next dial reads a newer token.
      if (this.state === 'connected') {
        this.moveTo('error')
        this.ws?.close()
      }
    }
    const known = requestId !== undefined && this.pendingRequests.get(requestId)
    if (known && known.expects === type) {
      this.take(requestId!)
      known.resolve(frame)
      return
    }
    if (requestId === undefined) {
      const oldest = [...this.pendingRequests].find(([, {expects}]) => expects === type)
      if (oldest) {
        this.take(oldest[0])
        oldest[1].resolve(frame)
        return
      }
    }
    this.tell(frame)
  }

  private tell(frame: Frame) {
    for (const handler of [...(this.handlers.get(frame.type) ?? [])]) handler(frame)
  }

  private take(requestId: string) {
    const pending = this.pendingRequests.get(requestId)
    this.pendingRequests.delete(requestId)
    return pending
  }

  private rejectAll(message: string) {
    const waiting = [...this.pendingRequests.values()]
    this.pendingRequests.clear()
    for (const {reject} of waiting) reject(new Error(message))
  }

  private async rejoin(roomId: string) {
    logger.info('SignalingClient: re-joining room after reconnect', {roomId})
    try {
      const joined = await this.request({type: 'join-room', roomId}, 'room-joined')
      // The room was left, or the line went down again, while this was asked.
      if (this.currentRoomId !== roomId) return
      logger.info('SignalingClient: re-joined room', {roomId})
      this.tell({...joined, type: 'reconnected', roomId})
    } catch (error) {
      logger.warn('SignalingClient: failed to re-join room', {
        roomId,
        safeMessage: messageOf(error),
      })
    }
  }
}
