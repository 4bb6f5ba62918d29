/*
 * Listens to the state of one quote by its id, so a new source object with the same id keeps its
 * subscription.
 */
import {useEffect, useState} from 'react'
import {IDLE, type QuoteAudioSource, subscribeQuoteAudio} from './quote-audio'

/** How the sound of a quote stands. */
export function useQuoteAudioState(source: QuoteAudioSource | undefined) {
  const [state, setState] = useState(IDLE)
  const id = source?.id
  useEffect(() => {
    if (id) return subscribeQuoteAudio({id}, setState)
  }, [id])
  // State left from an earlier quote must not show once the source is gone.
  return id ? state : IDLE
}
