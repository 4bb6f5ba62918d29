import {useEffect, useRef} from 'react'
import {useSharedValue, withTiming} from 'react-native-reanimated'

const FADE = {duration: 120}
const LATEST_MS = 500
/** So many frames it has stood still. */
const AT_REST = 2

interface Options {
  hasRows: boolean
  /** What stands in the first messages is there: none will grow any more. */
  isComplete: boolean
  /** The rows in sight have their place. */
  isDrawn: () => boolean
}

/** A conversation shows itself once its first messages have their place. */
export function useReveal({hasRows, isComplete, isDrawn}: Options) {
  const reveal = useSharedValue(0)
  const isRevealed = useRef(false)
  const show = () => {
    if (isRevealed.current) return
    isRevealed.current = true
    reveal.set(withTiming(1, FADE))
  }
  // Whatever comes in between, nobody looks at an empty page for long.
  useEffect(() => {
    if (!hasRows) return
    const late = setTimeout(show, LATEST_MS)
    return () => clearTimeout(late)
  }, [hasRows])
  // A slow phone draws in several steps, and between them the rows lie where they don't belong.
  useEffect(() => {
    if (!hasRows || !isComplete) return
    let still = 0
    let frame = requestAnimationFrame(function look() {
      still = isDrawn() ? still + 1 : 0
      if (still > AT_REST) show()
      else if (!isRevealed.current) frame = requestAnimationFrame(look)
    })
    return () => cancelAnimationFrame(frame)
  }, [hasRows, isComplete])
  return {reveal, isRevealed: () => isRevealed.current}
}
