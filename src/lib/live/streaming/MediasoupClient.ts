import type {types as media} from 'mediasoup-client'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {addressOf, createMediaDevice, forgetStream, joinTracks} from '@/platform/webrtc'
import type {Direction, SignalingClient} from './SignalingClient'

type MediaState =
  'idle' | 'loading-device' | 'ready' | 'producing' | 'consuming' | 'error' | 'closed'

/** What a room sees and hears of one person. */
export interface RemotePeerStream {
  /** The person's DID, or "unknown". */
  peerId: string
  /** For a `StreamView`. */
  streamURL?: string
  hasVideo: boolean
  hasAudio: boolean
}

interface Peer {
  consumers: media.Consumer[]
  stream?: MediaStream
}

/** The server hands each viewer the layer that their line can carry. The smallest comes first. */
const LAYERS = [
  {maxBitrate: 100_000, scaleResolutionDownBy: 4},
  {maxBitrate: 300_000, scaleResolutionDownBy: 2},
  {maxBitrate: 900_000, scaleResolutionDownBy: 1},
]

const quietly = (close: () => void) => {
  try {
    close()
  } catch {}
}

/** The sound and the pictures of one live room. It is made once its line is in the room. */
export class MediasoupClient {
  state: MediaState = 'idle'
  /** Nobody looks or listens: nothing comes in. */
  isResting = false

  private readonly signaling: SignalingClient
  private readonly roomId: string
  private device: media.Device | null = null
  private readonly transports: Partial<Record<Direction, Promise<media.Transport>>> = {}
  private readonly producers = new Map<string, media.Producer>()
  private readonly consumers = new Map<string, media.Consumer>()
  private readonly consumersByPeer = new Map<string, Peer>()
  /** Producers whose sound or picture is being taken just now: none is taken twice. */
  private taking = new Set<string>()
  /** Producers that ended: one may do so while it is being taken. */
  private readonly gone = new Set<string>()
  /** What is sent, also while there is no way to send it. */
  private readonly sent = new Set<media.MediaKind>()
  private isQuiet = false
  private onRemoteStreamsChanged: (() => void) | null = null
  private onTransportLost: (() => void) | null = null

  constructor({signalingClient, roomId}: {signalingClient: SignalingClient; roomId: string}) {
    this.signaling = signalingClient
    this.roomId = roomId
  }

  async loadDevice() {
    this.state = 'loading-device'
    try {
      const [capabilities, device] = await Promise.all([
        this.signaling.getRouterCapabilities(this.roomId),
        createMediaDevice(),
      ])
      await device.load({routerRtpCapabilities: capabilities})
      if (this.isClosed()) throw new Error('Closed')
      this.device = device
      this.state = 'ready'
      logger.info('MediasoupClient: device loaded')
    } catch (error) {
      logger.error('MediasoupClient: failed to load device', {safeMessage: messageOf(error)})
      if (!this.isClosed()) this.state = 'error'
      throw error
    }
  }

  createSendTransport = () => this.transport('send')
  createRecvTransport = () => this.transport('recv')

  async produce(track: MediaStreamTrack) {
    this.sent.add(track.kind as media.MediaKind)
    const transport = await this.transport('send')
    const producer = await transport.produce({
      track,
      encodings: track.kind === 'video' ? LAYERS : undefined,
      // Whoever opened the camera or the microphone closes it.
      stopTracks: false,
    })
    if (this.isClosed()) {
      producer.close()
      throw new Error('Closed')
    }
    this.producers.set(producer.id, producer)
    this.state = 'producing'
    logger.info('MediasoupClient: producing', {kind: track.kind, id: producer.id})
    return producer
  }

  /** The sound first: a voice without a picture is better than the other way round. */
  async produceStream(stream: MediaStream) {
    for (const track of [...stream.getAudioTracks(), ...stream.getVideoTracks()]) {
      await this.produce(track)
    }
  }

  /** Stops sending one kind of track, or everything. */
  stopProducing(only?: media.MediaKind) {
    for (const [id, producer] of this.producers) {
      if (only && producer.kind !== only) continue
      quietly(() => producer.close())
      this.signaling.stopProducing(id).catch(() => {})
      this.producers.delete(id)
    }
    if (only) this.sent.delete(only)
    else this.sent.clear()
  }

  async replaceVideoTrack(track: MediaStreamTrack) {
    const running = [...this.producers.values()].find(
      ({kind, closed}) => kind === 'video' && !closed,
    )
    if (!running) {
      logger.info('MediasoupClient: no existing video producer, produced new')
      await this.produce(track)
      return
    }
    await running.replaceTrack({track})
    logger.info('MediasoupClient: replaced video track in existing producer')
  }

  async consume(producerId: string) {
    if (!this.device) throw new Error('Device not loaded')
    const transport = await this.transport('recv')
    const {consumerId, ...told} = await this.signaling.consume(
      producerId,
      this.device.recvRtpCapabilities,
    )
    const consumer = await transport.consume({id: consumerId, ...told})
    if (this.isClosed() || this.gone.has(producerId)) {
      consumer.close()
      throw new Error('Closed')
    }
    if (this.isQuiet) consumer.pause()
    this.consumers.set(consumer.id, consumer)
    try {
      await this.signaling.resumeConsumer(consumer.id)
      if (consumer.closed || this.gone.has(producerId)) throw new Error('Closed')
    } catch (error) {
      // It can be taken again.
      this.forget(consumer)
      throw error
    }
    this.state = 'consuming'
    const {kind, id} = consumer
    logger.info('MediasoupClient: consuming', {kind, id, producerId})
    return consumer
  }

  /** Takes what is in the room and not taken yet. Answers with what this call took. */
  async consumeAll() {
    const producers = await this.signaling.getProducers(this.roomId)
    const taken: media.Consumer[] = []
    const take = async (producerId: string, peerId: string) => {
      if (this.isOwn(peerId)) return
      const release = this.reserve(producerId)
      if (!release) return
      try {
        const consumer = await this.consume(producerId)
        taken.push(consumer)
        this.peerOf(peerId).consumers.push(consumer)
        this.rebuild(peerId)
      } catch (error) {
        logger.warn('MediasoupClient: failed to consume producer', {
          producerId,
          safeMessage: messageOf(error),
        })
      } finally {
        release()
      }
    }
    // A picture doesn't wait for the sound beside it.
    await Promise.all(producers.map(({producerId, peerId = 'unknown'}) => take(producerId, peerId)))
    this.onRemoteStreamsChanged?.()
    return taken
  }

  /** Somebody's new picture takes the place of their old one; their sound goes on. */
  async consumeNewProducer(producerId: string, peerId: string) {
    if (this.isOwn(peerId)) return
    const release = this.reserve(producerId)
    if (!release) return
    try {
      const consumer = await this.consume(producerId)
      const peer = this.peerOf(peerId)
      for (const older of peer.consumers.filter(({kind}) => kind === consumer.kind)) {
        this.forget(older)
      }
      peer.consumers = peer.consumers.filter(({kind}) => kind !== consumer.kind)
      peer.consumers.push(consumer)
      this.rebuild(peerId)
      this.onRemoteStreamsChanged?.()
    } catch (error) {
      logger.warn('MediasoupClient: failed to consume new producer', {
        producerId,
        peerId,
        safeMessage: messageOf(error),
      })
    } finally {
      release()
    }
  }

  /** Whoever turned a camera off or left is gone at once, not a picture that stands still. */
  dropProducer(producerId: string) {
    this.gone.add(producerId)
    for (const [peerId, peer] of this.consumersByPeer) {
      const gone = peer.consumers.find(consumer => consumer.producerId === producerId)
      if (!gone) continue
      this.forget(gone)
      peer.consumers = peer.consumers.filter(consumer => consumer !== gone)
      this.rebuild(peerId)
      this.onRemoteStreamsChanged?.()
    }
  }

  /** On this phone alone, while something else is heard. */
  setQuiet(isQuiet: boolean) {
    this.isQuiet = isQuiet
    for (const consumer of this.consumers.values()) {
      if (isQuiet) consumer.pause()
      else consumer.resume()
    }
  }

  /** With its end everything is taken anew, as after a transport that was lost. */
  rest(isResting: boolean) {
    this.isResting = isResting
    if (isResting) this.dropTransport('recv')
    else this.onTransportLost?.()
  }

  async renegotiateTransports(stream?: MediaStream | null) {
    logger.info('MediasoupClient: renegotiating transports after reconnect')
    const again = [...this.sent].flatMap((kind): MediaStreamTrack[] => {
      const tracks = kind === 'audio' ? stream?.getAudioTracks() : stream?.getVideoTracks()
      return tracks?.slice(0, 1) ?? []
    })
    this.dropTransport('send')
    this.dropTransport('recv')
    for (const track of again) await this.produce(track)
    if (again.length) {
      logger.info('MediasoupClient: re-produced tracks after reconnect', {count: again.length})
    }
    const taken = await this.consumeAll()
    logger.info('MediasoupClient: re-consumed after reconnect', {count: taken.length})
  }

  getRemoteStreams(): RemotePeerStream[] {
    return [...this.consumersByPeer].map(([peerId, {consumers, stream}]) => ({
      peerId,
      streamURL: stream && addressOf(stream),
      hasVideo: consumers.some(({kind}) => kind === 'video'),
      hasAudio: consumers.some(({kind}) => kind === 'audio'),
    }))
  }

  setOnRemoteStreamsChanged(changed: (() => void) | null) {
    this.onRemoteStreamsChanged = changed
  }

  /** Told when sound and pictures stopped although the line still stands. */
  setOnTransportLost(lost: (() => void) | null) {
    this.onTransportLost = lost
  }

  close() {
    if (this.isClosed()) return
    this.state = 'closed'
    this.onRemoteStreamsChanged = null
    this.onTransportLost = null
    this.dropTransport('recv')
    this.dropTransport('send')
    this.device = null
    logger.info('MediasoupClient: closed')
  }

  private isClosed() {
    return this.state === 'closed'
  }

  private isOwn(peerId: string) {
    return peerId === this.signaling.getUserDid()
  }

  /** For the one call that takes it: what gives it free again. */
  private reserve(producerId: string): (() => void) | undefined {
    const {taking} = this
    const isTaken = [...this.consumers.values()].some(known => known.producerId === producerId)
    if (this.isResting || isTaken || taking.has(producerId) || this.gone.has(producerId)) return
    taking.add(producerId)
    return () => taking.delete(producerId)
  }

  private peerOf(peerId: string) {
    const peer = this.consumersByPeer.get(peerId) ?? {consumers: []}
    this.consumersByPeer.set(peerId, peer)
    return peer
  }

  /** A view shows one stream, so a person's tracks are joined anew whenever one comes or goes. */
  private rebuild(peerId: string) {
    const peer = this.peerOf(peerId)
    if (peer.stream) forgetStream(peer.stream)
    if (peer.consumers.length) peer.stream = joinTracks(peer.consumers.map(({track}) => track))
    else this.consumersByPeer.delete(peerId)
  }

  private forget(consumer: media.Consumer) {
    quietly(() => consumer.close())
    this.consumers.delete(consumer.id)
  }

  /** One of each direction, also for those who ask while it is being made. */
  private transport(direction: Direction): Promise<media.Transport> {
    const known = this.transports[direction]
    if (known) return known
    const made = this.openTransport(direction)
    this.transports[direction] = made
    made.catch(() => {
      if (this.transports[direction] === made) delete this.transports[direction]
    })
    return made
  }

  private async openTransport(direction: Direction) {
    const {device, signaling} = this
    if (!device) throw new Error('Device not loaded')
    const {transport: told, iceServers} = await signaling.createTransport(this.roomId, direction)
    if (this.device !== device) throw new Error('Closed')
    const transport =
      direction === 'send'
        ? device.createSendTransport({...told, iceServers})
        : device.createRecvTransport({...told, iceServers})
    transport.on('connect', ({dtlsParameters}, done, failed) => {
      signaling.connectTransport(direction, dtlsParameters).then(done, failed)
    })
    transport.on('produce', ({kind, rtpParameters}, done, failed) => {
      signaling.produce(kind, rtpParameters).then(id => done({id}), failed)
    })
    transport.on('connectionstatechange', connection => {
      logger.info(`MediasoupClient: ${direction} transport state`, {state: connection})
      if (connection !== 'failed') return
      // What was sent stays on the list, to be sent again.
      if (direction === 'recv') this.dropTransport('recv')
      else this.closeTransport('send')
      this.onTransportLost?.()
    })
    return transport
  }

  private closeTransport(direction: Direction) {
    const transport = this.transports[direction]
    delete this.transports[direction]
    transport?.then(
      open => quietly(() => open.close()),
      () => {},
    )
  }

  /** With a transport goes all that went over it. */
  private dropTransport(direction: Direction) {
    this.closeTransport(direction)
    if (direction === 'send') {
      for (const producer of this.producers.values()) quietly(() => producer.close())
      this.producers.clear()
      return
    }
    for (const consumer of this.consumers.values()) quietly(() => consumer.close())
    this.consumers.clear()
    // What was on its way over the old transport never comes.
    this.taking = new Set()
    for (const {stream} of this.consumersByPeer.values()) if (stream) forgetStream(stream)
    this.consumersByPeer.clear()
    this.onRemoteStreamsChanged?.()
  }
}
