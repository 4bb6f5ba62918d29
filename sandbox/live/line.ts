import {randomUUID} from 'node:crypto'
import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import type {WebSocket} from 'ws'
import {readBackendToken} from '../http/backend'
import {isRecord} from '../http/fields'
import {WebSocketServer} from '../http/ws'
import type {World} from '../world/world'
import {CAPABILITIES, type Kind} from './capabilities'
import {Consumer, rtpOf} from './consumer'
import {newSsrc, Producer} from './producer'
import {type Direction, Transport} from './transport'

// biome-ignore lint/suspicious/noExplicitAny: each type's reader checks what it takes
export type Frame = {type: string; requestId?: string; [field: string]: any}

/** What the rooms need to know of those who come. */
export interface Doorman {
  /** Why somebody may not come in; nothing for those who may. */
  refusal(roomId: string, did: string): string | undefined
  /** Who may be seen and heard there. */
  maySend(roomId: string, did: string): boolean
  isHost(roomId: string, did: string): boolean
  /** What somebody who comes late has missed. */
  missed(roomId: string, did: string): Frame[]
  /** Rooms whose hosts are seen and heard in this one, too. */
  joinedTo(roomId: string): string[]
  /** What runs in a room without a phone: a taped show. */
  taped(roomId: string): Tape[]
  /** Somebody came, or the last of their phones went. */
  onPresence(roomId: string, did: string, isThere: boolean): void
}

/** A sound or a picture that goes round and round. */
export interface Tape {
  id: string
  kind: Kind
  peerId: string
  /** Begins with the next whole picture, for one phone; gives back what ends it. */
  play(transport: Transport, ssrc: number): () => void
}

const REPORT_MS = 500
const LOST_PICTURE = 206
const WHOLE_PICTURE = 1

/** The line of one phone. */
class Phone {
  did = ''
  roomId = ''
  readonly transports: Partial<Record<Direction, Transport>> = {}
  readonly producers = new Map<string, Producer>()
  readonly consumers = new Map<string, Consumer | TapedConsumer>()

  constructor(
    readonly socket: WebSocket,
    private readonly world: World,
  ) {}

  say(frame: Frame) {
    if (this.socket.readyState === this.socket.OPEN) this.socket.send(this.world.written(frame))
  }
}

/** Of a tape there is nothing to ask, so it only begins and ends. */
interface TapedConsumer {
  producerId: string
  resume(): void
  close(): void
}

export class LiveLines {
  private readonly phones = new Set<Phone>()
  private readonly sockets = new WebSocketServer({noServer: true})
  private readonly reports = setInterval(() => {
    for (const phone of this.phones) for (const one of phone.producers.values()) one.report()
  }, REPORT_MS)
  /** "refuse" or "silence": what the next phone hears when it says who it is. */
  nextAuth: 'refuse' | 'silence' | undefined

  constructor(
    private readonly world: World,
    private readonly doorman: Doorman,
  ) {
    this.reports.unref()
    this.sockets.on('connection', socket => this.serve(socket))
  }

  upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) =>
    this.sockets.handleUpgrade(request, socket, head, open => {
      this.sockets.emit('connection', open, request)
    })

  /** To everybody in a room, but one, or to one alone. */
  tell(roomId: string, frame: Frame, {but, only}: {but?: string; only?: string} = {}) {
    for (const phone of this.phones) {
      const isMeant = only ? phone.did === only : phone.did !== but
      if (phone.roomId === roomId && isMeant) phone.say(frame)
    }
  }

  isThere = (roomId: string, did: string) =>
    [...this.phones].some(phone => phone.roomId === roomId && phone.did === did)

  /** As a tunnel would: the phone dials again by itself. */
  cut(did: string) {
    for (const phone of this.phones) if (phone.did === did) phone.socket.terminate()
  }

  /** Out of a room, for good or because they no longer may send. */
  silence(roomId: string, did: string, isOut = false) {
    for (const phone of [...this.phones]) {
      if (phone.roomId !== roomId || phone.did !== did) continue
      for (const id of [...phone.producers.keys()]) this.endProducer(phone, id)
      if (isOut) phone.roomId = ''
    }
  }

  close() {
    clearInterval(this.reports)
    for (const phone of [...this.phones]) phone.socket.terminate()
    this.sockets.close()
  }

  private serve(socket: WebSocket) {
    const phone = new Phone(socket, this.world)
    this.phones.add(phone)
    socket.on('close', () => this.leave(phone))
    socket.on('message', async data => {
      let frame: Frame | undefined
      try {
        const read: unknown = JSON.parse(String(data))
        if (!isRecord(read) || typeof read.type !== 'string') return
        frame = read as Frame
        await this.handle(phone, frame)
      } catch (error) {
        const requestId = frame?.requestId
        phone.say({type: 'error', requestId, error: error instanceof Error ? error.message : '?'})
      }
    })
  }

  private leave(phone: Phone) {
    for (const id of [...phone.producers.keys()]) this.endProducer(phone, id)
    for (const consumer of phone.consumers.values()) this.endConsumer(consumer)
    for (const transport of Object.values(phone.transports)) transport.close()
    this.phones.delete(phone)
    const {roomId, did} = phone
    if (roomId && !this.isThere(roomId, did)) this.doorman.onPresence(roomId, did, false)
  }

  private async handle(phone: Phone, frame: Frame) {
    const {type, requestId} = frame
    const reply = (answer: string, more: object = {}) =>
      phone.say({type: answer, requestId, ...more})
    if (type === 'auth') return this.letIn(phone, frame)
    if (!phone.did) throw new Error('Not signed in')
    if (type === 'join-room') return this.join(phone, frame)
    const {roomId} = phone
    if (!roomId) throw new Error('Not in a room')
    switch (type) {
      case 'get-router-capabilities':
        return reply('router-capabilities', {capabilities: CAPABILITIES})
      case 'create-transport': {
        const direction: Direction = frame.direction === 'send' ? 'send' : 'recv'
        phone.transports[direction]?.close()
        const transport = await Transport.open()
        phone.transports[direction] = transport
        if (direction === 'send') this.takeFrom(phone, transport)
        else this.hearLosses(phone, transport)
        return reply('transport-created', {transport: transport.told, iceServers: []})
      }
      case 'connect-transport':
        transportOf(phone, frame.direction).connect(frame.dtlsParameters)
        // The phone goes on only when it has heard this.
        return reply('transport-connected')
      case 'produce': {
        if (!this.doorman.maySend(roomId, phone.did))
          throw new Error('Only who was let on air talks')
        const kind: Kind = frame.kind === 'video' ? 'video' : 'audio'
        const sending = transportOf(phone, 'send')
        const producer = new Producer(kind, phone.did, sending, frame.rtpParameters)
        phone.producers.set(producer.id, producer)
        reply('produced', {producerId: producer.id})
        const news = {type: 'new-producer', producerId: producer.id, peerId: phone.did}
        for (const room of this.roomsOf(phone)) this.tell(room, news, {but: phone.did})
        return
      }
      case 'stop-producing':
        this.endProducer(phone, String(frame.producerId))
        return reply('producing-stopped')
      case 'get-producers': {
        const all = [...this.producersIn(roomId), ...this.tapesIn(roomId)]
        return reply('producers', {
          producers: all.map(({id, peerId}) => ({producerId: id, peerId})),
        })
      }
      case 'consume':
        return reply('consumed', this.consume(phone, String(frame.producerId)))
      case 'resume-consumer': {
        const consumer = phone.consumers.get(String(frame.consumerId))
        if (!consumer) throw new Error('No such consumer')
        if (consumer instanceof Consumer) {
          consumer.isOn = true
          consumer.askForWhole()
        } else consumer.resume()
        return reply('consumer-resumed')
      }
      case 'room-sound':
      case 'game-state':
        if (!this.doorman.isHost(roomId, phone.did)) throw new Error('Only the host')
        this.kept(roomId).set(type, {type, payload: frame.payload, fromDid: phone.did})
        return this.tell(roomId, {type, payload: frame.payload, fromDid: phone.did})
      case 'game-private':
        return this.tell(
          roomId,
          {type, payload: frame.payload, fromDid: phone.did},
          {only: String(frame.toDid)},
        )
      default:
        throw new Error(`Unknown message ${type}`)
    }
  }

  private letIn(phone: Phone, {payload}: Frame) {
    const mood = this.nextAuth
    this.nextAuth = undefined
    if (mood === 'silence') return
    if (mood === 'refuse') throw new Error('Token refused')
    phone.did = readBackendToken(this.world, String(payload?.token ?? ''))
    phone.say({type: 'auth-success'})
  }

  private join(phone: Phone, {roomId, requestId}: Frame) {
    const room = String(roomId)
    const refusal = this.doorman.refusal(room, phone.did)
    if (refusal) throw new Error(refusal)
    const wasThere = this.isThere(room, phone.did)
    phone.roomId = room
    phone.say({type: 'room-joined', requestId, roomId: room})
    for (const frame of this.kept(room).values()) phone.say(frame)
    for (const frame of this.doorman.missed(room, phone.did)) phone.say(frame)
    if (!wasThere) this.doorman.onPresence(room, phone.did, true)
  }

  private readonly lastTold = new Map<string, Map<string, Frame>>()

  /** The room's sound and its table, as they were told last. */
  private kept(roomId: string) {
    const kept = this.lastTold.get(roomId) ?? new Map<string, Frame>()
    this.lastTold.set(roomId, kept)
    return kept
  }

  /** The table of a room, as its host told of it last. */
  gameIn = (roomId: string): unknown => this.kept(roomId).get('game-state')?.payload

  ownProducersOf = (roomId: string) =>
    [...this.phones].flatMap(phone =>
      phone.roomId === roomId ? [...phone.producers.values()] : [],
    )

  /** Those of the room, and the hosts of rooms that are joined to it. */
  private producersIn = (roomId: string) => [
    ...this.ownProducersOf(roomId),
    ...this.doorman
      .joinedTo(roomId)
      .flatMap(room =>
        this.ownProducersOf(room).filter(({peerId}) => this.doorman.isHost(room, peerId)),
      ),
  ]

  private tapesIn = (roomId: string) =>
    [roomId, ...this.doorman.joinedTo(roomId)].flatMap(room => this.doorman.taped(room))

  private takeFrom(phone: Phone, transport: Transport) {
    transport.dtls.onRtp.subscribe(packet => {
      for (const producer of phone.producers.values()) {
        const isIts = producer.payloadType === packet.header.payloadType
        if (producer.transport === transport && isIts) producer.take(packet)
      }
    })
  }

  private hearLosses(phone: Phone, transport: Transport) {
    transport.dtls.onRtcp.subscribe(packet => {
      const {type, feedback} = packet as {
        type: number
        feedback?: {count: number; mediaSsrc: number}
      }
      if (type !== LOST_PICTURE || feedback?.count !== WHOLE_PICTURE) return
      for (const consumer of phone.consumers.values()) {
        const isIt = consumer instanceof Consumer && consumer.ssrc === feedback.mediaSsrc
        if (isIt) consumer.askForWhole()
      }
    })
  }

  private consume(phone: Phone, producerId: string) {
    const transport = transportOf(phone, 'recv')
    const tape = this.tapesIn(phone.roomId).find(({id}) => id === producerId)
    if (tape) return consumeTape(phone, tape, transport)
    const producer = this.producersIn(phone.roomId).find(({id}) => id === producerId)
    if (!producer) throw new Error('No such producer')
    const consumer = new Consumer(producer, transport)
    producer.consumers.add(consumer)
    phone.consumers.set(consumer.id, consumer)
    const {id, rtpParameters} = consumer
    return {consumerId: id, producerId, kind: producer.kind, rtpParameters}
  }

  /** Where somebody is heard: a host also in the room that is joined to theirs. */
  private roomsOf = ({roomId, did}: Phone) => [
    roomId,
    ...(this.doorman.isHost(roomId, did) ? this.doorman.joinedTo(roomId) : []),
  ]

  /** Nobody in a room gets this sound or picture any more. */
  unhear(roomId: string, producerId: string) {
    for (const phone of this.phones) {
      if (phone.roomId !== roomId) continue
      for (const [id, consumer] of phone.consumers) {
        if (consumer.producerId !== producerId) continue
        this.endConsumer(consumer)
        phone.consumers.delete(id)
      }
    }
  }

  private endConsumer(consumer: Consumer | TapedConsumer) {
    if (consumer instanceof Consumer) consumer.producer.consumers.delete(consumer)
    else consumer.close()
  }

  private endProducer(phone: Phone, producerId: string) {
    if (!phone.producers.delete(producerId)) return
    for (const room of this.roomsOf(phone)) {
      this.tell(room, {type: 'producer-closed', producerId, peerId: phone.did})
    }
  }
}

function transportOf(phone: Phone, direction: unknown) {
  const transport = phone.transports[direction === 'send' ? 'send' : 'recv']
  if (!transport) throw new Error('No such transport')
  return transport
}

function consumeTape(phone: Phone, {id, kind, peerId, play}: Tape, transport: Transport) {
  const ssrc = newSsrc()
  const consumerId = randomUUID()
  let stop = () => {}
  phone.consumers.set(consumerId, {
    producerId: id,
    resume() {
      stop()
      stop = play(transport, ssrc)
    },
    close: () => stop(),
  })
  const rtpParameters = rtpOf(kind, ssrc, peerId, transport.newMid())
  return {consumerId, producerId: id, kind, rtpParameters}
}
