import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {backendWords} from '@/lib/errors/texts'
import {
  deleteStream,
  getActiveStream,
  joinStream,
  leaveStream,
  sendHeartbeat,
  startStream,
  stopStream,
} from '@/lib/live/api/streaming/streams'
import type {MediasoupClient} from '@/lib/live/streaming/MediasoupClient'
import type {Frame, SignalingClient} from '@/lib/live/streaming/SignalingClient'
import {logger} from '@/logger'
import {
  AUDIO_OWNER_LIVE,
  getAudioFocusOwner,
  registerAudioOwner,
  requestAudioFocus,
  subscribeAudioFocus,
} from '@/state/audio-focus'
import {hosting} from '@/state/live/hosting'
import {goOnInPocket} from '@/state/live/session/notice'
import {createAfresh, endOnServer, textOf} from '@/state/live/session/on-server'
import {enterRoom} from '@/state/live/session/room'
import {LeftError, Run} from '@/state/live/session/run'
import {captureFor, joinIn, silence, talkAlong} from '@/state/live/session/sound'
import {isMicrophoneShared} from '@/state/microphone'
import {currentAccount} from '@/state/session/current-account'
import {rememberLed, wasSilent} from './led'
import {
  activeSpace,
  NO_SPACE,
  type SpaceRecord,
  type SpaceState,
  spaceOf,
  speakersOf,
} from './space'

const HEARTBEAT_MS = 30_000
const OWNER = 'space'
/** What the room says beside sound. */
const TOLD = [
  'changed',
  'reaction',
  'viewer-muted',
  'viewer-unmuted',
  'viewer-blocked',
  // What was said while the line was down has to be asked for.
  'reconnected',
]

const ownDid = () => currentAccount.get()?.did

const isBusy = () => {
  const {space, connectionState} = activeSpace.get()
  return !!space && connectionState === 'connecting'
}

/** Leads the one space that somebody is in, whatever screen is open. */
class ActiveSpace {
  private run: Run | undefined
  private transport: MediasoupClient | undefined
  private local: MediaStream | undefined
  private mic: Run | undefined
  /** Leaves and ends on the backend, whoever is at the phone by then. */
  private voice: MirvakApiClient | undefined
  private isResuming = false
  /** Of the own space that the backend has on air. */
  private onAir: string | undefined
  /** Whoever had turned the microphone off is not heard after another try, either. */
  private isSilent = false
  private readonly listeners = new Set<(frame: Frame) => void>()

  /** A new one. Its room is there at once, so that one can still change one's mind. */
  create = async (title: string) => {
    const did = ownDid()
    if (!did || isBusy()) return
    const space = {id: '', roomId: '', title, broadcasterDid: did}
    const run = this.begin(did, {space, role: 'host'})
    const {voice} = this
    try {
      const wish = {title, type: 'audio', kind: 'space', visibility: 'public'} as const
      const made = run.own(await createAfresh(wish, () => run.check()), ({stream: {id}}) => {
        // Nobody ever heard it, so nothing of it stays.
        if (this.onAir !== id) void endOnServer(id, deleteStream, voice)
      })
      const created = spaceOf(made.stream, made.room)
      this.change({space: created})
      await this.host(run, did, created)
    } catch (error) {
      this.fail(run, error, 'ActiveSpace: host failed')
    }
  }

  /** The host begins what was created on the backend. */
  startHosting = async (space: SpaceRecord) => {
    const did = ownDid()
    if (!did || isBusy()) return
    const run = this.begin(did, {space, role: 'host'})
    try {
      await this.host(run, did, space)
    } catch (error) {
      this.fail(run, error, 'ActiveSpace: host failed')
    }
  }

  /** After a failure. */
  retry = () => {
    const {space, role} = activeSpace.get()
    if (!space) return
    if (role === 'listener') return this.joinAsListener(space)
    return this.onAir === space.id ? this.startHosting(space) : this.create(space.title)
  }

  /** The space that one was in is left first. */
  joinAsListener = async (space: SpaceRecord) => {
    const did = ownDid()
    if (!did || isBusy()) return
    const run = this.begin(did, {space, role: 'listener', viewerCount: space.viewerCount ?? 0})
    const {voice} = this
    try {
      run.onEnd(() => void leaveStream(space.id, voice).catch(() => {}))
      await run.wait(joinStream(space.id))
      const transport = await this.enter(run, did, space)
      await run.wait(transport.consumeAll())
      // Whoever only listens can put the phone away.
      joinIn(run, () => {}, {letsSleep: true})
      this.goOn(run, {connectionState: 'listening'})
      logger.info('ActiveSpace: joined as listener')
    } catch (error) {
      this.fail(run, error, 'ActiveSpace: join failed')
    }
  }

  /** A host whose app was closed goes on with what still runs. */
  resumeHosting = async () => {
    const did = ownDid()
    if (!did || this.isResuming || isBusy()) return
    this.isResuming = true
    logger.info('ActiveSpace: attempting host reconnection')
    let run: Run | undefined
    try {
      const {active, stream, room} = await getActiveStream()
      // Somebody else is at the phone, or another space was opened meanwhile.
      if (ownDid() !== did || isBusy()) return
      if (!active || !stream || !room || stream.kind !== 'space' || stream.status !== 'live') {
        logger.info('ActiveSpace: no active stream found, cleaning up')
        if (activeSpace.get().role === 'host') this.drop()
        return
      }
      const space = spaceOf({...stream, broadcasterDid: did}, room)
      const {pendingHands, viewerCount} = activeSpace.get()
      run = this.begin(did, {space, role: 'host', pendingHands, viewerCount})
      this.onAir = space.id
      this.remember()
      const transport = await this.enter(run, did, space)
      await this.openMicrophone(run)
      await this.send(run, transport)
      this.goOn(run, {connectionState: 'hosting'})
      logger.info('ActiveSpace: reconnected as host')
    } catch (error) {
      if (error instanceof LeftError) return
      logger.warn('ActiveSpace: host reconnection failed', {safeMessage: textOf(error)})
      // What was opened meanwhile, or before, is not touched.
      if (run && this.run === run) this.drop()
    } finally {
      this.isResuming = false
    }
  }

  /** Out of it: a listener leaves, and with the host it ends. */
  leave = async () => {
    this.drop()
    this.stopOwn()
  }

  /** A listener whose hand was taken talks along. */
  openMic = async () => {
    const {run, transport} = this
    if (!run || !transport || this.local || this.mic) return
    const mic = new Run()
    this.mic = mic
    run.onEnd(() => mic.end())
    mic.onEnd(() => {
      if (this.mic === mic) this.mic = undefined
    })
    try {
      this.isSilent = false
      await talkAlong(mic, transport, {
        onLocal: local => {
          this.local = local
          if (!local) this.change({isOnMic: false, isMuted: false})
        },
        hush: this.hush,
      })
      this.showNotice()
      this.change({isOnMic: true})
    } catch (error) {
      mic.end()
      if (error instanceof LeftError) return
      logger.warn('ActiveSpace: microphone not opened', {safeMessage: textOf(error)})
      throw error
    }
  }

  closeMic = () => {
    this.mic?.end()
    // Others go on being heard.
    if (!this.run) return
    this.showNotice()
  }

  setMuted = (isSilent: boolean) => {
    if (isMicrophoneShared()) return
    this.isSilent = isSilent
    this.remember()
    this.hush()
  }

  /** Hears what the room says beside sound, whichever space it is. */
  onFrame = (listener: (frame: Frame) => void) => {
    this.listeners.add(listener)
    return () => {
      this.listeners.delete(listener)
    }
  }

  private change(fields: Partial<SpaceState>) {
    const did = ownDid()
    activeSpace.set(before => {
      const state = {...before, ...fields}
      return did && state.space ? {...state, speakers: speakersOf(state, did)} : state
    })
  }

  private begin(did: string, fields: Partial<SpaceState>) {
    this.run?.end()
    const run = new Run()
    this.run = run
    if (this.onAir !== fields.space?.id) this.stopOwn()
    const voice = speakerFor(did)
    this.voice = voice.client
    run.onEnd(voice.stop)
    const {space: before} = activeSpace.get()
    activeSpace.set(NO_SPACE)
    this.change(fields)
    this.takeSound(run)
    if (fields.role !== 'host') return run
    if (before?.id !== fields.space?.id) this.isSilent = wasSilent(fields.space?.id)
    const mine = {end: this.leave}
    hosting.set(mine)
    run.onEnd(() => hosting.set(now => (now === mine ? null : now)))
    return run
  }

  private async host(run: Run, did: string, space: SpaceRecord) {
    await this.openMicrophone(run)
    const transport = await this.enter(run, did, space)
    await this.send(run, transport)
    const begun = await run.wait(startStream(space.id))
    this.onAir = space.id
    this.remember()
    const startedAt = begun?.startedAt || space.startedAt || new Date().toISOString()
    this.goOn(run, {connectionState: 'hosting', space: {...space, startedAt}})
    logger.info('ActiveSpace: hosting', {id: space.id})
  }

  /** After a restart the own talk goes on here, and as silent as it was. */
  private remember() {
    if (this.onAir) rememberLed({id: this.onAir, isSilent: this.isSilent})
  }

  private stopOwn() {
    if (this.onAir) void endOnServer(this.onAir, stopStream, this.voice)
    this.onAir = undefined
  }

  /** Whatever else sounds stops. What is played later is heard alone, but for who talks. */
  private takeSound(run: Run) {
    run.onEnd(registerAudioOwner(OWNER, () => {}))
    requestAudioFocus(OWNER)
    run.onEnd(
      subscribeAudioFocus(() => {
        const owner = getAudioFocusOwner()
        if (owner === AUDIO_OWNER_LIVE && activeSpace.get().role === 'listener') void this.leave()
        else this.transport?.setQuiet(!!owner && owner !== OWNER && !this.local)
      }),
    )
  }

  private async openMicrophone(run: Run) {
    const local = await captureFor(run)
    if (!local.getAudioTracks().length) throw new Error('No audio track available')
    this.local = local
    run.onEnd(() => {
      if (this.local === local) this.local = undefined
    })
    joinIn(run, this.hush)
  }

  private async enter(run: Run, did: string, {id, roomId}: SpaceRecord) {
    const transport = await enterRoom(run, {
      did,
      roomId,
      streamId: id,
      onLine: line => this.hear(line),
      sent: () => this.local,
      onRemote: remote => this.change({remote}),
      onReconnecting: isReconnecting => this.change({isReconnecting}),
      onOver: () => this.over({type: 'changed', what: 'stream', status: 'ended'}),
      onLost: (error, what) => this.fail(run, error, what),
    })
    this.transport = transport
    run.onEnd(() => {
      if (this.transport === transport) this.transport = undefined
    })
    return transport
  }

  private async send(run: Run, transport: MediasoupClient) {
    if (!this.local) throw new LeftError('Left')
    await run.wait(transport.produceStream(this.local))
    await run.wait(transport.consumeAll())
  }

  private hear(line: SignalingClient) {
    for (const type of TOLD) {
      line.on(type, frame => {
        const isOwn = frame.viewerDid === ownDid()
        const isEnd = type === 'changed' && frame.what === 'stream' && frame.status === 'ended'
        if (isEnd || (type === 'viewer-blocked' && isOwn)) this.over(frame)
        else this.tell(frame)
      })
    }
  }

  private tell(frame: Frame) {
    for (const listener of [...this.listeners]) listener(frame)
  }

  /** Nobody talks there any more, or one was sent out. */
  private over(frame: Frame) {
    this.onAir = undefined
    this.tell(frame)
    this.drop()
  }

  private goOn(run: Run, fields: Partial<SpaceState>) {
    this.showNotice()
    const {id} = activeSpace.get().space!
    const beat = setInterval(() => void sendHeartbeat(id).catch(() => {}), HEARTBEAT_MS)
    run.onEnd(() => clearInterval(beat))
    this.change(fields)
  }

  private readonly hush = () => this.change({isMuted: silence(this.local, this.isSilent)})

  /** With it the talk goes on in a pocket. */
  private showNotice() {
    const {run, local} = this
    const {space} = activeSpace.get()
    if (!run || !space) return
    const body = i18n._(msg`You are in this talk`)
    goOnInPocket(run, {title: space.title, body, hasMicrophone: !!local})
  }

  private fail(run: Run, error: unknown, what: string) {
    const isCurrent = this.run === run
    if (isCurrent) this.run = undefined
    run.end()
    if (!isCurrent || error instanceof LeftError) return
    logger.warn(what, {safeMessage: textOf(error)})
    this.change({
      connectionState: 'error',
      error: textOf(error),
      reason: backendWords(error),
      remote: [],
      isReconnecting: false,
      isMinimized: false,
    })
  }

  /** It goes on without this phone. */
  drop() {
    const {run} = this
    this.run = undefined
    run?.end()
    activeSpace.set(NO_SPACE)
  }
}

export const space = new ActiveSpace()

registerAccountReset('audio space', () => void space.leave())
