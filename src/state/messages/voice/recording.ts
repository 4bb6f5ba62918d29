import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createOnce} from '@/base/once'
import {createStore} from '@/base/store'
import {LONGEST_VOICE_SECONDS, SHORTEST_VOICE_SECONDS} from '@/lib/messages/limits'
import {condenseLevels, levelOf} from '@/lib/messages/waveform'
import {AudioSessionManager} from '@/lib/player/session'
import {logger} from '@/logger'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {type Recorder, startRecorder} from '@/platform/audio'
import {releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'
import {takeMicrophone} from '@/state/microphone'
import {isVoicePlaying} from './player'

/** A finished recording. */
export interface VoiceRecording {
  uri: string
  /** In seconds. */
  duration: number
  waveform: number[]
}

const OWNER = 'voice-recording'
const LEVEL_MS = 100
const MOST_LEVELS = 72

interface State {
  isRecording: boolean
  /** It was spoken, and its file is on the way. */
  isEnding?: boolean
  /** The field that it is spoken into. */
  field?: object
  /** In seconds. */
  duration: number
  /** One every tenth of a second, the newest last. */
  levels: readonly number[]
}

const SILENCE: State = {isRecording: false, duration: 0, levels: []}

/** The phone has one microphone, so there is one recording at a time. */
const state = createStore(SILENCE)

/** Of what is spoken into this field. No other one shows it, and can send it to somebody else. */
export const useRecordingOf = (field: object) =>
  state.useValue(now => (now.field === field ? now : SILENCE))

export const isRecordingElsewhere = (field: object) =>
  state.get().isRecording && state.get().field !== field

let running: {recorder: Recorder; end(): void; handBack(): void} | undefined
/** The field of the last one, also before the microphone is ready. */
let speaker: object | undefined
/** Whoever lets go before the microphone is ready wants no recording. */
const wish = createLatest()

const pauses = new Set<object>()

/** While somebody is asked about the recording, or sees another page. Returns what lets it go on. */
export function pauseRecording() {
  const pause = {}
  pauses.add(pause)
  return () => {
    pauses.delete(pause)
  }
}

/**
 * Nothing is recorded while the app is away, nor after five minutes: it waits to be sent, and the microphone
 * is others' until it goes on.
 */
function follow(recorder: Recorder, onRest: (isResting: boolean) => void) {
  let isPaused = false
  const read = () => {
    const {duration, decibels} = recorder.read()
    const wanted =
      pauses.size > 0 ||
      getCurrentState() !== 'active' ||
      duration >= LONGEST_VOICE_SECONDS ||
      // It would be heard in the recording.
      isVoicePlaying()
    if (wanted !== isPaused) {
      isPaused = wanted
      if (wanted) recorder.pause()
      onRest(wanted)
      if (!wanted) recorder.resume()
    }
    if (isPaused) return
    const levels = [...state.get().levels, levelOf(decibels)]
    const {field} = state.get()
    const length = Math.min(duration, LONGEST_VOICE_SECONDS)
    state.set({isRecording: true, field, duration: length, levels})
  }
  const timer = setInterval(read, LEVEL_MS)
  // Its timers may sleep before the next level.
  const away = onAppStateChange(read)
  return () => {
    clearInterval(timer)
    away.remove()
  }
}

export const startRecording = createOnce(async (field?: object) => {
  if (running) return
  speaker = field
  const isWanted = wish.start()
  // First of all: a table's voices change the phone's sound when they end.
  let freeMicrophone = takeMicrophone()
  requestAudioFocus(OWNER)
  const handBack = () => {
    freeMicrophone()
    releaseAudioFocus(OWNER)
  }
  try {
    await AudioSessionManager.configureForRecording()
    const recorder = await startRecorder()
    if (!isWanted()) {
      await recorder.stop()
      return await AudioSessionManager.configureForPlayback()
    }
    state.set({...SILENCE, isRecording: true, field})
    const onRest = (isResting: boolean) => {
      if (isResting) freeMicrophone()
      else {
        freeMicrophone = takeMicrophone()
        // A talk may have been opened meanwhile.
        requestAudioFocus(OWNER)
      }
    }
    running = {recorder, end: follow(recorder, onRest), handBack}
  } finally {
    if (!running) handBack()
  }
})

async function end(): Promise<VoiceRecording | undefined> {
  wish.cancel()
  if (!running) return
  const {recorder, end: unfollow, handBack} = running
  running = undefined
  unfollow()
  const {duration, levels, field} = state.get()
  const ending = {...SILENCE, field, isEnding: true}
  state.set(ending)
  let uri: string | undefined
  try {
    uri = await recorder.stop()
    await AudioSessionManager.configureForPlayback()
  } finally {
    state.set(now => (now === ending ? SILENCE : now))
    handBack()
  }
  return uri ? {uri, duration, waveform: condenseLevels(levels, MOST_LEVELS)} : undefined
}

/** Gives nothing when there is nothing to send. */
export async function stopRecording(): Promise<VoiceRecording | undefined> {
  const recording = await end()
  return recording && recording.duration >= SHORTEST_VOICE_SECONDS ? recording : undefined
}

/** Whatever it has of a file is the system's to clear away. That of another field goes on. */
export async function cancelRecording(field = speaker): Promise<void> {
  if (field !== speaker) return
  try {
    await end()
  } catch (error) {
    logger.error('Recording not ended', {safeMessage: String(error)})
  }
}

registerAccountReset('a recording', () => void cancelRecording())
