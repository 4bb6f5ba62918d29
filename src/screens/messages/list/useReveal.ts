import {useEffect, useRef} from 'react'
import {useSharedValue, withTiming} from 'react-native-reanimated'

const FADE = {duration: 120}
const LATEST_MS = 500

interface Options {
  hasRows: boolean
  /** What stands in the first messages is there: none will grow any more. */
  isComplete: boolean
  isDrawn: () => boolean
}

const afterTwoFrames = (run: () => void) =>
  requestAnimationFrame(() => requestAnimationFrame(() => run()))

/** A conversation shows itself once its first messages have their place. */
export function useReveal({hasRows, isComplete, isDrawn}: Options) {
  const reveal = useSharedValue(0)
  const isRevealed = useRef(false)
  const show = (isLate = false) => {
    if (isRevealed.current || !(isComplete || isLate)) return
    isRevealed.current = true
    reveal.set(withTiming(1, FADE))
  }
  // Whatever comes in between, nobody looks at an empty page for long.
  useEffect(() => {
    if (!hasRows) return
    const late = setTimeout(show, LATEST_MS, true)
    return () => clearTimeout(late)
  }, [hasRows])
  useEffect(() => {
    if (isComplete && isDrawn()) afterTwoFrames(show)
  }, [isComplete])
  return {
    reveal,
    show,
    showSoon: () => void afterTwoFrames(show),
    isRevealed: () => isRevealed.current,
  }
}
