import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {type MirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {timeout} from '@/lib/async/wait'
import {
  deleteStream,
  getActiveStream,
  getStream,
  joinStream,
  type LiveStreamRecord,
  leaveStream,
  liveGameOf,
  sendHeartbeat,
  startStream,
  stopStream,
} from '@/lib/live/api/streaming/streams'
import {LIVE_MINUTES} from '@/lib/live/limits'
import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import type {Frame, SignalingClient} from '@/lib/live/streaming/SignalingClient'
import {logger} from '@/logger'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {otherCamera} from '@/platform/webrtc'
import {isMicrophoneShared} from '@/state/microphone'
import {rememberLed, wasSilent} from '@/state/talks/led'
import {isUnderSheet} from '@/state/under-sheet'
import {goOnInPocket} from './notice'
import {createAfresh, endOnServer, textOf} from './on-server'
import {dial, enterRoom} from './room'
import {LeftError, Run} from './run'
import {captureFor, joinIn, silence, talkAlong} from './sound'
import type {LiveState, RoomSound, Speaker} from './types'

const EMPTY: LiveState = {
  phase: 'idle',
  media: 'video',
  remote: [],
  speakers: [],
  onMic: false,
  muted: false,
  isBackCamera: false,
  isReconnecting: false,
}

const CAMERA = {camera: 'user', width: 1280, height: 720, frameRate: 30} as const
const HEARTBEAT_MS = 30_000
/** A viewer can be there before the host's picture has reached the server. */
const [LOOK_AGAIN_MS, LOOKS] = [2000, 3]
const STATUS_AGAIN_MS = (LIVE_MINUTES - 10) * 60_000
const BATTLE_GOES_ON = ['battle-started', 'battle-score-update', 'battle-pipe-ready']

interface EngineOptions {
  role: 'host' | 'viewer'
  did: string | undefined
  /** Tells the network that one is live. */
  setLiveStatus(isOn: boolean, isAgain?: boolean): Promise<unknown>
  /** Something of the room was changed by somebody. */
  onChanged(what: string, streamId: string): void
}

type GameListener = (message: {kind: 'state'; payload: unknown; fromDid?: string}) => void

/** The engine of one live room, for its host or one of its viewers. */
export class LiveEngine {
  readonly store = createStore<LiveState>(EMPTY)
  private run: Run | undefined
  private line: SignalingClient | undefined
  private transport: MediasoupClient | undefined
  /** Ends the live on the backend, whoever is at the phone by then. */
  private voice: MirvakApiClient | undefined
  /** The microphone of a viewer opens and closes within a run. */
  private mic: Run | undefined
  private hasToldNetwork = false
  /** Whoever leaves the account can't tell the network later, also after the line was lost. */
  private stopWatchingAccount = () => {}
  /** The stream that others can see, until it was ended. */
  private onAir: string | undefined
  /** Whoever had turned the microphone off is not heard after another try, either. */
  private isSilent = false
  private readonly gameListeners = new Set<GameListener>()
  private readonly soundListeners = new Set<(sound: RoomSound) => void>()
  private lastGame: {payload: unknown; fromDid?: string} | undefined
  private lastSound: RoomSound | undefined
  /** A running battle is told at the door, before anybody listens. */
  private readonly lastBattle = new Map<string, Frame>()

  constructor(private readonly options: EngineOptions) {}

  /** The host goes on air. */
  start = async ({title, media}: {title: string; media: LiveState['media']}) => {
    if (!this.mayBegin('host')) return
    if (!this.onAir) this.isSilent = false
    // Whoever watches is still there after a fault: they get the same live back.
    else if ((await this.resume()) || this.store.get().phase !== 'idle') return
    const run = this.begin({media, title, hostDid: this.options.did})
    try {
      await this.captureAs(run, media)
      const line = this.dial(run)
      const {stream, room} = await this.create(run, {title, type: media})
      this.change({streamId: stream.id, roomId: room.id})
      await this.enter(run, room.id, line)
      await this.send(run)
      const begun = await run.wait(startStream(stream.id))
      this.goLive(run, begun?.startedAt || new Date().toISOString())
      this.tellNetwork(run)
    } catch (error) {
      this.fail(run, error, 'live: could not start')
    }
  }

  /** The host picks a live up that still runs. Tells whether there was one. */
  resume = async () => {
    if (!this.mayBegin('host')) return false
    const run = this.begin({hostDid: this.options.did})
    try {
      const {active, stream, room} = await run.wait(getActiveStream())
      if (!active || !stream?.id || !room?.id || !isShow(stream) || stream.status !== 'live') {
        this.run = undefined
        this.onAir = undefined
        run.end()
        this.store.set(EMPTY)
        return false
      }
      this.onAir = stream.id
      this.isSilent ||= wasSilent(stream.id)
      const told = await run.wait(getStream(stream.id).catch(() => undefined))
      const {battle, type, title} = told?.stream ?? stream
      const media = type === 'audio' || liveGameOf(battle) ? 'audio' : 'video'
      this.change({media, battle, title, streamId: stream.id, roomId: room.id})
      const line = this.dial(run)
      await this.captureAs(run, media)
      await this.enter(run, room.id, line)
      await this.send(run)
      this.goLive(run, stream.startedAt)
      this.tellNetwork(run, true)
      return true
    } catch (error) {
      this.fail(run, error, 'live: could not pick the live back up')
      return false
    }
  }

  /** The host ends the live, or gives up beginning it. It never fails, and does nothing the second time. */
  end = async () => {
    const {onAir} = this
    this.over()
    if (onAir) void endOnServer(onAir, stopStream, this.voice)
  }

  /** A viewer watches. What was watched before is left. */
  watch = async (room: {streamId: string; roomId?: string; hostDid?: string}) => {
    this.leave()
    if (!this.mayBegin('viewer')) return
    const {streamId} = room
    const run = this.begin({...room})
    try {
      const line = this.dial(run)
      const told = await run.wait(getStream(streamId).catch(() => undefined))
      const stream = told?.stream
      if (stream) {
        const {type, battle, startedAt, title} = stream
        this.change({media: type, battle, startedAt, title, hostDid: stream.broadcasterDid})
      }
      if (stream?.status === 'ended') {
        this.run = undefined
        run.end()
        this.change({phase: 'ended'})
        return
      }
      const isOwn = stream?.broadcasterDid === this.options.did
      if (stream && (isOwn || !isShow(stream))) {
        this.run = undefined
        run.end()
        this.change({phase: 'idle', elsewhere: {what: isShow(stream) ? 'own' : 'space', stream}})
        return
      }
      // A link can name another live's room.
      const roomId = told?.room?.id ?? room.roomId
      run.onEnd(() => void leaveStream(streamId).catch(() => {}))
      await run.wait(joinStream(streamId))
      if (!roomId) throw new Error('There is no such live')
      this.change({roomId})
      const transport = await this.enter(run, roomId, line)
      this.attend()
      run.onEnd(onAppStateChange(this.attend).remove)
      await this.look(run, transport)
      joinIn(run, () => {})
      const beat = setInterval(this.stay, HEARTBEAT_MS)
      run.onEnd(() => clearInterval(beat))
      this.change({phase: 'live'})
    } catch (error) {
      this.fail(run, error, 'live: could not watch')
    }
  }

  leave = () => {
    const {run} = this
    this.run = undefined
    run?.end()
    this.store.set(EMPTY)
  }

  /** A viewer talks along. */
  openMic = async () => {
    const {run, transport} = this
    if (!run || !transport || this.store.get().local || this.mic) return
    const mic = new Run()
    this.mic = mic
    run.onEnd(() => mic.end())
    mic.onEnd(() => {
      if (this.mic === mic) this.mic = undefined
      this.attend()
    })
    try {
      this.isSilent = false
      await talkAlong(mic, transport, {
        onLocal: local => this.change(local ? {local} : {local, onMic: false, muted: false}),
        hush: this.hush,
      })
      this.speakOn(mic)
      this.change({onMic: true})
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
    this.isSilent = isSilent
    this.remember()
    this.hush()
  }

  /** Only the voice goes on. */
  closeCamera = () => {
    const {local} = this.store.get()
    this.transport?.stopProducing('video')
    for (const track of local?.getVideoTracks() ?? []) {
      track.stop()
      local?.removeTrack(track)
    }
    this.change({media: 'audio'})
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
    this.change({isBackCamera: !this.store.get().isBackCamera})
  }

  /** Hears the line's messages of one type, for as long as this live lasts. */
  on = (type: string, handler: (frame: Frame) => void): (() => void) => {
    const told = this.lastBattle.get(type)
    if (told) handler(told)
    return this.line?.on(type, handler) ?? (() => {})
  }

  onSound = (listener: (sound: RoomSound) => void) => {
    this.soundListeners.add(listener)
    if (this.lastSound) listener(this.lastSound)
    return () => {
      this.soundListeners.delete(listener)
    }
  }

  sendSound = (payload: RoomSound) => this.line?.send({type: 'room-sound', payload})

  onGame = (listener: GameListener) => {
    this.gameListeners.add(listener)
    if (this.lastGame) listener({kind: 'state', ...this.lastGame})
    return () => {
      this.gameListeners.delete(listener)
    }
  }

  sendGame = (payload: unknown) => this.line?.send({type: 'game-state', payload})

  sendGameTo = (toDid: string, payload: unknown) =>
    this.line?.send({type: 'game-private', payload, toDid})

  private change(fields: Partial<LiveState>) {
    this.store.set(state => ({...state, ...fields}))
  }

  private mayBegin(role: 'host' | 'viewer') {
    const {phase} = this.store.get()
    return this.options.role === role && phase !== 'starting' && phase !== 'live'
  }

  private begin(fields: Partial<LiveState>) {
    this.run?.end()
    const run = new Run()
    this.run = run
    const voice = speakerFor(this.options.did ?? '')
    this.voice = voice.client
    run.onEnd(voice.stop)
    this.lastGame = undefined
    this.lastSound = undefined
    this.lastBattle.clear()
    this.store.set({...EMPTY, ...fields, phase: 'starting'})
    return run
  }

  /** Nothing is held any more; what the end shows stays. */
  private close(phase: LiveState['phase'], error?: string) {
    const still = {local: undefined, remote: [], onMic: false, isReconnecting: false}
    this.change({...still, phase, error, endedAt: Date.now()})
  }

  private fail(run: Run, error: unknown, what: string) {
    const isCurrent = this.run === run
    if (isCurrent) this.run = undefined
    run.end()
    if (!isCurrent || error instanceof LeftError) return
    logger.warn(what, {safeMessage: textOf(error)})
    this.close('error', textOf(error))
    if (error instanceof MirvakApiError) this.change({refusal: error.status})
  }

  private async captureAs(run: Run, media: LiveState['media']) {
    this.change({local: await captureFor(run, media === 'video' ? CAMERA : {})})
    joinIn(run, this.hush)
  }

  private async create(run: Run, {title, type}: Pick<LiveStreamRecord, 'title' | 'type'>) {
    const made = await createAfresh({title, type, visibility: 'public'}, () => run.check())
    const {voice} = this
    // Nobody ever watched it, so nothing of it stays.
    return run.own(made, ({stream}) => {
      if (this.onAir !== stream.id) void endOnServer(stream.id, deleteStream, voice)
    })
  }

  /** The line takes a while, and needs to know nothing of the room. */
  private dial(run: Run) {
    const line = dial(run, this.options.did)
    // Whoever waits for it hears of a failure.
    line.catch(() => {})
    return line
  }

  private async enter(run: Run, roomId: string, dialled: Promise<SignalingClient>) {
    const transport = await enterRoom(run, {
      did: this.options.did,
      line: dialled,
      streamId: this.store.get().streamId,
      roomId,
      onLine: line => {
        this.line = line
        this.hear(line)
      },
      sent: () => this.store.get().local,
      onRemote: remote =>
        this.change({remote, speakers: this.speakersWith(remote.map(({peerId}) => peerId))}),
      onReconnecting: isReconnecting => this.change({isReconnecting}),
      onOver: () => this.over(),
      onLost: (error, what) => this.fail(run, error, what),
    })
    this.transport = transport
    run.onEnd(() => {
      if (this.transport !== transport) return
      this.transport = undefined
      this.line = undefined
    })
    return transport
  }

  private hear(line: SignalingClient) {
    const tellGame = (message: {payload: unknown; fromDid?: string}) => {
      for (const listener of [...this.gameListeners]) listener({kind: 'state', ...message})
    }
    line.on('game-state', ({payload, fromDid}) => {
      this.lastGame = {payload, fromDid}
      tellGame(this.lastGame)
    })
    line.on('game-private', ({payload, fromDid}) => tellGame({payload, fromDid}))
    line.on('room-sound', ({payload}) => {
      const heard: RoomSound = payload?.sound ? payload : {sound: null, startedAt: Date.now()}
      this.lastSound = heard
      for (const listener of [...this.soundListeners]) listener(heard)
    })
    for (const type of BATTLE_GOES_ON) line.on(type, frame => this.lastBattle.set(type, frame))
    line.on('battle-ended', () => this.lastBattle.clear())
    line.on('changed', ({what, status}) => {
      const {streamId} = this.store.get()
      if (what === 'stream' && status === 'ended') this.over()
      if (streamId) this.options.onChanged(String(what), streamId)
    })
  }

  /** Here it is over, whoever ended it. */
  private over() {
    const {run} = this
    this.run = undefined
    run?.end()
    if (this.store.get().phase === 'ended') return
    this.close('ended')
    this.onAir = undefined
    if (this.hasToldNetwork) void this.options.setLiveStatus(false)
    this.hasToldNetwork = false
    this.stopWatchingAccount()
  }

  private speakersWith(others: string[]): Speaker[] {
    const {hostDid, onMic, muted} = this.store.get()
    const {did, role} = this.options
    const own = did && (role === 'host' || onMic) ? [did] : []
    const all = new Set([...(hostDid ? [hostDid] : []), ...own, ...others])
    return [...all].map(one => ({did: one, muted: one === did && muted}))
  }

  private async send(run: Run) {
    const {local} = this.store.get()
    if (!this.transport || !local) throw new LeftError('Left')
    await run.wait(this.transport.produceStream(local))
    await run.wait(this.transport.consumeAll())
  }

  private goLive(run: Run, startedAt: string | undefined) {
    this.speakOn(run)
    const {did} = this.options
    this.onAir = this.store.get().streamId
    this.remember()
    this.change({phase: 'live', startedAt, hostDid: did})
    this.change({speakers: this.speakersWith(this.store.get().remote.map(({peerId}) => peerId))})
  }

  /** The voice goes on in a pocket. */
  private speakOn(run: Run) {
    const {title = ''} = this.store.get()
    goOnInPocket(run, {title, body: i18n._(msg`You are live`), hasMicrophone: true})
  }

  /** After a restart the own live goes on as silent as it was. */
  private remember() {
    if (this.onAir) rememberLed({id: this.onAir, isSilent: this.isSilent, isShow: true})
  }

  private readonly hush = () => this.change({muted: silence(this.store.get().local, this.isSilent)})

  private tellNetwork(run: Run, isAgain = false) {
    this.hasToldNetwork = true
    void this.options.setLiveStatus(true, isAgain)
    const again = setInterval(() => void this.options.setLiveStatus(true, true), STATUS_AGAIN_MS)
    run.onEnd(() => clearInterval(again))
    this.stopWatchingAccount()
    this.stopWatchingAccount = registerAccountReset('own live', () => void this.end())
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

/** A talk that goes on over the app has an engine of its own. */
const isShow = ({kind}: LiveStreamRecord) => kind !== 'space'
