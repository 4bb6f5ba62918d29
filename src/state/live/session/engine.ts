import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {type MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {backendDate, backendNow} from '@/lib/api/mirvak/clock'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {timeout} from '@/lib/async/wait'
import {backendWords} from '@/lib/errors/texts'
import {
  deleteStream,
  getActiveStream,
  getStream,
  joinStream,
  type LiveGame,
  type LiveStreamRecord,
  leaveStream,
  liveGameOf,
  type NewStream,
  sendHeartbeat,
  startStream,
  stopStream,
  updateStream,
} from '@/lib/live/api/streaming/streams'
import {LIVE_MINUTES} from '@/lib/live/limits'
import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import type {SignalingClient} from '@/lib/live/streaming/SignalingClient'
import {logger} from '@/logger'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {captureCamera, otherCamera} from '@/platform/webrtc'
import {
  AUDIO_OWNER_LIVE,
  AUDIO_OWNER_TALK,
  getAudioFocusOwner,
  registerAudioOwner,
  requestAudioFocus,
  subscribeAudioFocus,
} from '@/state/audio-focus'
import {isMicrophoneShared} from '@/state/microphone'
import {queryClient} from '@/state/queries/client'
import {currentAccount} from '@/state/session/current-account'
import {ledTalk, rememberLed, wasSilent} from '@/state/talks/led'
import {isUnderSheet} from '@/state/under-sheet'
import {onRoomChanged} from '../changes'
import {tellLiveStatus} from '../status'
import {type Beginning, type LiveEvent, next} from './next'
import {goOnInPocket} from './notice'
import {createAfresh, endOnServer, endPlan, textOf} from './on-server'
import {dial, enterRoom} from './room'
import {RoomWords} from './room-words'
import {LeftError, Run} from './run'
import {captureFor, joinIn, silence, talkAlong} from './sound'
import {type LiveState, NO_LIVE} from './types'

const CAMERA = {camera: 'user', width: 1280, height: 720, frameRate: 30} as const
const HEARTBEAT_MS = 30_000
/** A viewer can be there before the host's picture has reached the server. */
const LOOK_AGAIN_MS = 2000
const LOOKS = 3
const STATUS_AGAIN_MS = (LIVE_MINUTES - 10) * 60_000

export interface Wish {
  title: string
  media: LiveState['media']
  kind?: 'space'
  /** What is played from the beginning. */
  game?: LiveGame
  friends?: LiveState['friends']
  /** Of the planned live that it is. */
  planId?: string
}

interface Watched {
  streamId: string
  roomId?: string
  hostDid?: string
  kind?: 'space'
  title?: string
  startedAt?: string
}

/** The one road into a live, for its host and for others, with a picture or as a talk. */
export class LiveEngine {
  private run: Run | undefined
  private transport: MediasoupClient | undefined
  /** Ends the live on the backend, whoever is at the phone by then. */
  private voice: MirvakApiClient | undefined
  /** The microphone of a viewer opens and closes within a run. */
  private mic: Run | undefined
  private planId: string | undefined
  /** Begins anew what has failed. */
  retry: () => Promise<unknown> = async () => {}
  readonly words = new RoomWords()

  constructor(readonly store = createStore(NO_LIVE)) {}

  private tell(event: LiveEvent) {
    this.store.set(state => next(state, event))
  }

  /** The host goes on air. */
  start = async (wish: Wish) => {
    if (this.isHosting()) return
    const {title, media, kind, game, friends, planId} = wish
    if (!this.store.get().onAir) this.tell({type: 'wish', isSilent: false})
    // Whoever watches is still there after a fault: they get the same live back.
    else if ((await this.resume(kind)) || this.store.get().phase !== 'idle') {
      this.retry = () => this.start(wish)
      return
    }
    this.planId = planId
    const battle = game && {kind: game}
    const hostDid = currentAccount.get()?.did
    const facts = {role: 'host', hostDid, title, media, kind, battle, friends} as const
    const run = this.begin(facts, () => this.start(wish))
    try {
      await this.captureAs(run, media)
      const line = this.dial(run)
      const {stream, room} = await this.create(run, {title, type: media, kind})
      this.tell({type: 'learn', facts: {streamId: stream.id, roomId: room.id}})
      if (battle) await run.wait(updateStream(stream.id, {battle}))
      await this.enter(run, room.id, line)
      await this.send(run)
      const begun = await run.wait(startStream(stream.id))
      this.goLive(run, begun?.startedAt || backendDate())
      this.tellNetwork(run)
    } catch (error) {
      this.fail(run, error, 'live: could not start')
    }
  }

  /** The host picks a live, or a talk, up that still runs. Tells whether there was one. */
  resume = async (kind?: 'space') => {
    if (this.isHosting()) return false
    const hostDid = currentAccount.get()?.did
    const run = this.begin({role: 'host', hostDid, kind}, () => this.resume(kind))
    try {
      const {active, stream, room} = await run.wait(getActiveStream())
      const isThis = active && stream?.status === 'live' && kindOf(stream) === kind
      if (!isThis || !stream?.id || !room?.id) {
        this.tell({type: 'miss'})
        this.leave()
        return false
      }
      const led = ledTalk()
      if (led?.id === stream.id) this.planId = led.planId
      this.tell({type: 'find', streamId: stream.id, isSilent: wasSilent(stream.id)})
      const told = await run.wait(getStream(stream.id).catch(() => undefined))
      const {battle, type, title} = told?.stream ?? stream
      const media = type === 'audio' || liveGameOf(battle) ? 'audio' : 'video'
      const {startedAt} = stream
      const place = {streamId: stream.id, roomId: room.id}
      this.tell({type: 'learn', facts: {...place, media, battle, title, startedAt}})
      const line = this.dial(run)
      await this.captureAs(run, media)
      await this.enter(run, room.id, line)
      await this.send(run)
      this.goLive(run, startedAt)
      this.tellNetwork(run, true)
      return true
    } catch (error) {
      this.fail(run, error, 'live: could not pick the live back up')
      // Who left meanwhile wants no other in its place.
      return error instanceof LeftError
    }
  }

  /** The host ends the live, or gives up beginning it. It never fails, and does nothing the second time. */
  end = async () => {
    const {onAir} = this.store.get()
    // The server may not hear of it before the app is closed.
    this.remember(true)
    this.over()
    if (onAir) void endOnServer(onAir, stopStream, this.voice)
  }

  /** Somebody else's live, or talk. What was watched before is left. */
  watch = async (room: Watched) => {
    if (this.store.get().onAir) void this.end()
    this.leave()
    const {streamId, kind} = room
    const run = this.begin({...room, role: 'viewer'}, () => this.watch(room))
    const {voice} = this
    try {
      const line = this.dial(run)
      const told = await run.wait(getStream(streamId).catch(() => undefined))
      const stream = told?.stream
      if (stream) {
        const {type: media, battle, startedAt, title, broadcasterDid: hostDid} = stream
        this.tell({type: 'learn', facts: {media, battle, startedAt, title, hostDid}})
      }
      if (stream?.status === 'ended') {
        this.run = undefined
        run.end()
        this.tell({type: 'close', phase: kind ? 'error' : 'ended', at: backendNow()})
        return
      }
      const isOwn = stream?.broadcasterDid === this.store.get().did
      if (stream && (isOwn || kindOf(stream) !== kind)) {
        this.run = undefined
        run.end()
        this.tell({type: 'move', elsewhere: {what: kindOf(stream) ?? 'own', stream}})
        return
      }
      // A link can name another live's room.
      const roomId = told?.room?.id ?? room.roomId
      run.onEnd(() => void leaveStream(streamId, voice).catch(() => {}))
      await run.wait(joinStream(streamId))
      if (!roomId) throw new Error('There is no such live')
      this.tell({type: 'learn', facts: {roomId}})
      const transport = await this.enter(run, roomId, line)
      if (!kind) {
        this.attend()
        run.onEnd(onAppStateChange(this.attend).remove)
      }
      await this.look(run, transport)
      // Whoever only listens to a talk can put the phone away.
      joinIn(run, () => {}, {letsSleep: !!kind})
      if (kind) this.goOn(run)
      this.beat(run)
      this.tell({type: 'join'})
    } catch (error) {
      this.fail(run, error, 'live: could not watch')
    }
  }

  leave = () => {
    const {run} = this
    this.run = undefined
    run?.end()
    this.tell({type: 'leave'})
  }

  /** As its screen goes, by a press: that is not held up. Nobody is heard for longer. */
  leaveBehind = () => {
    const {run, mic} = this
    this.run = undefined
    run?.endBehind()
    mic?.end()
    this.tell({type: 'leave'})
  }

  /** A viewer talks along. */
  openMic = async () => {
    const {run, transport} = this
    if (!run || !transport || this.store.get().local || this.mic) return
    const mic = new Run()
    this.mic = mic
    const isTalk = !!this.store.get().kind
    run.onEnd(() => mic.end())
    mic.onEnd(() => {
      if (this.mic === mic) this.mic = undefined
      // Others go on being heard.
      if (!isTalk) this.attend()
      else if (!run.isOver) this.goOn(run)
    })
    try {
      this.tell({type: 'wish', isSilent: false})
      await talkAlong(mic, transport, {
        onLocal: local => this.tell(local ? {type: 'capture', local} : {type: 'hangUp'}),
        hush: this.hush,
      })
      this.goOn(isTalk ? run : mic)
      // What was played meanwhile would be heard through the microphone, and the talk would stay silent.
      if (isTalk) requestAudioFocus(AUDIO_OWNER_TALK)
      this.tell({type: 'talk'})
    } catch (error) {
      mic.end()
      if (error instanceof LeftError) return
      logger.warn('live: microphone not opened', {safeMessage: textOf(error)})
      throw error
    }
  }

  closeMic = () => this.mic?.end()

  setMuted = (isSilent: boolean) => {
    if (isMicrophoneShared()) return
    this.tell({type: 'wish', isSilent})
    this.remember()
    this.hush()
  }

  private readonly pictureWish = createLatest()

  /** Only the voice goes on. */
  closeCamera = () => {
    this.pictureWish.cancel()
    const {local} = this.store.get()
    this.transport?.stopProducing('video')
    for (const track of local?.getVideoTracks() ?? []) {
      track.stop()
      local?.removeTrack(track)
    }
    this.tell({type: 'picture', media: 'audio'})
  }

  /** The picture comes back. */
  openCamera = async () => {
    const {run, transport} = this
    const {local} = this.store.get()
    if (!run || !transport || !local || local.getVideoTracks().length) return
    const isCurrent = this.pictureWish.start()
    const isWanted = () => !run.isOver && isCurrent()
    try {
      const track = await captureCamera(CAMERA)
      // The next game may have begun before the camera was there.
      if (!isWanted() || local.getVideoTracks().length) return track.stop()
      local.addTrack(track)
      this.tell({type: 'picture', media: 'video', isBackCamera: false})
      await transport.produce(track)
    } catch (error) {
      if (!isWanted()) return
      // The host alone would see it, and take it for sent.
      this.closeCamera()
      throw error
    }
  }

  /** The other side of the phone. */
  turnCamera = async () => {
    const {run, transport} = this
    const {local} = this.store.get()
    const before = local?.getVideoTracks()[0]
    if (!run || !transport || !local || !before) return
    const after = await otherCamera(before)
    if (run.isOver) return after.stop()
    if (after !== before) {
      await transport.replaceVideoTrack(after)
      local.removeTrack(before)
      local.addTrack(after)
      before.stop()
    }
    this.tell({type: 'picture', isBackCamera: !this.store.get().isBackCamera})
  }

  private isHosting() {
    const {role, phase} = this.store.get()
    return role === 'host' && (phase === 'starting' || phase === 'live')
  }

  private begin(facts: Beginning, retry: () => Promise<unknown>) {
    this.run?.end()
    const run = new Run()
    this.run = run
    this.retry = retry
    const did = currentAccount.get()?.did
    const voice = speakerFor(did ?? '')
    this.voice = voice.client
    run.onEnd(voice.stop)
    this.words.forget()
    this.tell({type: 'begin', did, facts})
    if (facts.kind) this.takeSound(run)
    return run
  }

  /** Whatever else sounds stops. What is played later is heard alone, but for who talks. */
  private takeSound(run: Run) {
    run.onEnd(registerAudioOwner(AUDIO_OWNER_TALK, () => {}))
    requestAudioFocus(AUDIO_OWNER_TALK)
    run.onEnd(
      subscribeAudioFocus(() => {
        const owner = getAudioFocusOwner()
        const {role, local} = this.store.get()
        if (owner === AUDIO_OWNER_LIVE && role === 'viewer') this.leave()
        else this.transport?.setQuiet(!!owner && owner !== AUDIO_OWNER_TALK && !local)
      }),
    )
  }

  private fail(run: Run, error: unknown, what: string) {
    const isCurrent = this.run === run
    if (isCurrent) this.run = undefined
    run.end()
    if (!isCurrent || error instanceof LeftError) return
    logger.warn(what, {safeMessage: textOf(error)})
    this.tell({
      type: 'close',
      phase: 'error',
      at: backendNow(),
      error: textOf(error),
      reason: backendWords(error),
      refusal: error instanceof MirvakApiError ? error.status : undefined,
    })
  }

  private async captureAs(run: Run, media: LiveState['media']) {
    const local = await captureFor(run, media === 'video' ? CAMERA : {})
    this.tell({type: 'capture', local})
    joinIn(run, this.hush)
  }

  private async create(run: Run, wish: Pick<NewStream, 'title' | 'type' | 'kind'>) {
    const made = await createAfresh({...wish, visibility: 'public'}, () => run.check())
    const {voice} = this
    // Nobody ever watched it, so nothing of it stays.
    return run.own(made, ({stream}) => {
      if (this.store.get().onAir !== stream.id) void endOnServer(stream.id, deleteStream, voice)
    })
  }

  /** The line takes a while, and needs to know nothing of the room. */
  private dial(run: Run) {
    const line = dial(run, this.store.get().did)
    // Whoever waits for it hears of a failure.
    line.catch(() => {})
    return line
  }

  private async enter(run: Run, roomId: string, dialled: Promise<SignalingClient>) {
    const transport = await enterRoom(run, {
      did: this.store.get().did,
      line: dialled,
      streamId: this.store.get().streamId,
      roomId,
      onLine: line => this.hear(run, line),
      sent: () => this.store.get().local,
      onRemote: remote => this.tell({type: 'receive', remote}),
      onReconnecting: isReconnecting => this.tell({type: 'reconnect', isReconnecting}),
      onOver: () => {
        this.words.tellOver()
        this.over()
      },
      onLost: (error, what) => this.fail(run, error, what),
    })
    this.transport = transport
    run.onEnd(() => {
      if (this.transport === transport) this.transport = undefined
    })
    return transport
  }

  private hear(run: Run, line: SignalingClient) {
    this.words.hear(line)
    run.onEnd(() => this.words.hangUp(line))
    line.on('changed', ({what, status}) => {
      const {streamId} = this.store.get()
      if (what === 'stream' && status === 'ended') this.over()
      if (streamId) onRoomChanged(queryClient, String(what), streamId)
    })
  }

  /** Here it is over, whoever ended it. */
  private over() {
    const {run} = this
    this.run = undefined
    run?.end()
    const {isTold, onAir} = this.store.get()
    this.tell({type: 'over', at: backendNow()})
    if (isTold && !this.store.get().isTold) void tellLiveStatus(false)
    if (!onAir) return
    void endPlan(this.planId, this.voice)
    this.planId = undefined
  }

  private async send(run: Run) {
    const {local} = this.store.get()
    if (!this.transport || !local) throw new LeftError('Left')
    await run.wait(this.transport.produceStream(local))
    await run.wait(this.transport.consumeAll())
  }

  private goLive(run: Run, startedAt: string | undefined) {
    this.goOn(run)
    this.tell({type: 'air', startedAt})
    this.remember()
    if (this.store.get().kind) this.beat(run)
  }

  /** With a notice it goes on in a pocket. */
  private goOn(run: Run) {
    const {title = '', kind, local} = this.store.get()
    const body = kind ? i18n._(msg`You are in this talk`) : i18n._(msg`You are live`)
    goOnInPocket(run, {title, body, hasMicrophone: !!local})
  }

  /** After a restart the own live goes on as silent as it was, unless its host has ended it. */
  private remember(isOver = false) {
    const {planId} = this
    const {onAir, isSilent, did, kind} = this.store.get()
    if (onAir) rememberLed({id: onAir, isSilent, isShow: !kind, isOver, planId}, did)
  }

  private readonly hush = () => {
    const {local, isSilent} = this.store.get()
    this.tell({type: 'mute', muted: silence(local, isSilent)})
  }

  /** Of a talk the network hears nothing. */
  private tellNetwork(run: Run, isAgain = false) {
    if (this.store.get().kind) return
    this.tell({type: 'tell'})
    void tellLiveStatus(true, isAgain)
    const again = setInterval(() => void tellLiveStatus(true, true), STATUS_AGAIN_MS)
    run.onEnd(() => clearInterval(again))
  }

  private beat(run: Run) {
    const beat = setInterval(this.stay, HEARTBEAT_MS)
    run.onEnd(() => clearInterval(beat))
  }

  /** In a pocket nothing comes in, but for who talks along. Who only pays or shares has not left. */
  private readonly attend = () => {
    const {transport} = this
    const isAway = getCurrentState() === 'background' && !this.mic && !isUnderSheet()
    if (!transport || transport.isResting === isAway) return
    transport.rest(isAway)
    this.stay()
  }

  /** Who doesn't say so counts as gone. */
  private readonly stay = () => {
    const {streamId} = this.store.get()
    if (streamId && !this.transport?.isResting) void sendHeartbeat(streamId).catch(() => {})
  }

  /** The host's picture may still be on its way: it comes by itself then. */
  private async look(run: Run, transport: MediasoupClient) {
    for (let looks = 0; looks <= LOOKS; looks++) {
      const taken = await run.wait(transport.consumeAll())
      if (taken.length || transport.getRemoteStreams().length) return
      if (looks < LOOKS) await run.wait(timeout(LOOK_AGAIN_MS))
    }
  }
}

const kindOf = ({kind}: LiveStreamRecord) => (kind === 'space' ? kind : undefined)
