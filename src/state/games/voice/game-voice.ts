import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createOnce} from '@/base/once'
import {createStore} from '@/base/store'
import {askIceServers} from '@/lib/calls/api/calls'
import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/errors/scrub'
import {type Position, peerGain, proximityGain} from '@/lib/games/voice/gains'
import {makeIceCache} from '@/lib/games/voice/ice'
import {VoiceMesh} from '@/lib/games/voice/mesh/mesh'
import type {VoiceMeshSnapshot} from '@/lib/games/voice/mesh/types'
import type {VoiceWire} from '@/lib/games/voice/wire'
import {logger} from '@/logger'
import {voiceNote} from '@/logger/trace'
import {onAppStateChange} from '@/platform/app-state'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'
import {capture, createConnection, setVolume} from '@/platform/webrtc'
import {isMicrophoneTaken, onMicrophoneTaken} from '@/state/microphone'
import {checkVoiceRoute, holdVoiceAudio} from '@/state/voice-audio/holds'
import {keepMicOpened, type PeerPref, peerPref, subscribePeerPrefs} from './peers'
import {pollLevels} from './poll'

/** What a table knows, and how its line carries the voice's signals. */
export interface VoiceInput {
  /** Nobody talks without it. */
  me: string | undefined
  send(to: string, data: VoiceWire): void
  /** Whether there is voice at this table now. */
  enabled: boolean
  /** Who may talk, in the table's order, where not everybody may. */
  talkers?: readonly string[]
  /** Where people sit, for tables at which the far ones are heard less. */
  positions?: Readonly<Record<string, Position | undefined>>
  /** Whether the table's line is open. */
  lineUp: boolean
  /** Whose microphone the table reports as on, where it does. */
  micsOn?: ReadonlySet<string>
}

export interface VoiceState extends Pick<VoiceMeshSnapshot, 'connected' | 'heard'> {
  micOn: boolean
  micBusy: boolean
  /** The phone was told not to let the app listen. */
  micDenied: boolean
  /** Nobody is heard here, whoever talks. */
  deafened: boolean
  /** How each of the people at this table is heard here. */
  volumes: Readonly<Record<string, PeerPref>>
}

const NOBODY: ReadonlySet<string> = new Set()

const START: VoiceState = {
  micOn: false,
  micBusy: false,
  micDenied: false,
  deafened: false,
  connected: NOBODY,
  heard: NOBODY,
  volumes: {},
}

const warn = (message: string, context?: Record<string, unknown>) => logger.warn(message, context)

const atTables = new Set<GameVoice>()

// Nobody talks on as somebody else.
registerAccountReset('game voices', () => {
  for (const voice of atTables) voice.stop()
})

/** The voices of one table, for as long as its screen is there. */
export class GameVoice {
  readonly store = createStore(START)
  private mesh: VoiceMesh | undefined
  private input: VoiceInput | undefined
  private isInFront = true
  private peers: readonly string[] = []
  private mic: MediaStreamTrack | undefined
  private readonly micWish = createLatest()
  /** One left the voice, not the table: it begins again where the table allows it anew. */
  private isStopped = false
  /** Ends what runs while there is somebody to talk to. */
  private rest: (() => void) | undefined

  /** Gives what ends it. */
  open = (me: string) => {
    const mesh = new VoiceMesh({
      send: (to, data) => this.input?.send(to, data),
      createPeer: iceServers => createConnection({iceServers}),
      iceServers: makeIceCache(askIceServers, {warn}),
      setVolume,
      warn,
      note: voiceNote,
    })
    this.mesh = mesh
    this.isStopped = false
    mesh.setMe(me)
    mesh.setRequested(this.peers)
    this.readVolumes()
    const away = onAppStateChange(state => {
      // In a pocket nobody thinks of it, nor when they take the phone out again.
      // The question whether the app may listen covers it, too: then there is none yet.
      if (state === 'background' && this.mic) this.closeMic()
      if (state !== 'active') return
      void this.checkPermission()
      checkVoiceRoute()
    })
    const ends = [
      mesh.subscribe(() => this.follow(mesh.snapshot(), me)),
      subscribePeerPrefs(this.readVolumes),
      onMicrophoneTaken(this.apply),
      () => away.remove(),
    ]
    atTables.add(this)
    return () => {
      atTables.delete(this)
      this.closeMic()
      // The last goodbye is still to change what is shown.
      mesh.close()
      for (const end of ends) end()
      this.mesh = undefined
      this.rest?.()
      this.store.set(START)
    }
  }

  /** `isInFront`: whether the table is. Under another page the others are heard on, and hear nobody. */
  update = (input: VoiceInput, isInFront = true) => {
    this.input = input
    this.isInFront = isInFront
    if (!input.enabled) this.isStopped = false
    this.apply()
  }

  /** With whom this table wants to talk. */
  setPeers = (dids: readonly string[]) => {
    if (dids.join() === this.peers.join()) return
    this.peers = dids
    this.mesh?.setRequested(dids)
    this.readVolumes()
  }

  take = (from: string, data: unknown) => this.mesh?.take(from, data)

  /** Until the table has turned its voice off and on again. */
  stop = () => {
    this.isStopped = true
    this.apply()
  }

  /** False where something went wrong that the state doesn't tell: a refused permission stands there. */
  toggleMic = createOnce(async (): Promise<boolean> => {
    if (this.mic) {
      this.closeMic()
      return true
    }
    if (!this.mayTalk()) return true
    const isWanted = this.micWish.start()
    this.change({micBusy: true})
    try {
      const isDenied = (await askForMicrophone()) !== 'granted'
      if (isWanted()) this.change({micDenied: isDenied})
      if (!isDenied && isWanted()) await this.openMic(isWanted)
      return true
    } catch (error) {
      warn('game voice: the mic did not open', {error: scrubError(messageOf(error))})
      return false
    } finally {
      this.change({micBusy: false})
    }
  })

  toggleDeafened = () => {
    this.change({deafened: !this.store.get().deafened})
    this.applyGains()
  }

  private change(fields: Partial<VoiceState>) {
    this.store.set(state => ({...state, ...fields}))
  }

  private mayTalk = () => !!this.mesh && !!this.input?.enabled && !this.isStopped && this.isInFront

  private apply = () => {
    const {mesh, input} = this
    if (!mesh || !input) return
    if (!this.mayTalk()) this.closeMic()
    mesh.setHalted(this.isStopped || isMicrophoneTaken())
    mesh.setTalkers(input.talkers)
    mesh.setLineUp(input.lineUp)
    mesh.setEnabled(input.enabled)
    this.applyGains()
  }

  private readVolumes = () => {
    this.change({volumes: Object.fromEntries(this.peers.map(did => [did, peerPref(did)]))})
    this.applyGains()
  }

  private applyGains() {
    const {deafened, volumes} = this.store.get()
    const {me = '', positions} = this.input ?? {}
    for (const [did, pref] of Object.entries(volumes)) {
      const proximity = proximityGain(positions?.[me], positions?.[did])
      this.mesh?.setGain(did, peerGain({...pref, deafened, proximity}))
    }
  }

  /** The phone is in a call, and looks who speaks, only while there is somebody. */
  private follow({connected, heard, talkers}: VoiceMeshSnapshot, me: string) {
    this.change({connected, heard})
    if (!talkers.length) return this.rest?.()
    if (this.rest || !this.mesh) return
    const release = holdVoiceAudio()
    const stopPoll = pollLevels({mesh: this.mesh, me, isMicOn: () => !!this.mic})
    this.rest = () => {
      this.rest = undefined
      stopPoll()
      release()
    }
  }

  private async openMic(isWanted: () => boolean) {
    const [track] = (await capture({})).getAudioTracks()
    if (!isWanted()) {
      track.stop()
      return
    }
    this.mic = track
    track.addEventListener('ended', () => this.mic === track && this.closeMic())
    this.mesh?.setMic(track)
    this.change({micOn: true})
    keepMicOpened()
    checkVoiceRoute()
  }

  /** The phone's own mark of an open microphone goes out, too. */
  private closeMic() {
    this.micWish.cancel()
    if (!this.mic) return
    this.mesh?.setMic(undefined)
    this.mic.stop()
    this.mic = undefined
    this.change({micOn: false})
  }

  /** It may have been allowed in the phone's settings. */
  private async checkPermission() {
    if (!this.store.get().micDenied) return
    const now = await getMicrophonePermission().catch(() => undefined)
    if (now === 'granted') this.change({micDenied: false})
  }
}
