import {useIsFetching} from '@tanstack/react-query'
import {useEffect, useState} from 'react'

/** One answer can lead to the next question. */
const PAUSE_MS = 200

/**
 * Whether all has come that may name a next step: none takes the place of another that is read
 * already, and nobody is told that all is done before that is sure.
 */
export function useAllLoaded(): boolean {
  const isCalm = useIsFetching() === 0
  const [isKnown, setKnown] = useState(false)
  useEffect(() => {
    if (!isCalm) return
    const timer = setTimeout(() => setKnown(true), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [isCalm])
  return isKnown
}
