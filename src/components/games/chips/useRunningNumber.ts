/*
 * Eases a shown number towards its target, one step per animation frame. The ref holds the number
 * reached, so a target that changes midway continues from there.
 */
import {useEffect, useRef, useState} from 'react'

const DURATION_MS = 650

/** Runs from the number that is shown to a new one, and never jumps. */
export function useRunningNumber(target: number, duration = DURATION_MS): number {
  const [shown, setShown] = useState(target)
  const last = useRef(target)
  useEffect(() => {
    if (last.current === target) return
    const from = last.current
    const start = performance.now()
    let frame = requestAnimationFrame(function step() {
      const done = Math.min(1, (performance.now() - start) / duration)
      // Fast at first, then slower: from 100 to 200, half the time gives 1 - 0.125 = 0.875,
      // rounded to 188.
      last.current = Math.round(from + (target - from) * (1 - (1 - done) ** 3))
      setShown(last.current)
      if (done < 1) frame = requestAnimationFrame(step)
    })
    return () => cancelAnimationFrame(frame)
  }, [target, duration])
  return shown
}
