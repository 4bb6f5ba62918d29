import type {SharedValue} from 'react-native-reanimated'
import {mirrorWatch} from '@/state/shell/spine/context'

interface Clock {
  currentTimeSV: SharedValue<number>
  durationSV: SharedValue<number>
  /** The bar shows the watched video's place, too. */
  mirrorToSpine: boolean
}

/** The player's time, in seconds, for the lines that follow it. */
export function followTime(clock: Clock, currentTime: number, duration: number) {
  'worklet'
  clock.currentTimeSV.set(currentTime)
  if (duration !== 0) clock.durationSV.set(duration)
  if (clock.mirrorToSpine) mirrorWatch(currentTime, duration)
}
