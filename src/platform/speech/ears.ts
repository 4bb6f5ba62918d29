import {requireOptionalNativeModule} from 'expo'
import {ExpoSpeechRecognitionModule as recogniser} from 'expo-speech-recognition'
import {isRealPhone} from '../hardware'

export interface Hearing {
  /** In the form "fr-FR". */
  lang: string
  /** Goes on behind the end of a sentence. */
  continuous: boolean
  onWords(words: string, isFinal: boolean): void
  onEnd(): void
}

export interface Ears {
  /** Gives what ends it. */
  listen(hearing: Hearing): () => void
  isListening(): Promise<boolean>
}

const native: Ears = {
  listen({lang, continuous, onWords, onEnd}) {
    let hasBegun = false
    const begin = () => {
      hasBegun = true
    }
    const heard = [
      recogniser.addListener('start', begin),
      recogniser.addListener('nomatch', begin),
      recogniser.addListener('result', ({results, isFinal}) => {
        begin()
        onWords(results[0]?.transcript ?? '', isFinal)
      }),
      recogniser.addListener('error', () => {
        begin()
        onEnd()
      }),
      recogniser.addListener('end', () => {
        // The end of the one before can come late.
        if (!hasBegun) return
        // What is said to the next listener is not for this one.
        leave()
        onEnd()
      }),
    ]
    function leave() {
      for (const one of heard) one.remove()
    }
    try {
      recogniser.start({lang, continuous, interimResults: true, addsPunctuation: true})
    } catch (error) {
      leave()
      throw error
    }
    return () => {
      try {
        recogniser.stop()
      } catch {
        // It had ended by itself.
      }
      leave()
    }
  },
  // One that was stopped after its end stays "stopping".
  isListening: async () => ['starting', 'recognizing'].includes(await recogniser.getStateAsync()),
}

let found: Ears | null | undefined

function find(): Ears | null {
  try {
    const isThere = !!requireOptionalNativeModule('ExpoSpeechRecognition') && isRealPhone()
    return isThere && recogniser.isRecognitionAvailable() ? native : null
  } catch {
    return null
  }
}

/** What turns speech into text; nothing where the phone can't. */
export function ears(): Ears | null {
  if (found === undefined) found = find()
  return found
}
