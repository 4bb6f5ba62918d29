import {useEffect, useRef} from 'react'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'

const EASE = Easing.out(Easing.cubic)

/** 1 while `on`, else 0, and moving in between. */
export function useFollowing(on: boolean, duration: {on: number; off: number}) {
  const value = useSharedValue(on ? 1 : 0)
  const ms = on ? duration.on : duration.off
  const start = useRef<boolean | undefined>(on)
  useEffect(() => {
    // It is there as it begins, and needs no animation.
    if (start.current !== on) value.set(withTiming(on ? 1 : 0, {duration: ms, easing: EASE}))
    start.current = undefined
  }, [value, on, ms])
  return value
}
