import type {Server as HttpServer, IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import {Server, type Socket} from 'socket.io'
import {readBackendToken} from '../http/backend'
import {WebSocketServer} from '../http/ws'
import type {World} from '../world/world'

/** What a caller sends to the other side of a call, and the name under which it arrives. */
const RELAYED = {
  'call:offer': 'call:offer',
  'call:answer-sdp': 'call:answer-sdp',
  'call:ice-candidate': 'call:ice-candidate',
  'call:media-toggle': 'call:media-toggled',
}

type Upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => void

/** The realtime socket of the own backend, and the door for other sockets on the same address. */
export class Realtime {
  private readonly io: Server
  private readonly others = new Map<string, Upgrade>()
  private readonly seen = new Map<string, string>()
  private mayJoin = (_did: string, _conversationId: string) => false
  private tellPresence = (_did: string) => {}

  constructor(
    private readonly world: World,
    http: HttpServer,
  ) {
    this.io = new Server(http, {
      path: '/ws',
      transports: ['websocket'],
      serveClient: false,
      wsEngine: WebSocketServer,
    })
    this.io.use((socket, next) => next(this.refusal(socket)))
    this.io.on('connection', socket => this.serve(socket))
    this.shareUpgrades(http)
  }

  /** Sends an event to every connection of an account. */
  emit(did: string, event: string, payload: unknown = {}) {
    this.io.to(personRoom(did)).emit(event, this.written(payload))
  }

  /** Sends an event to everyone who has the conversation open. */
  emitToConversation(conversationId: string, event: string, payload: unknown) {
    this.io.to(conversationRoom(conversationId)).emit(event, this.written(payload))
  }

  private written = (payload: unknown) => JSON.parse(this.world.written(payload))

  isOnline(did: string) {
    return this.io.sockets.adapter.rooms.has(personRoom(did))
  }

  /** When the account's last connection ended. */
  lastSeen(did: string) {
    return this.seen.get(did)
  }

  /** Who may open a conversation and see others type in it. */
  guardConversations(mayJoin: (did: string, conversationId: string) => boolean) {
    this.mayJoin = mayJoin
  }

  /** Told when an account's first connection opens and when its last one ends. */
  onPresence(listener: (did: string) => void) {
    this.tellPresence = listener
  }

  leaveConversation(did: string, conversationId: string) {
    this.io.in(personRoom(did)).socketsLeave(conversationRoom(conversationId))
  }

  /** Cuts the connections of an account, as a tunnel would: they come back by themselves. */
  cut(did: string) {
    const sockets = this.io.sockets.adapter.rooms.get(personRoom(did)) ?? []
    for (const id of [...sockets]) this.io.sockets.sockets.get(id)?.conn.close()
  }

  /** Closes the connections of an account, as a server that restarts or refuses would. */
  disconnect(did: string) {
    this.io.in(personRoom(did)).disconnectSockets()
  }

  /** Another socket server under its own exact path, for example "/ws/streaming". */
  addUpgrade(path: string, upgrade: Upgrade) {
    this.others.set(path, upgrade)
  }

  close() {
    return this.io.close()
  }

  private refusal({handshake}: Socket) {
    try {
      const did = readBackendToken(this.world, String(handshake.auth.token ?? ''))
      if (did === handshake.auth.did && did === handshake.query.did) return
    } catch {}
    return new Error('Authentication failed')
  }

  private serve(socket: Socket) {
    const did = socket.handshake.auth.did as string
    const wasOnline = this.isOnline(did)
    socket.join(personRoom(did))
    if (!wasOnline) this.tellPresence(did)
    socket.on('disconnect', () => {
      if (this.isOnline(did)) return
      this.seen.set(did, new Date().toISOString())
      this.tellPresence(did)
    })
    socket.on('join_conversation', message => {
      const id = message?.conversationId
      if (typeof id === 'string' && this.mayJoin(did, id)) socket.join(conversationRoom(id))
    })
    socket.on('typing', message => {
      const {conversationId, isTyping} = message ?? {}
      if (!socket.rooms.has(conversationRoom(conversationId))) return
      socket.to(conversationRoom(conversationId)).emit('typing', {conversationId, did, isTyping})
    })
    socket.on('refresh_token', message => {
      try {
        if (readBackendToken(this.world, String(message?.token)) === did) {
          socket.emit('token_refreshed', {})
          return
        }
      } catch {}
      socket.emit('token_expired', {})
    })
    for (const [sent, received] of Object.entries(RELAYED)) {
      socket.on(sent, message => {
        const {toDid, ...rest} = message ?? {}
        const from = received === 'call:media-toggled' ? {userDid: did} : {fromDid: did}
        if (typeof toDid === 'string') this.emit(toDid, received, {...rest, ...from})
      })
    }
  }

  /** Socket.IO takes every address that begins with its path, so the others are asked first. */
  private shareUpgrades(http: HttpServer) {
    const own = http.listeners('upgrade') as Upgrade[]
    http.removeAllListeners('upgrade')
    http.on('upgrade', (request, socket, head) => {
      const path = new URL(request.url ?? '/', 'http://localhost').pathname
      const other = this.others.get(path)
      if (other) other(request, socket, head)
      else for (const upgrade of own) upgrade.call(http, request, socket, head)
    })
  }
}

const personRoom = (did: string) => `person ${did}`
const conversationRoom = (id: string) => `conversation ${id}`
