import {
  AudioModule,
  getRecordingPermissionsAsync,
  type RecordingOptions,
  requestRecordingPermissionsAsync,
  setAudioModeAsync,
} from 'expo-audio'
import type {PermissionAnswer} from './permission'

const answerOf = ({status}: {status: string}) => status as PermissionAnswer

export const getMicrophonePermission = async () => answerOf(await getRecordingPermissionsAsync())

export const askForMicrophone = async () => answerOf(await requestRecordingPermissionsAsync())

export interface AudioMode {
  allowsRecording?: boolean
  /** Others may go on playing beside it. */
  mixes?: boolean
  /** Others go on more quietly. */
  ducks?: boolean
  /** It is heard when the app is left, too. */
  playsInBackground?: boolean
}

let isKept = false

/** What is heard goes on when the app is left, whatever mode others ask for meanwhile. */
export function keepInBackground(isOn: boolean) {
  isKept = isOn
}

let isInCall = false
/** What others asked for during the call. */
let wished: AudioMode | undefined

/** Any mode would take the sound of a call to the loudspeaker: until the call has ended, none is set. */
export function leaveAudioToCall(isOn: boolean) {
  isInCall = isOn
  if (isOn || !wished) return
  void setAudioMode(wished).catch(() => {})
  wished = undefined
}

/** Everything is heard with the ringer off, and nothing once the app is left unless it asks for that. */
export async function setAudioMode(mode: AudioMode) {
  if (isInCall) {
    wished = mode
    return
  }
  const {allowsRecording = false, mixes = false, ducks = false, playsInBackground = false} = mode
  await setAudioModeAsync({
    allowsRecording,
    playsInSilentMode: true,
    shouldPlayInBackground: playsInBackground || isKept,
    interruptionMode: ducks ? 'duckOthers' : mixes ? 'mixWithOthers' : 'doNotMix',
  })
}

export interface Recorder {
  /** How long the recording is by now, in seconds, and how loud it is: 0 decibels at the most. */
  read(): {duration: number; decibels: number}
  pause(): void
  resume(): void
  /** Ends it, and gives the address of its file: MPEG-4 audio. */
  stop(): Promise<string | undefined>
}

/** One voice, as a message needs it: about 240 kilobytes a minute. */
const VOICE = {
  isMeteringEnabled: true,
  extension: '.m4a',
  sampleRate: 44100,
  numberOfChannels: 1,
  bitRate: 32000,
  outputFormat: 'mpeg4',
  audioEncoder: 'aac',
}

export async function startRecorder(): Promise<Recorder> {
  // The native part takes the phone's own options flat.
  const recorder = new AudioModule.AudioRecorder(VOICE as unknown as RecordingOptions)
  try {
    await recorder.prepareToRecordAsync()
    recorder.record()
  } catch (error) {
    recorder.release()
    throw error
  }
  return {
    read() {
      const {durationMillis, metering = -160} = recorder.getStatus()
      return {duration: durationMillis / 1000, decibels: metering}
    },
    pause: () => recorder.pause(),
    resume: () => recorder.record(),
    async stop() {
      try {
        // It tells no address when the file came to nothing.
        const ended = (await recorder.stop()) as {url?: string} | undefined
        return ended?.url
      } finally {
        recorder.release()
      }
    },
  }
}
