import {useEffect, useState} from 'react'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'

const OUT = {duration: 110, easing: Easing.in(Easing.quad)}
const BACK = {duration: 170, easing: Easing.out(Easing.cubic)}

/** How far down the old content has slid when the new one takes its place. */
export const SWAP_DROP = 28

/**
 * Holds back a change of `key` until what shows now has gone. The user fades it by `slide` (0 at rest,
 * 1 away) and lowers it by `slide` times `SWAP_DROP`.
 */
export function useSlideSwap<Key>(key: Key) {
  const [shown, setShown] = useState<Key>(() => key)
  const slide = useSharedValue(0)
  useEffect(() => {
    if (Object.is(key, shown)) return slide.set(withTiming(0, BACK))
    const swap = () => setShown(() => key)
    slide.set(
      withTiming(1, OUT, finished => {
        if (finished) scheduleOnRN(swap)
      }),
    )
  }, [key, shown, slide])
  return {shown, slide}
}
