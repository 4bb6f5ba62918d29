/*
 * Drives voice and video calls for one account, turning user actions, socket events and the
 * phone's own call screen into a single store that the UI can read. A placed call passes through
 * initiateCall and an incoming one through ring or catchUp and then hold; both meet in begin,
 * which fixes the current id, the expected peer and the link that carries the media. Socket events
 * are matched against that id, and those that arrive before it is known are kept back and
 * replayed. Code that resumes after a wait first checks that its call is still the current one.
 * Endings go through finish or close, and both rely on tearDown to let go of timers, sounds and
 * link.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createStore} from '@/base/store'
import {type MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import type {MirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {
  type ActiveCallRecord,
  answerCall,
  endCall,
  getActiveCall,
  placeCall,
  rejectCall,
} from '@/lib/calls/api/calls'
import {isCallFinished, markCallFinished} from '@/lib/calls/finished'
import {HANDSHAKE_MS, NO_ANSWER_MS, RINGS_MS} from '@/lib/calls/limits'
import {systemCallScreen} from '@/lib/calls/system-screen'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {logger} from '@/logger'
import {
  shake,
  startRingback,
  startRingtone,
  stopRingback,
  stopRingtone,
  stopShaking,
} from '@/platform/call-audio'
import {removeCallNotification} from '@/platform/call-notification'
import {randomUUID} from '@/platform/random'
import {takeMicrophone} from '@/state/microphone'
import {checkVoiceRoute, holdVoiceAudio} from '@/state/voice-audio/holds'
import type {VoicePlace} from '@/state/voice-audio/speaker-route'
import {EarlyCandidates} from './candidates'
import {CallLink, type Offer, safe} from './link'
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

/**
 * The longer time applies when finish keeps the request so that one may call again: a placed call
 * that ends as 'busy' stays 3200 ms, one ended as 'remote' 1600 ms.
 */
const ENDED_LINGER_MS = 3200
const ENDED_BRIEF_MS = 1600

const RING_EVERY_MS = 2400
const RING = [0, 800, 400, 800]
const BUSY = [0, 300, 200, 300]

/** After these one may want to try again. */
const MAY_CALL_AGAIN: EndReason[] = ['no-answer', 'busy', 'failed']

interface CallEvent {
  callSessionId: string
}

interface PeerEvent extends CallEvent {
  fromDid: string
}

/**
 * True where the backend did answer and said no: 409 counts, while 500 or an error of another
 * class does not. acceptCall uses it to decide whether the backend still has to be told that the
 * call is over.
 */
const isRefused = (error: unknown) =>
  error instanceof MirvakApiError && error.status >= 400 && error.status < 500

/**
 * Call ids may come back from the system screen in another letter case. Two missing values count
 * as equal, so callers test for an id first where that matters.
 */
const same = (a = '', b = '') => a.toLowerCase() === b.toLowerCase()

/** For what the backend is told in passing: the phone goes on without its answer. */
const quietly = (told: Promise<unknown>) => void told.catch(() => {})

export type CallTrouble = 'microphone' | 'camera' | 'camera-start'

interface Options {
  did: string
  socket: MirvakWebSocketClient
  /** A permission that is missing, or a camera that doesn't start. */
  onTrouble(what: CallTrouble): void
}

/** All calls of one account: there is one at a time, and whoever calls meanwhile hears that it is busy. */
export class CallEngine {
  readonly store = createStore<CallState>(IDLE)
  private readonly timers = new Timers()
  /**
   * Holds ICE candidates that arrive while no call is current; begin hands the matching ones to
   * the new link.
   */
  private readonly early = new EarlyCandidates()
  /**
   * Ids that have already rung here. tearDown leaves them in place, so a repeated announcement or
   * a catch-up doesn't start the ringtone again.
   */
  private readonly announced = new Set<string>()
  private readonly stops: (() => void)[]
  /** Also ends a call whose account has just been left. */
  private readonly voice: MirvakApiClient

  /** Of the call that rings here, too. */
  private currentId: string | undefined
  /**
   * The only sender whose offers, answers and candidates are accepted for the current call.
   */
  private expectedPeer: string | undefined
  /**
   * Also serves as the mark of one particular call: async code remembers the link it began with
   * and stops if this field holds something else by then.
   */
  private link: CallLink | undefined
  private request: CallRequest | undefined
  /** What is heard of a call before the backend's answer tells its id. */
  private beforeId: (() => void)[] | undefined
  private systemCallId: string | undefined
  /**
   * The call that this device itself answered, declined or ended. It outlives tearDown, so that a
   * late 'call:handled_elsewhere' about our own action is ignored.
   */
  private handledId: string | undefined
  /**
   * An answer given on the system screen before the call was announced here; hold uses it up.
   */
  private queuedAnswer: {callUUID: string; at: number} | undefined
  /**
   * Set while a permission is asked for and while a camera is being added, so the two can't
   * overlap.
   */
  private isAsking = false
  private releaseAudio: (() => void) | undefined
  /** Where it is heard: as is usual for its kind, until somebody chooses. */
  private place: VoicePlace = 'ear'
  /** Lets the tables talk again. */
  private handBack: (() => void) | undefined
  private isClosed = false

  constructor(private readonly options: Options) {
    const {did, socket} = options
    const voice = speakerFor(did)
    this.voice = voice.client
    // Lets an event through only if it is about the current call. While a call is being placed
    // there is no id to compare with, so the event is queued and the ids are compared on replay;
    // at other times a mismatch is dropped.
    const onCurrent = <Event extends CallEvent>(name: string, handle: (event: Event) => void) =>
      socket.on(name, (event: Event) => {
        if (this.isCurrent(name, event.callSessionId)) handle(event)
        else this.beforeId?.push(() => event.callSessionId === this.currentId && handle(event))
      })
    // Listens twice on purpose: the first handler marks any ended id as finished, current or not,
    // so that a late 'call:incoming' for it is ignored by ring; the second ends the current call.
    const onOver = (name: string) => {
      const stop = socket.on(name, ({callSessionId}) => markCallFinished(callSessionId ?? ''))
      const stopCurrent = onCurrent(name, () => this.finish('remote'))
      return () => {
        stop()
        stopCurrent()
      }
    }
    this.stops = [
      voice.stop,
      socket.on('call:incoming', call => this.ring(call)),
      onCurrent('call:answered', () => this.onAnswered()),
      onCurrent('call:rejected', () => this.finish('declined')),
      onCurrent('call:busy', () => this.onBusy()),
      onOver('call:ended'),
      onOver('call:missed'),
      socket.on('call:handled_elsewhere', event => this.onElsewhere(event)),
      socket.onReconnect(() => {
        this.link?.goOn()
        if (this.isRinging()) void this.checkRinging()
      }),
      socket.on('call:offer', event => this.onOffer(event)),
      socket.on('call:answer-sdp', event => this.onAnswerSdp(event)),
      socket.on('call:ice-candidate', event => this.onCandidate(event)),
      onCurrent('call:media-toggled', (event: ToggleEvent) => this.onToggled(event)),
    ]
    void systemCallScreen.setupCallScreen()
  }

  /** The account is left, or the app ends. */
  close() {
    // Listeners go first, so no event can start or change a call during the shutdown. hangUp tells
    // the backend but leaves an 'ended' state with a timer; the tearDown after it stops that
    // timer, and also covers a call that only rings.
    for (const stop of this.stops) stop()
    if (this.store.get().activeCall) this.hangUp()
    this.tearDown()
    this.isClosed = true
    this.store.set(IDLE)
  }

  async initiateCall(request: CallRequest) {
    const {recipientDid, callType, remoteDid, remoteName, remoteAvatar} = request
    // mayCall is asked again after the permission question, because a call may have begun to ring
    // while it was open.
    if (!this.mayCall() || !(await this.isAllowed(callType)) || !this.mayCall()) return
    this.timers.stop('ended')
    this.place = usualPlace(callType)
    // This array is both the queue for early events and the mark of this attempt. tearDown clears
    // beforeId, so a hang-up during the request shows as a mismatch afterwards.
    const told: (() => void)[] = []
    this.beforeId = told
    this.request = request
    this.change({
      callState: 'ringing-out',
      endedCall: null,
      activeCall: {
        callSessionId: '',
        remoteDid,
        remoteName,
        remoteAvatar,
        callType,
        scope: 'direct',
        ...mediaOf(callType),
        state: 'ringing-out',
      },
    })
    this.startAudio(callType)
    startRingback()
    let link: CallLink | undefined
    try {
      const ask = {recipientDid, callType, requestKey: randomUUID()}
      const id = await placeCall(ask, this.voice)
      // It was given up while the request was under way. Only now is there an id to end it by;
      // without this the other side would go on ringing.
      if (this.beforeId !== told) return quietly(endCall(id, this.voice))
      // begin has to come before the replay below, as the queued handlers compare their id with
      // currentId.
      link = this.begin(id, remoteDid, true)
      this.beforeId = undefined
      this.changeCall({callSessionId: id})
      // Started before the replay, so that a queued 'call:answered' can stop it. The other way
      // round, the timer would later end a call that had been answered.
      this.timers.start('no answer', NO_ANSWER_MS, () => this.giveUp('no-answer'))
      // A queued rejection may end the call right here, which is why the link is compared before
      // it is opened.
      for (const tell of told) tell()
      if (this.link === link && (await link.open(callType))) await link.prepareOffer()
    } catch (error) {
      logger.error('Call: could not be placed', safe(error))
      // Before begin has run the attempt is known by its queue, afterwards by its link. An error
      // of an attempt already given up must not end a newer call.
      if (link ? this.link === link : this.beforeId === told) this.giveUp('failed')
    }
  }

  async acceptCall() {
    const call = this.store.get().incomingCall
    if (!call || !(await this.isAllowed(call.callType))) return
    // Read only after the permission question: meanwhile the ring may have ended or another call
    // taken its place, and the check below catches both.
    const {link} = this
    const {callSessionId: id, callerDid, callerName, callerAvatar, callType, scope} = call
    if (!link || !this.isRinging() || this.currentId !== id) return
    // Set before the backend is told, so that its word of a call handled elsewhere doesn't count
    // against this phone.
    this.handledId = id
    this.place = usualPlace(callType)
    // Must run while incomingCall is still in the store, since stopRinging takes from it the id of
    // the notification to remove.
    this.stopRinging()
    this.change({
      callState: 'connecting',
      incomingCall: null,
      activeCall: {
        callSessionId: id,
        remoteDid: callerDid,
        remoteName: callerName,
        callType,
        scope,
        remoteAvatar: callerAvatar,
        state: 'connecting',
        startedAt: Date.now(),
        ...mediaOf(callType),
      },
    })
    this.quietTables()
    try {
      await answerCall(id)
      // The call may have ended while the backend was answering; the microphone and the link are
      // then left alone.
      if (this.link !== link) return
      this.startAudio(callType)
      this.expectTrack(scope)
      await link.open(callType)
    } catch (error) {
      logger.error('Call: could not be answered', safe(error))
      if (this.link !== link) return
      // Another phone of this account may talk by now: its call isn't ended from here.
      if (isRefused(error)) this.finish('remote')
      else this.giveUp('failed')
    }
  }

  declineCall = () => {
    const id = this.store.get().incomingCall?.callSessionId
    if (!id) return
    this.handledId = id
    // Marked as finished so that a repeated announcement doesn't make it ring again.
    markCallFinished(id)
    quietly(rejectCall(id))
    this.finish()
  }

  /**
   * Does nothing once the call has ended, so a second tap is harmless. If the id isn't known yet,
   * giveUp only clears up here and initiateCall ends the call when the id arrives.
   */
  hangUp = () => {
    const {activeCall, callState} = this.store.get()
    if (activeCall && callState !== 'ended') this.giveUp('remote')
  }

  toggleMute = () => {
    const {activeCall: call} = this.store.get()
    if (!call) return
    this.setMuted(!call.isMuted)
    // The peer is told whether audio is on, which equals the old isMuted: going from unmuted to
    // muted sends false.
    this.tellMedia('audio', call.isMuted)
  }

  toggleSpeaker = () => {
    const {activeCall: call} = this.store.get()
    if (!call) return
    const isLoud = !call.isLoud
    this.changeCall({isLoud})
    // The audio hold reads this field through a callback, so it is set before the route is checked
    // again.
    this.place = isLoud ? 'loudest' : 'ear'
    checkVoiceRoute()
  }

  toggleVideo = async () => {
    const {activeCall: call, localStream} = this.store.get()
    const {link} = this
    if (!call || !localStream || !link || this.isAsking) return
    const isVideoOff = !call.isVideoOff
    const tracks = localStream.getVideoTracks()
    // Existing tracks are only switched. With none, as in a call begun as audio, the first toggle
    // turns isVideoOff from true to false and a camera track has to be added.
    if (tracks.length || isVideoOff) for (const track of tracks) track.enabled = !isVideoOff
    else {
      this.isAsking = true
      try {
        await link.addVideo()
      } catch (error) {
        logger.error('Failed to add video track', safe(error))
        this.options.onTrouble('camera-start')
        return
      } finally {
        this.isAsking = false
      }
      // The call may have ended while the camera started; its choice of speaker and its flags must
      // not reach the next one.
      if (this.link !== link) return
      this.place = usualPlace('video')
      checkVoiceRoute()
    }
    this.changeCall({isVideoOff})
    this.tellMedia('video', !isVideoOff)
  }

  /** The app is in front again: a call may have begun to ring meanwhile, or have stopped. */
  async catchUp() {
    if (this.store.get().callState !== 'idle' || this.isAsking) return
    if (this.isRinging()) return this.checkRinging()
    const call = await readRinging()
    // A ringing call whose caller is this very account was placed from it, so it must not ring
    // here.
    if (!call || same(call.callerDid, this.options.did)) return
    // Asked anew because the state may have changed while the backend was answering.
    if (!this.mayCall() || this.store.get().callState !== 'idle') return
    if (this.announced.has(call.callSessionId) || isCallFinished(call.callSessionId)) return
    logger.info('Call: foreground catch-up found ringing call')
    this.hold(call)
  }

  /** The ended call leaves the screen. */
  dismissEnded = () => {
    this.timers.stop('ended')
    // Only an ended call is cleared, so calling this at any other time can't wipe a running one.
    if (this.store.get().callState === 'ended') this.store.set(IDLE)
  }

  /** The phone's own screen for calls, where it has one, can be ahead of the app. */
  answerFromSystem(callUUID = '') {
    logger.info('Call: answered on the system screen', {callUUID})
    if (callUUID && same(this.handledId, callUUID)) return
    // An id that is already known is kept; an empty one is stored as undefined, so that later
    // checks take it as unknown.
    this.systemCallId ??= callUUID || undefined
    if (this.store.get().incomingCall) void this.acceptCall()
    else {
      logger.info('Call: answered before it was known here')
      // The time is kept so that hold can drop an answer that is too old to belong to the call it
      // gets.
      this.queuedAnswer = {callUUID, at: Date.now()}
    }
  }

  endFromSystem(callUUID = '') {
    logger.info('Call: ended on the system screen', {callUUID})
    const {activeCall, incomingCall} = this.store.get()
    if (this.systemCallId && callUUID && !same(this.systemCallId, callUUID)) {
      logger.warn('Call: the system ended another call', {expected: this.systemCallId, callUUID})
    } else if (activeCall) this.hangUp()
    else if (incomingCall) this.declineCall()
    else if (!callUUID || isCallFinished(callUUID)) logger.warn('Call: there is no call to end')
    else {
      // Nothing is known of this call here, so the system's id serves as the call id, in lower
      // case. Marking it as finished keeps a later announcement from ringing.
      const id = callUUID.toLowerCase()
      markCallFinished(id)
      this.queuedAnswer = undefined
      this.systemCallId = undefined
      rejectCall(id).catch(error => logger.warn('Call: not declined', safe(error)))
    }
  }

  /**
   * Before there is a local stream only the flag is stored; onLocal in begin applies it once the
   * stream arrives, so muting during the ring isn't lost.
   */
  setMuted(isMuted: boolean) {
    const {localStream} = this.store.get()
    for (const track of localStream?.getAudioTracks() ?? []) track.enabled = !isMuted
    this.changeCall({isMuted})
  }

  private change(fields: Partial<CallState>) {
    this.store.set(state => ({...state, ...fields}))
  }

  /**
   * Without an active call nothing changes, so events that come while a call only rings pass
   * without effect.
   */
  private changeCall(fields: Partial<ActiveCall>) {
    const {activeCall} = this.store.get()
    if (activeCall) this.change({activeCall: {...activeCall, ...fields}})
  }

  /**
   * The phase stands in two places, on the state and on the active call; changing it here keeps
   * them equal.
   */
  private moveTo(callState: CallPhase) {
    this.change({callState})
    this.changeCall({state: callState})
  }

  /** A call that has ended may still stand on the screen. */
  private mayCall() {
    const {callState} = this.store.get()
    // currentId is needed besides callState, because an incoming call rings while callState is
    // still 'idle'.
    return !this.isClosed && !this.currentId && (callState === 'idle' || callState === 'ended')
  }

  /**
   * An incoming ring is not a phase of its own: callState stays 'idle' and incomingCall carries
   * the current id.
   */
  private isRinging() {
    const {callState, incomingCall} = this.store.get()
    return callState === 'idle' && !!incomingCall && incomingCall.callSessionId === this.currentId
  }

  private isCurrent(event: string, callSessionId: string) {
    const {currentId} = this
    if (!currentId) return false
    if (currentId === callSessionId) return true
    const ids = {event, callSessionId, currentId}
    logger.warn('Ignoring call lifecycle event for another call', ids)
    return false
  }

  /** One question at a time. */
  private async isAllowed(callType: ActiveCall['callType']) {
    // A second request while one is open is refused without reporting trouble.
    if (this.isAsking) return false
    this.isAsking = true
    const missing = await missingCallPermission(callType === 'video')
    this.isAsking = false
    if (missing) this.options.onTrouble(missing)
    return !missing
  }

  /** From now on this is the call that counts. */
  private begin(id: string, remoteDid: string, isCaller: boolean) {
    this.currentId = id
    this.expectedPeer = remoteDid
    this.link = new CallLink({
      callSessionId: id,
      remoteDid,
      isCaller,
      socket: this.options.socket,
      onLocal: localStream => {
        const {isMuted} = this.store.get().activeCall ?? {}
        for (const track of localStream.getAudioTracks()) track.enabled = !isMuted
        this.change({localStream})
      },
      onRemote: remoteStream => {
        // The awaited remote media is here, so the handshake timer must no longer end the call.
        this.timers.stop('handshake')
        this.change({remoteStream})
      },
      onPhase: phase => {
        if (phase === 'connected' && this.systemCallId)
          systemCallScreen.reportCallConnected(this.systemCallId)
        this.moveTo(phase)
        // Whoever answered later has not heard of it.
        if (this.store.get().activeCall?.isMuted) this.tellMedia('audio', false)
      },
      onOver: why => this.giveUp(why),
    })
    // These came before the link existed; without them connection paths already announced by the
    // peer would be lost.
    for (const candidate of this.early.take(id, remoteDid)) void this.link.takeCandidate(candidate)
    return this.link
  }

  private ring(call: IncomingCall) {
    const {callSessionId: id} = call
    if (isCallFinished(id)) {
      logger.info('Ignoring call:incoming for a finished call', {id})
      return
    }
    // Whoever calls back at once is heard: the last call only still shows.
    if (!this.currentId) this.dismissEnded()
    // While talking in call A, a new call B is turned down as busy and a repeated A is ignored.
    // While A only rings, a repeated A goes on to hold and refreshes what is shown.
    const isOther = this.currentId !== undefined && this.currentId !== id
    if (this.store.get().callState !== 'idle' || isOther) {
      // The backend may tell once more of the call that one is in.
      if (this.currentId === id) return
      logger.info('Auto-rejecting second incoming call (busy)', {id})
      quietly(rejectCall(id, 'busy'))
      return
    }
    this.hold(call)
  }

  /** It rings once, however often it is announced. */
  private hold(told: IncomingCall) {
    const {callSessionId: id, callerDid, callType} = told
    const callerName = sanitizeDisplayName(told.callerName) || i18n._(msg`Incoming call`)
    const call = {...told, callerName}
    // Skipped when the same call is announced again, so that its link and the candidates it has
    // taken are kept.
    if (this.currentId !== id) this.begin(id, callerDid, false)
    this.change({incomingCall: call})
    this.timers.start('ring end', RINGS_MS, () => this.finish())
    if (!this.announced.has(id)) {
      this.announced.add(id)
      const isVideo = callType === 'video'
      this.systemCallId = systemCallScreen.displayIncomingCall(id, callerName, callerName, isVideo)
      startRingtone()
      this.timers.repeat('ring', RING_EVERY_MS, () => shake(RING))
    }
    // Taken out whether it fits or not, so it can't answer a later call. It counts only if younger
    // than NO_ANSWER_MS and given without an id or with this one.
    const answer = this.queuedAnswer
    this.queuedAnswer = undefined
    const isYoung = answer && Date.now() - answer.at < NO_ANSWER_MS
    if (isYoung && (!answer.callUUID || same(answer.callUUID, id))) void this.acceptCall()
  }

  private stopRinging() {
    // Reads the id from the store, so callers run this before they clear incomingCall.
    const id = this.store.get().incomingCall?.callSessionId
    if (id) quietly(removeCallNotification(id))
    this.timers.stop('ring')
    this.timers.stop('ring end')
    stopRingtone()
    stopShaking()
  }

  /** It may have stopped while nothing was heard of it. */
  private async checkRinging() {
    const id = this.currentId
    const call = await readRinging()
    // Undefined means that the backend couldn't be asked, and the ring goes on. Null or another id
    // means that this call no longer rings.
    if (call === undefined || this.currentId !== id || !this.isRinging()) return
    if (call?.callSessionId !== id) this.finish()
  }

  /** First of all: a table's voices take the phone's sound along when they end. */
  private quietTables() {
    // Taken once per call however often this is asked; tearDown gives it back.
    this.handBack ??= takeMicrophone()
  }

  private startAudio(callType: ActiveCall['callType']) {
    // May be called repeatedly: acceptCall, initiateCall and onAnswered all do, and an existing
    // hold is kept.
    this.quietTables()
    this.releaseAudio ??= holdVoiceAudio({
      media: callType,
      place: () => this.place,
      isHeldToEar: true,
      onLoud: isLoud => {
        if (this.store.get().activeCall?.isLoud !== isLoud) this.changeCall({isLoud})
      },
    })
  }

  private onAnswered() {
    const {activeCall: call, callState} = this.store.get()
    // Only the first answer counts; a repeated event would otherwise reset startedAt and with it
    // the duration.
    if (!call || callState !== 'ringing-out') return
    this.timers.stop('no answer')
    stopRingback()
    this.startAudio(call.callType)
    this.link?.sendOffers()
    this.expectTrack(call.scope)
    this.moveTo('connecting')
    this.changeCall({startedAt: Date.now()})
  }

  private expectTrack(scope: ActiveCall['scope']) {
    // Group calls aren't timed, nor is a call whose remote stream is already here. Otherwise
    // onRemote has to stop the timer before HANDSHAKE_MS pass, or the call fails.
    this.timers.stop('handshake')
    if (scope === 'group' || this.store.get().remoteStream) return
    this.timers.start('handshake', HANDSHAKE_MS, () => {
      logger.error('SDP handshake timeout — no remote track received')
      this.giveUp('failed')
    })
  }

  private onBusy() {
    logger.info('Call busy — recipient is on another call')
    // Comes before the shake, because finish stops any shaking through tearDown and would cut it
    // short.
    this.finish('busy')
    try {
      shake(BUSY)
    } catch {}
  }

  private onElsewhere({callSessionId: id, action}: {callSessionId?: string; action?: string}) {
    if (!id || id === this.handledId) return
    markCallFinished(id)
    // Only a ring is stopped; once this phone is in the call, callState isn't 'idle' and the call
    // goes on.
    if (id !== this.currentId || this.store.get().callState !== 'idle') return
    logger.info('Call handled on another device, stopping the ring', {action})
    this.finish()
  }

  private onToggled({userDid, mediaType, enabled}: ToggleEvent) {
    const {activeCall, incomingCall} = this.store.get()
    // In a direct call only the peer may change these flags; in a group anybody in it may send a
    // toggle.
    const isDirect = (activeCall ?? incomingCall)?.scope !== 'group'
    if (isDirect && this.expectedPeer && userDid !== this.expectedPeer) {
      logger.warn('Ignoring media toggle from unexpected peer')
      return
    }
    if (mediaType === 'audio') this.changeCall({remoteIsMuted: !enabled})
    if (mediaType === 'video') this.changeCall({remoteIsVideoOff: !enabled})
  }

  private onOffer({callSessionId, fromDid, sdp}: PeerEvent & {sdp: Offer}) {
    if (!this.currentId || this.currentId !== callSessionId) {
      logger.warn('Dropping call offer for a different/unknown call')
    } else if (fromDid !== this.expectedPeer) {
      logger.warn('Dropping call offer from unexpected peer')
    } else void this.link?.takeOffer(sdp)
  }

  private onAnswerSdp({callSessionId, fromDid, sdp}: PeerEvent & {sdp: Offer}) {
    if (!this.currentId || this.currentId !== callSessionId || fromDid !== this.expectedPeer) {
      logger.warn('Dropping answer SDP for a different call/peer')
    } else void this.link?.takeAnswer(sdp)
  }

  private onCandidate(event: PeerEvent & {candidate?: RTCIceCandidateInit}) {
    const {callSessionId, fromDid, candidate} = event
    if (!callSessionId || !candidate) return
    // Candidates can overtake the announcement or the id of their call, so they are kept while
    // none is current. Once there is one, those for other calls are dropped.
    if (!this.currentId) this.early.add({callSessionId, fromDid, candidate})
    else if (callSessionId !== this.currentId) return
    else if (fromDid !== this.expectedPeer) {
      logger.warn('Dropping ICE candidate from unexpected peer')
    } else void this.link?.takeCandidate(candidate)
  }

  private tellMedia(what: 'audio' | 'video', isOn: boolean) {
    const {activeCall: call} = this.store.get()
    // A call still being placed has no id to send under. If it is muted by then, begin's onPhase
    // tells the peer later.
    if (!call?.callSessionId) return
    this.options.socket.sendCallMediaToggle(call.callSessionId, call.remoteDid, what, isOn)
  }

  /** It ends from here, so the other side is to be told. */
  private giveUp(reason: EndReason) {
    const id = this.currentId
    if (id) {
      // Both marks are set before the backend is told, so that echoes of this ending neither count
      // as another device's doing nor let the call ring again.
      this.handledId = id
      markCallFinished(id)
      quietly(endCall(id, this.voice))
    }
    this.finish(reason)
  }

  /** With no reason, or where it only rang, nothing stays on the screen. */
  private finish(reason?: EndReason) {
    // The call and its request are read before tearDown, which clears the request that a second
    // try needs.
    const {activeCall: call} = this.store.get()
    const {request} = this
    this.tearDown()
    if (!reason || !call) {
      this.store.set(IDLE)
      return
    }
    // Whole seconds since the answer: 65,900 ms give 65. A call that was never answered has no
    // startedAt and gives 0.
    const durationSec = call.startedAt ? Math.floor((Date.now() - call.startedAt) / 1000) : 0
    const again = MAY_CALL_AGAIN.includes(reason) ? request : undefined
    this.store.set({
      ...IDLE,
      callState: 'ended',
      activeCall: {...call, state: 'ended'},
      endedCall: {reason, durationSec, request: again},
    })
    this.timers.start('ended', again ? ENDED_LINGER_MS : ENDED_BRIEF_MS, this.dismissEnded)
  }

  private tearDown() {
    // The ring has ended the call's sound of whoever talks in a live or at a table: they begin it anew.
    if (this.isRinging()) this.quietTables()
    // Timers and ring stop while incomingCall is still in the store; the callers replace the state
    // only afterwards. Running all this twice does no harm to the fields, as what has been
    // released is cleared below.
    this.timers.stopAll()
    this.stopRinging()
    stopRingback()
    // The phone's sound may serve something else while a call only rings.
    this.releaseAudio?.()
    this.releaseAudio = undefined
    this.link?.close()
    this.handBack?.()
    this.handBack = undefined
    if (this.systemCallId) systemCallScreen.reportEndCall(this.systemCallId)
    // Clearing these makes waiting code see that its call is over. handledId, announced and
    // queuedAnswer are left as they are, since they have to outlast one call.
    this.currentId = undefined
    this.expectedPeer = undefined
    this.link = undefined
    this.request = undefined
    this.beforeId = undefined
    this.systemCallId = undefined
  }
}

interface ToggleEvent extends CallEvent {
  userDid: string
  mediaType: string
  enabled: boolean
}

const usualPlace = (callType: ActiveCall['callType']): VoicePlace =>
  callType === 'video' ? 'loudspeaker' : 'ear'

/**
 * Starting flags for both sides: an audio call begins with video off and not loud, a video call
 * with video on and loud, and neither is muted.
 */
const mediaOf = (callType: ActiveCall['callType']) => ({
  isMuted: false,
  isVideoOff: callType === 'audio',
  isLoud: callType === 'video',
  remoteIsMuted: false,
  remoteIsVideoOff: callType === 'audio',
})

/** The call that rings for this account; null for none, nothing where nobody answers. */
async function readRinging(): Promise<IncomingCall | null | undefined> {
  try {
    const {success, data} = await getActiveCall()
    // An unsuccessful reply is kept apart from "no call", or checkRinging would stop a ring merely
    // because the backend failed.
    if (!success) return undefined
    return data?.activeCall?.status === 'ringing' ? incomingFrom(data.activeCall) : null
  } catch {
    return undefined
  }
}

/**
 * Values other than 'video' and 'group' fall back to an audio call and a direct one. A caller with
 * neither name nor handle gets an empty name, which hold replaces with a general title.
 */
const incomingFrom = (call: ActiveCallRecord): IncomingCall => ({
  callSessionId: call.id,
  conversationId: call.conversation_id ?? '',
  callerDid: call.caller_did,
  callerName: call.callerName || call.callerHandle || '',
  callerAvatar: call.callerAvatar,
  callType: call.call_type === 'video' ? 'video' : 'audio',
  scope: call.scope === 'group' ? 'group' : 'direct',
  groupName: call.group_name,
})
