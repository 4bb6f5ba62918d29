import {type ReactNode, useEffect, useRef} from 'react'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

/** How far a heading rises into its place, and how far it drifts as it gives it up. */
const SETTLE_IN = 10
const DRIFT_OUT = 8
const SWAP = {duration: 220, easing: Easing.out(Easing.cubic)}

/** For what becomes the heading in its place, or stops being it. */
export function useSwapStyle(isHeading: boolean, start = isHeading ? 1 : 0) {
  const {reduceMotionEnabled} = useA11y()
  const progress = useSharedValue(start)
  const heading = useSharedValue(isHeading ? 1 : 0)
  const begun = useRef<number | undefined>(start)
  useEffect(() => {
    const goal = isHeading ? 1 : 0
    // It is there as it begins, and needs no animation.
    if (begun.current !== goal) {
      heading.set(goal)
      progress.set(withTiming(goal, SWAP))
    }
    begun.current = undefined
  }, [heading, progress, isHeading])
  const way = reduceMotionEnabled ? 0 : 1
  return useAnimatedStyle(() => {
    const left = way * (1 - progress.get())
    return {
      opacity: progress.get(),
      transform: [{translateY: heading.get() === 1 ? left * SETTLE_IN : -left * DRIFT_OUT}],
    }
  })
}

/** Fades and settles in once, as it is mounted. */
export const SettleIn = ({children}: {children: ReactNode}) => (
  <Animated.View style={useSwapStyle(true, 0)}>{children}</Animated.View>
)
