/*
 * Plays a voice without sound, so that the app can be seen to speak in a browser. `speak` leaves
 * its text in `preview.spoken` and sets `cut`, through which `stop` reaches the running timer.
 */
import {preview} from '../preview'
import type {Mouth, SystemVoice} from './mouth'

const voice = (language: string, name: string): SystemVoice => ({
  identifier: `${language}-local`,
  name,
  language,
  quality: 'Enhanced',
})
const VOICES = [voice('en-US', 'Ada'), voice('fr-FR', 'Colette'), voice('ar-SA', 'ليلى')]

const LASTS_MS = 300

let cut: (() => void) | undefined

/** Silent: it notes the words, and ends after a moment. */
const fake: Mouth = {
  longest: 4000,
  voices: async () => VOICES,
  speak(text, {onDone, onCut}) {
    preview.spoken.push(text)
    const timer = setTimeout(onDone, LASTS_MS)
    cut = () => {
      clearTimeout(timer)
      // Cleared before `onCut`, which may speak again and set a new one.
      cut = undefined
      onCut()
    }
  },
  async stop() {
    cut?.()
  },
}

export const mouth = (): Mouth | null => fake
