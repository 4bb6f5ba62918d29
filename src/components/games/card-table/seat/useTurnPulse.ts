import {useEffect} from 'react'
import {
  cancelAnimation,
  Easing,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** Breathes while it is the seat's turn. */
export function useTurnPulse(isTurn: boolean) {
  const pulse = useSharedValue(0)
  const moves = useIsScreenInFront() && isTurn
  useEffect(() => {
    if (!moves) return
    const leg = {duration: 900, easing: Easing.inOut(Easing.sin)}
    // Each round begins where the first one did.
    pulse.set(0.55)
    pulse.set(withRepeat(withSequence(withTiming(1, leg), withTiming(0.55, leg)), -1))
    return () => {
      cancelAnimation(pulse)
      pulse.set(withTiming(0, {duration: 220}))
    }
  }, [moves, pulse])
  return pulse
}
