import {useEffect} from 'react'
import {useSharedValue, withRepeat, withTiming} from 'react-native-reanimated'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** Goes from 0 to 1 and back without end while it is on and can be seen, and rests at 0 otherwise. */
export function useSwing(isOn: boolean, {each, rest = 0}: {each: number; rest?: number}) {
  const swing = useSharedValue(0)
  const moves = useIsScreenInFront() && isOn
  useEffect(() => {
    swing.set(
      moves
        ? withRepeat(withTiming(1, {duration: each}), -1, true)
        : withTiming(0, {duration: rest}),
    )
  }, [moves, each, rest, swing])
  return swing
}
