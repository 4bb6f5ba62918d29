import {useEffect} from 'react'
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

const PULSE_MS = 1600
const PULSE_MID = 0.7
const PULSE_AMP = 0.3

/** Runs from 0 to 1 again and again, for what is still loading. Below 0 it rests. */
export function usePulse(isActive: boolean): SharedValue<number> {
  const {reduceMotionEnabled} = useA11y()
  const pulse = useSharedValue(-1)
  const moves = isActive && !reduceMotionEnabled
  useEffect(() => {
    if (!moves) return
    pulse.set(0)
    pulse.set(withRepeat(withTiming(1, {duration: PULSE_MS, easing: Easing.linear}), -1))
    return () => {
      cancelAnimation(pulse)
      pulse.set(-1)
    }
  }, [pulse, moves])
  return pulse
}

/** How strong a placeholder is drawn. What comes `later` follows the first by that share of a beat. */
export function pulseOpacity(pulse: number, later = 0) {
  'worklet'
  return pulse < 0 ? 1 : PULSE_MID + PULSE_AMP * Math.cos(2 * Math.PI * (pulse - later))
}
