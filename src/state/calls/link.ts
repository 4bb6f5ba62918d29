import type {MirvakWebSocketClient, SessionDescription} from '@/lib/api/mirvak/socket'
import {getIceServers} from '@/lib/calls/api/calls'
import {MOST_RESTARTS} from '@/lib/calls/limits'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {type Network, onNetworkChange, readNetwork} from '@/platform/network'
import {capture, captureCamera, createConnection, joinTracks} from '@/platform/webrtc'
import {Timers} from './timers'
import type {ActiveCall} from './types'

const GRACE_MS = 4000
const NETWORK_CHECK_MS = 3000
const RESTART_GAP_MS = 8000
/** Both sides notice a break at once: the one who was called waits for the caller to mend it. */
const CALLEE_WAITS_MS = 5000
const OFFER_AGAIN_MS = 1500
/** An offer of a picture can be lost, or come while the other side is busy with another. */
const PICTURE_AGAIN_MS = 5000
const MOST_WAITING = 64
const CAMERA = {camera: 'user', width: 640, height: 480, frameRate: 24} as const

export type Offer = SessionDescription & {isRestart?: true; isUpgrade?: true}

export const safe = (error: unknown) => ({safeMessage: messageOf(error)})

const isUp = ({iceConnectionState}: RTCPeerConnection) =>
  iceConnectionState === 'connected' || iceConnectionState === 'completed'

/** Descriptions keep their fields where a copy doesn't find them. */
const plain = ({type, sdp}: RTCSessionDescriptionInit) => ({type, sdp}) as SessionDescription

const stopTracks = (stream: MediaStream | null | undefined) => {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

interface Options {
  callSessionId: string
  remoteDid: string
  /** The caller makes the first offer, and mends what breaks. */
  isCaller: boolean
  socket: MirvakWebSocketClient
  onLocal(stream: MediaStream): void
  onRemote(stream: MediaStream): void
  onPhase(phase: 'connected' | 'reconnecting'): void
  /** It can't be mended, or was closed by the other side. */
  onOver(why: 'failed' | 'remote'): void
}

/**
 * What joins the two phones of one call. It is there from the first ring on, and keeps what the other side
 * sends until there is a connection that can take it.
 */
export class CallLink {
  private readonly timers = new Timers()
  private connection: RTCPeerConnection | undefined
  private local: MediaStream | undefined
  private localOffer: Offer | undefined
  private remoteOffer: Offer | undefined
  private waiting: RTCIceCandidateInit[] = []
  private isClosed = false
  private isApplying = false
  private restarts = 0
  private restartedAt = 0
  private networkType: string | undefined
  private stopNetwork: (() => void) | undefined

  constructor(private readonly options: Options) {}

  /** Opens microphone, camera and connection. False where the call ended meanwhile. */
  async open(callType: ActiveCall['callType']) {
    const iceServers = await getIceServers().catch((): RTCIceServer[] => [])
    logger.info('Call: ICE servers', {urls: iceServers.flatMap(({urls}) => urls).join(' ')})
    if (this.isClosed) return false
    const local = await capture(callType === 'video' ? CAMERA : {})
    if (this.isClosed) {
      stopTracks(local)
      return false
    }
    this.local = local
    const connection = createConnection({iceServers, iceCandidatePoolSize: 10})
    this.connection = connection
    for (const track of local.getTracks()) connection.addTrack(track, local)
    connection.onicecandidate = ({candidate}) => this.tellCandidate(candidate)
    connection.ontrack = ({streams: [stream]}) => {
      if (stream && !this.isClosed) this.options.onRemote(stream)
    }
    connection.oniceconnectionstatechange = () => this.follow(connection)
    this.options.onLocal(local)
    if (this.remoteOffer) await this.takeOffer(this.remoteOffer)
    return true
  }

  /** The caller's first offer waits until somebody has answered. */
  async prepareOffer() {
    const {connection} = this
    if (!connection) return
    const offer = await connection.createOffer()
    await connection.setLocalDescription(offer)
    this.localOffer = plain(offer)
    // Somebody may have answered before it was ready.
    if (this.timers.isRunning('offer')) this.sendOffers()
  }

  /** Again and again, until the other phone has made ready and replies. */
  sendOffers() {
    const send = () => {
      if (!this.localOffer) return
      logger.info('(Re-)sending SDP offer to callee')
      this.send(this.localOffer)
    }
    send()
    this.timers.repeat('offer', OFFER_AGAIN_MS, send)
  }

  async takeOffer(offer: Offer) {
    const {connection} = this
    if (!connection) {
      logger.info('Queuing pending offer (PC not ready yet)')
      this.remoteOffer = offer
      return
    }
    const {isRestart, isUpgrade} = offer
    if (connection.remoteDescription) {
      if (!isRestart && !isUpgrade) {
        logger.info('Ignoring duplicate offer — already have remote description')
        return
      }
      logger.info('Applying renegotiation offer', {isRestart, isUpgrade})
    }
    if (this.isApplying) {
      logger.info('Skipping offer — another offer is being applied')
      return
    }
    const meets = connection.signalingState === 'have-local-offer'
    if (meets && this.options.isCaller) {
      logger.info('Skipping offer — two met, and the caller’s counts')
      return
    }
    this.isApplying = true
    this.remoteOffer = undefined
    try {
      if (meets) await connection.setLocalDescription({type: 'rollback', sdp: ''})
      await connection.setRemoteDescription(plain(offer))
      await this.flush(connection)
      const answer = await connection.createAnswer()
      await connection.setLocalDescription(answer)
      const {socket, callSessionId, remoteDid} = this.options
      socket.sendCallAnswerSdp(callSessionId, remoteDid, plain(answer))
    } catch (error) {
      logger.error('Failed to handle offer', safe(error))
    } finally {
      this.isApplying = false
    }
    // What was taken back may have brought a picture that the other side's offer had no place for.
    const isLeftOut = ({mid, sender}: RTCRtpTransceiver) => !mid && !!sender.track
    if (meets && connection.getTransceivers().some(isLeftOut)) await this.offerVideo(connection)
  }

  async takeAnswer(answer: SessionDescription) {
    this.timers.stop('offer')
    this.localOffer = undefined
    const {connection} = this
    if (!connection) return
    if (connection.signalingState === 'stable') {
      logger.info('Ignoring answer SDP — signaling already stable')
      return
    }
    try {
      await connection.setRemoteDescription(plain(answer))
      await this.flush(connection)
    } catch (error) {
      logger.error('Failed to handle answer SDP', safe(error))
    }
  }

  async takeCandidate(candidate: RTCIceCandidateInit) {
    if (this.connection?.remoteDescription) await this.add(this.connection, candidate)
    else if (this.waiting.length < MOST_WAITING) this.waiting.push(candidate)
    else {
      const limit = MOST_WAITING
      logger.warn('Remote ICE candidate queue full — dropping candidate', {limit})
    }
  }

  /** A call without a picture gets one: a single offer tells the other side. Fails with the camera. */
  async addVideo() {
    const track = await captureCamera(CAMERA)
    const {connection, local} = this
    if (!connection || !local || this.isClosed) return track.stop()
    connection.addTrack(track, local)
    // Views notice a stream of its own, not a track more in the one they have.
    this.local = joinTracks([...local.getTracks(), track])
    this.options.onLocal(this.local)
    await this.offerVideo(connection)
  }

  /** The way to the backend is open again, over which a mended connection is agreed on. */
  goOn() {
    if (this.connection && this.timers.isRunning('again')) this.mend()
  }

  close() {
    this.isClosed = true
    this.timers.stopAll()
    this.stopNetwork?.()
    this.connection?.close()
    this.connection = undefined
    stopTracks(this.local)
  }

  private send(offer: Offer) {
    const {socket, callSessionId, remoteDid} = this.options
    socket.sendCallOffer(callSessionId, remoteDid, offer)
  }

  private tellCandidate(candidate: RTCIceCandidate | null) {
    if (this.isClosed) return
    if (!candidate) {
      logger.info('Call: ICE gathering complete')
      return
    }
    const line = candidate.candidate
    const transport = / udp /i.test(line) ? 'udp' : / tcp /i.test(line) ? 'tcp' : '?'
    const type = / typ (\S+)/.exec(line)?.[1] ?? 'unknown'
    logger.info('Call: local candidate', {type, transport})
    const {socket, callSessionId, remoteDid} = this.options
    socket.sendIceCandidate(callSessionId, remoteDid, candidate.toJSON())
  }

  private async add(connection: RTCPeerConnection, candidate: RTCIceCandidateInit) {
    try {
      await connection.addIceCandidate(candidate)
    } catch (error) {
      logger.warn('Failed to add ICE candidate', safe(error))
    }
  }

  private async flush(connection: RTCPeerConnection) {
    const {waiting} = this
    this.waiting = []
    for (const candidate of waiting) await this.add(connection, candidate)
  }

  private async offerVideo(connection: RTCPeerConnection) {
    try {
      const wish = {offerToReceiveAudio: true, offerToReceiveVideo: true}
      const offer = await connection.createOffer(wish)
      await connection.setLocalDescription(offer)
      this.send({...plain(offer), isRestart: true, isUpgrade: true})
      // A broken connection is offered anew anyway, and this would undo it.
      this.timers.start('picture', PICTURE_AGAIN_MS, () => {
        const isOpen = connection.signalingState === 'have-local-offer'
        if (isOpen && isUp(connection)) void this.offerVideo(connection)
      })
    } catch (error) {
      logger.warn('Video upgrade renegotiation failed', safe(error))
    }
  }

  private follow(connection: RTCPeerConnection) {
    if (this.isClosed) return
    const state = connection.iceConnectionState
    logger.info('Call: ICE connection state', {state})
    if (isUp(connection)) {
      this.restarts = 0
      for (const name of ['grace', 'callee', 'again']) this.timers.stop(name)
      this.watchNetwork()
      this.options.onPhase('connected')
    } else if (state === 'disconnected') {
      this.options.onPhase('reconnecting')
      this.timers.start('grace', GRACE_MS, () => this.mend())
    } else if (state === 'failed') this.mend()
    else if (state === 'closed') this.options.onOver('remote')
  }

  /** Of two offers at once both would fail: the callee makes one only where none comes. */
  private mend() {
    if (this.options.isCaller) void this.restart()
    else if (!this.timers.isRunning('callee')) {
      this.timers.start('callee', CALLEE_WAITS_MS, () => {
        if (this.connection && !isUp(this.connection)) void this.restart()
      })
    }
  }

  private async restart() {
    const {connection} = this
    if (!connection) return
    // A connection that stands through its restart tells nothing of it.
    if (isUp(connection)) this.restarts = 0
    // What it was to bring, this offer brings, too.
    this.timers.stop('picture')
    if (this.restarts >= MOST_RESTARTS) return this.options.onOver('failed')
    this.restarts++
    // One that comes to nothing is followed by the next.
    this.timers.start('again', RESTART_GAP_MS, () => {
      if (!isUp(connection)) this.mend()
    })
    // Offers that pile up in a tunnel would come all at once, and undo each other.
    if (!this.options.socket.isConnected()) return
    try {
      const offer = await connection.createOffer({iceRestart: true})
      await connection.setLocalDescription(offer)
      this.send({...plain(offer), isRestart: true})
    } catch (error) {
      logger.warn('Call: ICE restart failed', safe(error))
    }
  }

  private watchNetwork() {
    if (this.stopNetwork) return
    const listener = onNetworkChange(network => {
      const before = this.networkType
      this.networkType = network.type
      this.onNetwork(network, before)
    })
    this.stopNetwork = () => listener.remove()
    // Only changes are told, so what the call began with is asked for.
    const begin = ({type}: Network) => {
      this.networkType ??= type
    }
    readNetwork().then(begin, () => {})
  }

  private onNetwork({isConnected, type}: Network, before: string | undefined) {
    const {connection} = this
    if (!isConnected || !connection) return
    const state = connection.iceConnectionState
    if (state === 'disconnected' || state === 'failed') {
      logger.info('Network restored — triggering ICE restart')
      this.mend()
    } else if (before && type !== before) this.mendAhead(`interface changed ${before} → ${type}`)
    else if (!isUp(connection)) {
      this.timers.start('network', NETWORK_CHECK_MS, () => {
        const now = connection.iceConnectionState
        if (!isUp(connection) && now !== 'closed')
          this.mendAhead(`ICE still '${now}' after network change`)
      })
    }
  }

  /** Before the connection itself notices that it has broken. */
  private mendAhead(reason: string) {
    const now = Date.now()
    if (now - this.restartedAt < RESTART_GAP_MS) {
      logger.info('Skipping proactive ICE restart — too soon')
      return
    }
    this.restartedAt = now
    logger.info('Proactive ICE restart', {reason})
    this.mend()
  }
}
