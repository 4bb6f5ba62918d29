import {useEffect, useEffectEvent, useRef} from 'react'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {exploreTabAt, tabAim} from '@/state/home/explore/scroll'
import {type PagerValues, TURN} from './motion'

/** Parts of the last page, which a swipe there goes through. */
export interface Steps {
  at: number
  count: number
  /** So many parts on; before the first and beyond the last there are none. */
  onStep: (by: number) => void
}

export interface Parts {
  at: number
  last: number
}

/** The last page's parts, if it has some: the row of tabs makes place for them. */
export function useParts(steps: Steps | null, {pos}: PagerValues) {
  const hasSteps = steps !== null
  const stepAt = steps?.at ?? 0
  const lastStep = (steps?.count ?? 0) - 1
  const parts = useSharedValue<Parts | null>(null)
  const follow = useEffectEvent((hadSteps: boolean) => {
    parts.set(hasSteps ? {at: stepAt, last: lastStep} : null)
    // The line sets out from where it belongs in the row that shows.
    if (hasSteps !== hadSteps) exploreTabAt.set(hasSteps ? stepAt : pos.get())
    else if (hasSteps) exploreTabAt.set(withTiming(stepAt, TURN))
    if (!hasSteps) exploreTabAt.set(withTiming(tabAim.to, TURN))
  })
  const had = useRef(false)
  useEffect(() => {
    follow(had.current)
    had.current = hasSteps
  }, [hasSteps, stepAt, lastStep])
  return parts
}
