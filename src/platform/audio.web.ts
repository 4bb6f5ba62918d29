/*
 * Answers the app's audio calls in a browser from the shared preview object: the microphone
 * permission is read and asked for there, and audio modes are appended to a list. The recorder
 * captures no sound. It keeps a clock, derives a level from it, and makes a WAV of the same length
 * when stopped. The meter and the tone use the same loudness curve, so the levels shown while
 * recording match what is played afterwards.
 */
import type {AudioMode, Recorder} from './audio'
import {preview} from './preview'

export const getMicrophonePermission = async () => preview.permissions.microphone

export const askForMicrophone = async () => preview.ask('microphone')

export async function setAudioMode(mode: AudioMode): Promise<void> {
  preview.audioModes.push(mode)
}

/** A browser's sounds go on in any case. */
export function keepInBackground(_isOn: boolean) {}

export function leaveAudioToCall(_isOn: boolean) {}

const RATE = 8000

/** Syllables and pauses, from 0 to 1. */
const loudnessAt = (second: number) =>
  Math.abs(Math.sin(second * 5.3)) * (0.4 + 0.6 * Math.abs(Math.sin(second * 1.1)))

/** A tone that speaks for so many seconds. */
function toneOf(seconds: number): Blob {
  // One byte per sample: 2.5 seconds give 20000 samples, and a file of 20044 bytes with its head.
  const count = Math.round(seconds * RATE)
  const samples = Uint8Array.from({length: count}, (_, at) => {
    const second = at / RATE
    const pitch = 2 * Math.PI * (190 + 40 * Math.sin(second * 2.1)) * second
    // Samples of 8 bits are unsigned, with silence at 128. A swing of at most 60 keeps them
    // between 68 and 188, so none wraps around.
    return 128 + Math.round(60 * loudnessAt(second) * Math.sin(pitch))
  })
  const head = new DataView(new ArrayBuffer(44))
  const words = (at: number, text: string) =>
    new TextEncoder().encode(text).forEach((byte, index) => {
      head.setUint8(at + index, byte)
    })
  words(0, 'RIFF')
  // This size leaves out the first 8 bytes of the file: 44 - 8 = 36, plus the samples.
  head.setUint32(4, 36 + count, true)
  words(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, RATE, true)
  head.setUint32(28, RATE, true)
  head.setUint16(32, 1, true)
  head.setUint16(34, 8, true)
  words(36, 'data')
  head.setUint32(40, count, true)
  return new Blob([head.buffer, samples], {type: 'audio/wav'})
}

/** Nobody speaks to a browser that stands in for a phone: it hears a tone. */
export async function startRecorder(): Promise<Recorder> {
  if (preview.permissions.microphone !== 'granted') throw new Error('The microphone is not allowed')
  let before = 0
  let since: number | undefined = Date.now()
  // Three seconds, a pause of any length and two more seconds make 5: `before` holds the 3, and
  // `since` counts only the running stretch.
  const length = () => before + (since === undefined ? 0 : (Date.now() - since) / 1000)
  return {
    read() {
      const duration = length()
      return {duration, decibels: -60 * (1 - loudnessAt(duration))}
    },
    pause() {
      // To be read before `since` is cleared, or the running stretch would be lost. A second pause
      // adds nothing.
      before = length()
      since = undefined
    },
    resume() {
      // A resume while it runs keeps the old start, so no time is dropped.
      since ??= Date.now()
    },
    stop: async () => URL.createObjectURL(toneOf(length())),
  }
}
