/*
 * Lays a hearing's callbacks into `preview.speech`, through which words and the end are brought.
 * There is room for one hearing: a new one replaces the last, and `speech.end` shows whose turn it
 * is.
 */
import {preview} from '../preview'
import type {Ears} from './ears'

/** Hears what `preview.speech` is told to bring. */
const fake: Ears = {
  listen({continuous, onWords, onEnd}) {
    const {speech} = preview
    if (!speech) throw new Error('No ears')
    const leave = () => {
      speech.partial = undefined
      speech.final = undefined
      speech.end = undefined
    }
    const end = () => {
      leave()
      onEnd()
    }
    speech.partial = words => onWords(words, false)
    speech.final = words => {
      onWords(words, true)
      // `onWords` may itself have stopped this hearing or begun another.
      if (!continuous && speech.end === end) end()
    }
    speech.end = end
    return () => {
      if (speech.end === end) leave()
    }
  },
  isListening: async () => !!preview.speech?.end,
}

export const ears = (): Ears | null => (preview.speech ? fake : null)
