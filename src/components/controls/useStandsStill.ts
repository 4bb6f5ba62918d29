import {useEffect, useRef} from 'react'

const SETTLES_MS = 500

/**
 * For a press that takes something out of a row of `count`: the next one moves under the finger, and a second
 * tap isn't meant for it. It tells whether the row has stood still for a moment.
 */
export function useStandsStill(count: number) {
  const last = useRef({count, leftAt: Number.NEGATIVE_INFINITY})
  useEffect(() => {
    if (count < last.current.count) last.current.leftAt = performance.now()
    last.current.count = count
  }, [count])
  return () => performance.now() - last.current.leftAt > SETTLES_MS
}
