import {requireOptionalNativeModule} from 'expo'
import {getAvailableVoicesAsync, maxSpeechInputLength, speak, stop} from 'expo-speech'

export interface SystemVoice {
  identifier: string
  name: string
  /** In the form "fr-FR". */
  language: string
  /** "Enhanced" for the better ones. */
  quality: string
}

export interface Saying {
  voice: SystemVoice
  onDone(): void
  /** It was stopped, or failed. */
  onCut(): void
}

export interface Mouth {
  /** The longest text that it takes. */
  longest: number
  voices(): Promise<SystemVoice[]>
  speak(text: string, saying: Saying): void
  stop(): Promise<void>
}

const languageOf = (tag: string) => tag.split(/[-_]/)[0]

let found: Mouth | null | undefined

const find = (): Mouth | null =>
  requireOptionalNativeModule('ExpoSpeech')
    ? {
        longest: maxSpeechInputLength,
        voices: getAvailableVoicesAsync,
        speak: (text, {voice, onDone, onCut}) =>
          speak(text, {
            // Android takes a language without its country here.
            voice: voice.identifier,
            language: languageOf(voice.language),
            onDone,
            onStopped: onCut,
            onError: onCut,
          }),
        stop,
      }
    : null

/** What reads texts aloud; nothing in a build without it. */
export function mouth(): Mouth | null {
  if (found === undefined) found = find()
  return found
}
