import {useEffect, useRef} from 'react'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {useWhileInFront} from '@/state/shell/navigation/in-front'

const EASE = Easing.out(Easing.cubic)

interface Duration {
  on: number
  off: number
}

/** 1 while `on`, else 0, and moving in between. */
export function useFollowing(on: boolean, duration: Duration) {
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

/** The same while the screen is in front, for which nothing is drawn. */
export function useFollowingInFront(on: boolean, {on: coming, off: going}: Duration) {
  const value = useSharedValue(on ? 1 : 0)
  useWhileInFront(() => {
    value.set(withTiming(1, {duration: coming, easing: EASE}))
    return () => value.set(withTiming(0, {duration: going, easing: EASE}))
  }, on)
  // It stands from the start, and may have to go before anything has begun.
  useEffect(() => {
    if (on) return () => value.set(withTiming(0, {duration: going, easing: EASE}))
  }, [value, on, going])
  return value
}
