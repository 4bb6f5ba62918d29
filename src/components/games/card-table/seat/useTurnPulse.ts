import {useEffect} from 'react'
import {
  cancelAnimation,
  Easing,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'

/** Breathes while it is the seat's turn. */
export function useTurnPulse(isTurn: boolean) {
  const pulse = useSharedValue(0)
  useEffect(() => {
    if (!isTurn) {
      cancelAnimation(pulse)
      pulse.set(withTiming(0, {duration: 220}))
      return
    }
    const leg = {duration: 900, easing: Easing.inOut(Easing.sin)}
    pulse.set(withRepeat(withSequence(withTiming(1, leg), withTiming(0.55, leg)), -1))
  }, [isTurn, pulse])
  return pulse
}
