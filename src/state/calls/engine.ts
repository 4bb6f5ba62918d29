import {createOnce} from '@/base/once'
import {createStore} from '@/base/store'
import {
  type ActiveCallRecord,
  answerCall,
  endCall,
  getActiveCall,
  getIceServers,
  placeCall,
  rejectCall,
} from '@/lib/api/mirvak/calls'
import type {MirvakWebSocketClient, SessionDescription} from '@/lib/api/mirvak/socket'
import {isCallFinished, markCallFinished} from '@/lib/calls/finished'
import {systemCallScreen} from '@/lib/calls/system-screen'
import {logger} from '@/logger'
import {
  forceLoudspeaker,
  shake,
  startCallAudio,
  startRingback,
  startRingtone,
  stopCallAudio,
  stopRingback,
  stopRingtone,
  stopShaking,
} from '@/platform/call-audio'
import {type Network, onNetworkChange} from '@/platform/network'
import {randomUUID} from '@/platform/random'
import {capture, captureCamera, createConnection} from '@/platform/webrtc'
import {EarlyCandidates, MOST_WAITING, WaitingCandidates} from './candidates'
import {missingCallPermission} from './permission'
import {Timers} from './timers'
import {
  type ActiveCall,
  type CallPhase,
  type CallRequest,
  type CallState,
  type EndReason,
  IDLE,
  type IncomingCall,
} from './types'

export const ENDED_LINGER_MS = 3200
export const ENDED_BRIEF_MS = 1600

const NO_ANSWER_MS = 45_000
const HANDSHAKE_MS = 20_000
const GRACE_MS = 4000
const NETWORK_CHECK_MS = 3000
const RESTART_GAP_MS = 8000
const MOST_RESTARTS = 5
/** Both sides notice a break at once: the one who was called waits for the caller to mend it. */
const CALLEE_WAITS_MS = 5000
const OFFER_AGAIN_MS = 1500
const RING_EVERY_MS = 2400
const RING = [0, 800, 400, 800]
const BUSY = [0, 300, 200, 300]
const CALL_CAMERA = {camera: 'user', width: 640, height: 480, frameRate: 24} as const

type Offer = SessionDescription & {isRestart?: true; isUpgrade?: true}

interface OfferEvent {
  callSessionId: string
  fromDid: string
  sdp: Offer
}

const safe = (error: unknown) => ({safeMessage: error instanceof Error ? error.message : 'error'})

const isUp = (connection: RTCPeerConnection) =>
  ['connected', 'completed'].includes(connection.iceConnectionState)

const stopTracks = (stream: MediaStream | null) => {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

const same = (a: string | undefined, b: string | undefined) => a?.toLowerCase() === b?.toLowerCase()

interface Options {
  did: string
  socket: MirvakWebSocketClient
  /** A permission that is missing, or a camera that doesn't start. */
  onTrouble(what: 'microphone' | 'camera' | 'camera-start' | 'call'): void
}

/** All calls of one account: there is one at a time, and whoever calls meanwhile hears that it is busy. */
export class CallEngine {
  readonly store = createStore<CallState>(IDLE)
  private readonly timers = new Timers()
  private readonly early = new EarlyCandidates()
  private readonly waiting = new WaitingCandidates()
  private readonly announced = new Set<string>()
  private readonly stops: (() => void)[]

  private currentId: string | undefined
  private expectedPeer: string | undefined
  /** Only of a call that was placed here. */
  private calleeDid: string | undefined
  private request: CallRequest | undefined
  private connection: RTCPeerConnection | undefined
  private localOffer: Offer | undefined
  private remoteOffer: OfferEvent | undefined
  private isApplying = false
  private restarts = 0
  private restartedAt = 0
  private networkType: string | undefined
  private stopNetwork: (() => void) | undefined
  private systemCallId: string | undefined
  private handledId: string | undefined
  private queuedAnswer: {callUUID: string; at: number} | undefined

  constructor(private readonly options: Options) {
    const {socket} = options
    const current =
      <Event extends {callSessionId: string}>(name: string, handle: (event: Event) => void) =>
      (event: Event) => {
        if (this.isCurrent(name, event.callSessionId)) handle(event)
      }
    const over = (event: {callSessionId: string}) => {
      markCallFinished(event.callSessionId)
      if (this.isCurrent('call:ended', event.callSessionId)) this.finish('remote')
    }
    this.stops = [
      socket.on('call:incoming', call => this.ring(call)),
      socket.on(
        'call:answered',
        current('call:answered', () => this.onAnswered()),
      ),
      socket.on(
        'call:rejected',
        current('call:rejected', () => this.finish('declined')),
      ),
      socket.on(
        'call:busy',
        current('call:busy', () => this.onBusy()),
      ),
      socket.on('call:ended', over),
      socket.on('call:missed', over),
      socket.on('call:handled_elsewhere', event => this.onElsewhere(event)),
      socket.onReconnect(() => {
        if (this.isRinging()) void this.checkRinging()
      }),
      socket.on('call:offer', event => void this.onOffer(event)),
      socket.on('call:answer-sdp', event => void this.onAnswerSdp(event)),
      socket.on('call:ice-candidate', event => void this.onCandidate(event)),
      socket.on(
        'call:media-toggled',
        current('call:media-toggled', e => this.onToggled(e)),
      ),
    ]
    void systemCallScreen.setupCallScreen()
  }

  /** The account is left, or the app ends. */
  close() {
    for (const stop of this.stops) stop()
    if (this.store.get().activeCall) void this.hangUp()
    this.tearDown()
    this.store.set(IDLE)
  }

  initiateCall = createOnce(async (request: CallRequest) => {
    if (this.currentId || this.store.get().callState !== 'idle') return
    const {recipientDid, callType, remoteDid, remoteName, remoteAvatar} = request
    const missing = await missingCallPermission(callType === 'video')
    if (missing) return this.options.onTrouble(missing)
    this.request = request
    try {
      const id = await placeCall({recipientDid, callType, requestKey: randomUUID()})
      if (this.currentId) {
        // Somebody rang while this was being placed.
        void endCall(id).catch(() => {})
        return
      }
      this.currentId = id
      this.expectedPeer = remoteDid
      this.calleeDid = recipientDid
      this.change({
        callState: 'ringing-out',
        endedCall: null,
        activeCall: {
          ...{callSessionId: id, remoteDid, remoteName, remoteAvatar, callType, scope: 'direct'},
          ...media(callType),
          state: 'ringing-out',
        },
      })
      startRingback()
      this.timers.start('no answer', NO_ANSWER_MS, () => {
        void endCall(id).catch(() => {})
        this.finish('no-answer')
      })
      const connection = await this.connect(id, remoteDid, callType)
      if (!connection) return
      const offer = await connection.createOffer()
      await connection.setLocalDescription(offer)
      if (this.currentId === id) this.localOffer = offer as Offer
    } catch (error) {
      logger.error('Call: could not be placed', safe(error))
      if (this.currentId) void endCall(this.currentId).catch(() => {})
      this.finish('failed')
      this.options.onTrouble('call')
    }
  })

  acceptCall = createOnce(async () => {
    const {incomingCall: call} = this.store.get()
    if (!call || this.store.get().callState !== 'idle') return
    const missing = await missingCallPermission(call.callType === 'video')
    if (missing) return this.options.onTrouble(missing)
    if (this.currentId !== call.callSessionId) return
    this.handledId = call.callSessionId
    this.stopRinging()
    const {callSessionId, callerDid: remoteDid, callerName, callType, scope} = call
    this.change({
      callState: 'connecting',
      activeCall: {
        ...{callSessionId, remoteDid, callType, scope, remoteName: callerName},
        ...{remoteAvatar: call.callerAvatar, state: 'connecting', startedAt: Date.now()},
        ...media(callType),
      },
    })
    try {
      await answerCall(callSessionId)
      startCallAudio(callType)
      if (callType === 'video') forceLoudspeaker(true)
      this.expectTrack(call.scope, callSessionId)
      await this.connect(callSessionId, remoteDid, callType)
      const offer = this.remoteOffer
      if (offer && this.currentId === callSessionId) await this.onOffer(offer)
    } catch (error) {
      logger.error('Call: could not be answered', safe(error))
      if (this.currentId === callSessionId) this.finish('failed')
    }
  })

  declineCall = () => {
    const id = this.store.get().incomingCall?.callSessionId
    if (!id) return
    this.handledId = id
    markCallFinished(id)
    void rejectCall(id).catch(() => {})
    this.finish()
  }

  hangUp = () => {
    const id = this.currentId
    if (!id) return
    this.handledId = id
    markCallFinished(id)
    void endCall(id).catch(() => {})
    this.finish('remote')
  }

  toggleMute = () => {
    const {activeCall: call, localStream} = this.store.get()
    if (!call) return
    const isMuted = !call.isMuted
    for (const track of localStream?.getAudioTracks() ?? []) track.enabled = !isMuted
    this.changeCall({isMuted})
    this.tellMedia('audio', !isMuted)
  }

  toggleVideo = createOnce(async () => {
    const {activeCall: call, localStream} = this.store.get()
    if (!call || !localStream) return
    const isVideoOff = !call.isVideoOff
    const tracks = localStream.getVideoTracks()
    if (tracks.length || isVideoOff) for (const track of tracks) track.enabled = !isVideoOff
    else if (!(await this.addVideo(call, localStream))) return
    this.changeCall({isVideoOff})
    this.tellMedia('video', !isVideoOff)
  })

  /** The app is in front again: a call may have begun to ring meanwhile. */
  catchUp = createOnce(async () => {
    if (this.store.get().callState !== 'idle') return
    if (this.isRinging()) return this.checkRinging()
    const call = await readRinging()
    if (!call || same(call.callerDid, this.options.did)) return
    const isKnown = this.announced.has(call.callSessionId) || isCallFinished(call.callSessionId)
    if (isKnown || this.currentId || this.store.get().callState !== 'idle') return
    logger.info('Call: foreground catch-up found ringing call')
    this.hold(call)
  })

  /** The phone's own screen for calls, where it has one. */
  answerFromSystem = (callUUID: string) => {
    logger.info('Call: answered on the system screen', {callUUID})
    if (same(this.handledId, callUUID)) return
    this.systemCallId ??= callUUID
    if (this.store.get().incomingCall) void this.acceptCall()
    else this.queuedAnswer = {callUUID, at: Date.now()}
  }

  endFromSystem = (callUUID: string) => {
    logger.info('Call: ended on the system screen', {callUUID})
    if (this.systemCallId && !same(this.systemCallId, callUUID)) {
      logger.warn('Call: the system ended another call', {expected: this.systemCallId, callUUID})
    } else if (this.store.get().activeCall) this.hangUp()
    else if (this.store.get().incomingCall) this.declineCall()
    else if (!callUUID || isCallFinished(callUUID)) logger.warn('Call: there is no call to end')
    else {
      const id = callUUID.toLowerCase()
      markCallFinished(id)
      this.queuedAnswer = undefined
      rejectCall(id).catch(error => logger.warn('Call: not declined', safe(error)))
    }
  }

  muteFromSystem = (isMuted: boolean) => {
    const {localStream} = this.store.get()
    if (!localStream) return
    for (const track of localStream.getAudioTracks()) track.enabled = !isMuted
    this.changeCall({isMuted})
  }

  private change(fields: Partial<CallState>) {
    this.store.set(state => ({...state, ...fields}))
  }

  private changeCall(fields: Partial<ActiveCall>) {
    this.store.set(state => ({
      ...state,
      activeCall: state.activeCall && {...state.activeCall, ...fields},
    }))
  }

  private moveTo(callState: CallPhase) {
    this.change({callState})
    this.changeCall({state: callState})
    if (callState === 'connected' || callState === 'reconnecting') this.watchNetwork()
  }

  private isCurrent(event: string, callSessionId: string) {
    if (!this.currentId) return false
    if (this.currentId === callSessionId) return true
    const {currentId} = this
    logger.warn('Ignoring call lifecycle event for another call', {
      ...{event, callSessionId, currentId},
    })
    return false
  }

  private isRinging = () => {
    const {callState, incomingCall} = this.store.get()
    const isIt = !!incomingCall && incomingCall.callSessionId === this.currentId
    return callState === 'idle' && isIt
  }

  private ring(call: IncomingCall) {
    const {callSessionId: id} = call
    if (isCallFinished(id)) {
      logger.info('Ignoring call:incoming for a finished call', {id})
      return
    }
    const isOther = this.currentId !== undefined && this.currentId !== id
    if (this.store.get().callState !== 'idle' || isOther) {
      logger.info('Auto-rejecting second incoming call (busy)', {id})
      void rejectCall(id, 'busy').catch(() => {})
      return
    }
    this.hold(call)
  }

  /** It rings once, however often it is announced. */
  private hold(call: IncomingCall) {
    const {callSessionId: id, callerDid, callerName, callType} = call
    this.currentId = id
    this.expectedPeer = callerDid
    for (const candidate of this.early.take(id, callerDid)) this.waiting.add(id, candidate)
    this.change({incomingCall: call, endedCall: null})
    if (!this.announced.has(id)) {
      this.announced.add(id)
      const isVideo = callType === 'video'
      this.systemCallId = systemCallScreen.displayIncomingCall(id, callerName, callerName, isVideo)
      startRingtone()
      this.timers.repeat('ring', RING_EVERY_MS, () => shake(RING))
    }
    const answer = this.queuedAnswer
    this.queuedAnswer = undefined
    const isYoung = answer && Date.now() - answer.at < NO_ANSWER_MS
    if (isYoung && same(answer.callUUID, id)) void this.acceptCall()
  }

  private stopRinging() {
    this.timers.stop('ring')
    stopRingtone()
    stopShaking()
  }

  /** It may have stopped while nothing was heard of it. */
  private async checkRinging() {
    const id = this.currentId
    const call = await readRinging()
    if (call === undefined || this.currentId !== id || !this.isRinging()) return
    if (call?.callSessionId !== id) this.finish()
  }

  private onAnswered() {
    const {activeCall: call} = this.store.get()
    this.timers.stop('no answer')
    stopRingback()
    startCallAudio(call?.callType)
    if (call?.callType === 'video') forceLoudspeaker(true)
    const send = () => {
      const {localOffer, currentId, calleeDid} = this
      if (!localOffer || !currentId || !calleeDid) return
      logger.info('(Re-)sending SDP offer to callee')
      this.options.socket.sendCallOffer(currentId, calleeDid, localOffer)
    }
    send()
    this.timers.repeat('offer', OFFER_AGAIN_MS, send)
    this.expectTrack(call?.scope, this.currentId!)
    this.moveTo('connecting')
    this.changeCall({startedAt: Date.now()})
  }

  private expectTrack(scope: ActiveCall['scope'] | undefined, id: string) {
    this.timers.stop('handshake')
    if (scope === 'group') return
    this.timers.start('handshake', HANDSHAKE_MS, () => {
      logger.error('SDP handshake timeout — no remote track received', {id})
      void endCall(id).catch(() => {})
      this.finish('failed')
    })
  }

  private onBusy() {
    logger.info('Call busy — recipient is on another call')
    this.finish('busy')
    try {
      shake(BUSY)
    } catch {}
  }

  private onElsewhere({callSessionId: id, action}: {callSessionId?: string; action?: string}) {
    if (!id || id === this.handledId) return
    markCallFinished(id)
    if (id !== this.currentId || this.store.get().callState !== 'idle') return
    logger.info('Call handled on another device, stopping the ring', {action})
    this.finish()
  }

  private onToggled(event: {userDid: string; mediaType: string; enabled: boolean}) {
    const {activeCall: call} = this.store.get()
    const isDirect = (call ?? this.store.get().incomingCall)?.scope !== 'group'
    if (isDirect && this.expectedPeer && event.userDid !== this.expectedPeer) {
      logger.warn('Ignoring media toggle from unexpected peer')
      return
    }
    if (event.mediaType === 'audio') this.changeCall({remoteIsMuted: !event.enabled})
    if (event.mediaType === 'video') this.changeCall({remoteIsVideoOff: !event.enabled})
  }

  private async onOffer(event: OfferEvent) {
    const {callSessionId, fromDid, sdp} = event
    if (!this.currentId || this.currentId !== callSessionId) {
      logger.warn('Dropping call offer for a different/unknown call')
      return
    }
    if (!this.expectedPeer || fromDid !== this.expectedPeer) {
      logger.warn('Dropping call offer from unexpected peer')
      return
    }
    const {connection} = this
    if (!connection) {
      logger.info('Queuing pending offer (PC not ready yet)')
      this.remoteOffer = event
      return
    }
    const {isRestart, isUpgrade} = sdp
    if (connection.remoteDescription) {
      if (!isRestart && !isUpgrade) {
        logger.info('Ignoring duplicate offer — already have remote description')
        return
      }
      const peer = this.store.get().activeCall?.remoteDid ?? this.calleeDid ?? this.expectedPeer
      if (fromDid !== peer) {
        logger.warn('Ignoring renegotiation offer from unexpected peer')
        return
      }
      logger.info('Applying renegotiation offer', {isRestart, isUpgrade})
    }
    if (this.isApplying) {
      logger.info('Skipping offer — another offer is being applied')
      return
    }
    this.isApplying = true
    this.remoteOffer = undefined
    try {
      await connection.setRemoteDescription({type: sdp.type, sdp: sdp.sdp})
      await this.flush(connection, callSessionId)
      const answer = await connection.createAnswer()
      await connection.setLocalDescription(answer)
      this.options.socket.sendCallAnswerSdp(callSessionId, fromDid, answer as SessionDescription)
    } catch (error) {
      logger.error('Failed to handle offer', safe(error))
    } finally {
      this.isApplying = false
    }
  }

  private async onAnswerSdp({callSessionId, fromDid, sdp}: OfferEvent) {
    if (this.currentId !== callSessionId || fromDid !== this.expectedPeer) {
      logger.warn('Dropping answer SDP for a different call/peer')
      return
    }
    this.timers.stop('offer')
    this.localOffer = undefined
    const {connection} = this
    if (!connection) return
    if (connection.signalingState === 'stable') {
      logger.info('Ignoring answer SDP — signaling already stable')
      return
    }
    try {
      await connection.setRemoteDescription(sdp)
      await this.flush(connection, callSessionId)
    } catch (error) {
      logger.error('Failed to handle answer SDP', safe(error))
    }
  }

  private async onCandidate(event: {
    callSessionId?: string
    fromDid: string
    candidate?: RTCIceCandidateInit
  }) {
    const {callSessionId, fromDid, candidate} = event
    if (!callSessionId || !candidate) return
    if (!this.currentId) return this.early.add({callSessionId, fromDid, candidate})
    if (callSessionId !== this.currentId) return
    if (!this.expectedPeer || fromDid !== this.expectedPeer) {
      logger.warn('Dropping ICE candidate from unexpected peer')
      return
    }
    if (this.connection?.remoteDescription) return this.take(this.connection, candidate)
    if (this.waiting.add(callSessionId, candidate)) return
    logger.warn('Remote ICE candidate queue full — dropping candidate', {limit: MOST_WAITING})
  }

  private async take(connection: RTCPeerConnection, candidate: RTCIceCandidateInit) {
    try {
      await connection.addIceCandidate(candidate)
    } catch (error) {
      logger.warn('Failed to add ICE candidate', safe(error))
    }
  }

  private async flush(connection: RTCPeerConnection, callSessionId: string) {
    for (const candidate of this.waiting.take(callSessionId)) await this.take(connection, candidate)
  }

  /** Nothing where the call ended while the phone made ready for it. */
  private async connect(id: string, remoteDid: string, callType: ActiveCall['callType']) {
    const iceServers = await getIceServers().catch((): RTCIceServer[] => [])
    logger.info('Call: ICE servers', {urls: iceServers.flatMap(({urls}) => urls).join(' ')})
    const local = await capture(callType === 'video' ? CALL_CAMERA : {})
    if (this.currentId !== id) {
      stopTracks(local)
      return
    }
    const connection = createConnection({iceServers, iceCandidatePoolSize: 10})
    this.connection = connection
    this.change({localStream: local})
    for (const track of local.getTracks()) connection.addTrack(track, local)
    connection.onicecandidate = ({candidate}) => {
      if (!candidate) {
        logger.info('Call: ICE gathering complete')
        return
      }
      const line = candidate.candidate
      const transport = / udp /i.test(line) ? 'udp' : / tcp /i.test(line) ? 'tcp' : '?'
      const type = / typ (\S+)/.exec(line)?.[1] ?? 'unknown'
      logger.info('Call: local candidate', {type, transport})
      this.options.socket.sendIceCandidate(id, remoteDid, candidate)
    }
    connection.ontrack = ({streams: [stream]}) => {
      if (!stream || this.connection !== connection) return
      this.timers.stop('handshake')
      this.change({remoteStream: stream})
    }
    connection.oniceconnectionstatechange = () => this.onConnection(connection)
    return connection
  }

  private onConnection(connection: RTCPeerConnection) {
    if (this.connection !== connection) return
    const state = connection.iceConnectionState
    logger.info('Call: ICE connection state', {state})
    if (isUp(connection)) {
      this.restarts = 0
      this.timers.stop('grace')
      this.timers.stop('callee')
      if (this.systemCallId) systemCallScreen.reportCallConnected(this.systemCallId)
      this.moveTo('connected')
    } else if (state === 'disconnected') {
      this.moveTo('reconnecting')
      this.timers.start('grace', GRACE_MS, () => void this.restart())
    } else if (state === 'failed') void this.restart()
    else if (state === 'closed') this.finish('remote')
  }

  /** Of two offers at once both would fail, so the caller mends, and the callee only when nothing comes. */
  private async restart() {
    if (this.calleeDid) return this.restartNow()
    this.timers.start('callee', CALLEE_WAITS_MS, () => {
      if (this.connection && !isUp(this.connection)) void this.restartNow()
    })
  }

  private async restartNow() {
    const {connection, currentId} = this
    const remoteDid = this.store.get().activeCall?.remoteDid
    if (!connection || !currentId || !remoteDid) return
    if (this.restarts >= MOST_RESTARTS) {
      void endCall(currentId).catch(() => {})
      this.finish('failed')
      return
    }
    this.restarts++
    try {
      const offer = await connection.createOffer({iceRestart: true})
      await connection.setLocalDescription(offer)
      const sent = {...(offer as SessionDescription), isRestart: true as const}
      this.options.socket.sendCallOffer(currentId, remoteDid, sent)
    } catch (error) {
      logger.warn('Call: ICE restart failed', safe(error))
    }
    // One that comes to nothing is followed by the next.
    this.timers.start('grace', RESTART_GAP_MS, () => {
      if (this.connection === connection && !isUp(connection)) void this.restart()
    })
  }

  private watchNetwork() {
    if (this.stopNetwork) return
    let isFirst = true
    const listener = onNetworkChange(network => {
      const before = this.networkType
      this.networkType = network.type
      if (!isFirst) this.onNetwork(network, before)
      isFirst = false
    })
    this.stopNetwork = () => listener.remove()
  }

  private onNetwork({isConnected, type}: Network, before: string | undefined) {
    const {connection} = this
    if (!isConnected || !connection || !this.currentId || !this.store.get().activeCall) return
    const state = connection.iceConnectionState
    if (state === 'disconnected' || state === 'failed') {
      logger.info('Network restored — triggering ICE restart')
      void this.restartNow()
    } else if (type !== before) this.restartSoon(`interface changed ${before} → ${type}`)
    else if (!isUp(connection)) {
      this.timers.start('network', NETWORK_CHECK_MS, () => {
        const now = connection.iceConnectionState
        if (isUp(connection) || now === 'closed') return
        this.restartSoon(`ICE still '${now}' after network change`)
      })
    }
  }

  private restartSoon(reason: string) {
    const now = Date.now()
    if (now - this.restartedAt < RESTART_GAP_MS) {
      logger.info('Skipping proactive ICE restart — too soon')
      return
    }
    if (!this.connection || !this.currentId || !this.store.get().activeCall) return
    this.restartedAt = now
    logger.info('Proactive ICE restart', {reason})
    void this.restartNow()
  }

  /** An audio call gets a picture: one offer tells the other side. */
  private async addVideo(call: ActiveCall, localStream: MediaStream) {
    const {connection} = this
    let track: MediaStreamTrack
    try {
      track = await captureCamera(CALL_CAMERA)
    } catch (error) {
      logger.error('Failed to add video track', safe(error))
      this.options.onTrouble('camera-start')
      return false
    }
    if (!connection || this.connection !== connection) {
      track.stop()
      return false
    }
    localStream.addTrack(track)
    connection.addTrack(track, localStream)
    try {
      const offer = await connection.createOffer({
        ...{offerToReceiveAudio: true, offerToReceiveVideo: true},
      })
      await connection.setLocalDescription(offer)
      const marks = {isRestart: true, isUpgrade: true} as const
      const sent = {...(offer as SessionDescription), ...marks}
      this.options.socket.sendCallOffer(call.callSessionId, call.remoteDid, sent)
    } catch (error) {
      logger.warn('Video upgrade renegotiation failed', safe(error))
    }
    this.change({localStream})
    return true
  }

  private tellMedia(what: 'audio' | 'video', isOn: boolean) {
    const {activeCall: call} = this.store.get()
    if (!call) return
    this.options.socket.sendCallMediaToggle(call.callSessionId, call.remoteDid, what, isOn)
  }

  /** With no reason a call that only rang stops, and leaves nothing. */
  private finish(reason?: EndReason) {
    const {activeCall: call, callState} = this.store.get()
    const {request} = this
    const wasRinging = callState === 'idle'
    this.tearDown()
    if (!reason || wasRinging) {
      this.store.set(IDLE)
      return
    }
    const durationSec = call?.startedAt ? Math.floor((Date.now() - call.startedAt) / 1000) : 0
    this.store.set({
      ...{...IDLE, callState: 'ended', activeCall: call && {...call, state: 'ended'}},
      endedCall: {reason, durationSec, request},
    })
    const mayCallAgain = request && ['no-answer', 'busy', 'failed'].includes(reason)
    this.timers.start('ended', mayCallAgain ? ENDED_LINGER_MS : ENDED_BRIEF_MS, this.dismissEnded)
  }

  /** The ended call leaves the screen. */
  dismissEnded = () => {
    this.timers.stop('ended')
    if (this.store.get().callState === 'ended') this.store.set(IDLE)
  }

  private tearDown() {
    this.timers.stopAll()
    this.stopRinging()
    stopRingback()
    forceLoudspeaker(false)
    stopCallAudio()
    this.stopNetwork?.()
    this.stopNetwork = undefined
    const {connection} = this
    this.connection = undefined
    connection?.close()
    stopTracks(this.store.get().localStream)
    if (this.systemCallId) systemCallScreen.reportEndCall(this.systemCallId)
    if (this.currentId) this.waiting.take(this.currentId)
    this.currentId = undefined
    this.expectedPeer = undefined
    this.calleeDid = undefined
    this.request = undefined
    this.localOffer = undefined
    this.remoteOffer = undefined
    this.systemCallId = undefined
    this.isApplying = false
    this.restarts = 0
  }
}

const media = (callType: ActiveCall['callType']) => ({
  ...{isMuted: false, isVideoOff: callType === 'audio'},
  ...{remoteIsMuted: false, remoteIsVideoOff: callType === 'audio'},
})

/** The call that rings for this account; null for none, nothing where nobody answers. */
async function readRinging(): Promise<IncomingCall | null | undefined> {
  try {
    const {data} = await getActiveCall()
    return data?.activeCall?.status === 'ringing' ? incomingFrom(data.activeCall) : null
  } catch {
    return undefined
  }
}

export const incomingFrom = (call: ActiveCallRecord): IncomingCall => ({
  callSessionId: call.id,
  conversationId: call.conversation_id ?? '',
  callerDid: call.caller_did,
  callerName: call.callerName || call.callerHandle || 'Incoming call',
  callerAvatar: call.callerAvatar,
  callType: call.call_type === 'video' ? 'video' : 'audio',
  scope: call.scope === 'group' ? 'group' : 'direct',
  groupName: call.group_name,
})
