import {useRef} from 'react'
import {useStable} from '@/base/useStable'

const SETTLED_AFTER = 300

interface Options {
  count: number
  isFetchingHistory: boolean
  onNearTop: () => void
  isNear: () => boolean
}

/**
 * Asks for older messages before the reader gets there. Apart, as the compiler keeps nothing of a view with functions
 * that call each other.
 */
export function useAskOlder({count, isFetchingHistory, onNearTop, isNear}: Options) {
  const asked = useRef({count: 0, grownAt: 0})
  /** For the next page, once for each; again only when a finger asks for it. */
  const askOlder = useStable((isAgain: boolean) => {
    const {count: before, grownAt} = asked.current
    // A list that opens stands at its top until it has found its end.
    if (!count || !grownAt || isFetchingHistory || (!isAgain && before === count)) return
    // The list still finds its place after the last page: another one would move it.
    const rest = grownAt + SETTLED_AFTER - Date.now()
    if (rest > 0) return void setTimeout(askIfNear, rest)
    asked.current.count = count
    onNearTop()
  })
  const askIfNear = useStable(() => {
    if (isNear()) askOlder(false)
  })
  const noteGrown = useStable(() => {
    asked.current.grownAt = Date.now()
    // A page can be too short to lead away from the top.
    setTimeout(askIfNear, SETTLED_AFTER)
  })
  return {askOlder, noteGrown}
}
