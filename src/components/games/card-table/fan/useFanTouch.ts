import {
  useCompetingGestures,
  useLongPressGesture,
  usePanGesture,
  useTapGesture,
} from 'react-native-gesture-handler'
import {useSharedValue, withSpring, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {FanMotion, Slot} from './useFanMotion'

/** Where a card is at some moment, and how large. */
export interface CardPlace extends Slot {
  scale: number
}

/** So far a lifted card rises. */
export const RISE = 26
const HOLD_MS = 450
const DRAG_FROM = 8
const FLING_SHARE = 0.42
const FLING_SPEED = 900

interface Options {
  motion: FanMotion
  height: number
  /** Both tell where the card was when it left the hand. */
  onTap: (at?: CardPlace) => void
  onFling: (at?: CardPlace) => void
  onHold?: () => void
}

/** What a finger does with a card of the hand: a tap, a long one, or a throw onto the table. */
export function useFanTouch({motion, height, onTap, onFling, onHold}: Options) {
  const {x, y, rot, scale, lift} = motion
  const drag = useSharedValue(0)
  /** 1 while a finger is on it: it answers before anybody knows what the finger wants. */
  const held = useSharedValue(0)
  const here = (): CardPlace => {
    'worklet'
    const up = lift.get()
    return {
      x: x.get(),
      y: y.get() - RISE * up + drag.get(),
      angle: rot.get() * (1 - 0.5 * up),
      scale: scale.get() * (1 + 0.06 * up),
    }
  }
  const tap = useTapGesture({
    maxDistance: DRAG_FROM,
    onBegin: () => {
      held.set(1)
    },
    onFinalize: () => {
      held.set(withTiming(0, {duration: 160}))
    },
    onActivate: () => {
      scheduleOnRN(onTap, here())
    },
  })
  const hold = useLongPressGesture({
    minDuration: HOLD_MS,
    enabled: !!onHold,
    onActivate: () => {
      if (onHold) scheduleOnRN(onHold)
    },
  })
  const pan = usePanGesture({
    activeOffsetY: -DRAG_FROM,
    failOffsetY: DRAG_FROM,
    onUpdate: ({translationY}) => {
      drag.set(Math.min(0, translationY))
    },
    onDeactivate: ({velocityY}) => {
      const isFlung = drag.get() < -FLING_SHARE * height || velocityY < -FLING_SPEED
      if (isFlung) scheduleOnRN(onFling, here())
      drag.set(withSpring(0, {mass: 1, damping: 18, stiffness: 220}))
    },
  })
  return {gesture: useCompetingGestures(pan, hold, tap), drag, held}
}
