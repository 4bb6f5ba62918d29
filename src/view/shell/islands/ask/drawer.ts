import {usePanGesture} from 'react-native-gesture-handler'
import {cancelAnimation, Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {dismissKeyboard} from '@/platform/keyboard/views'

const EASING = Easing.out(Easing.cubic)
const BY_CODE = {duration: 280, easing: EASING}
const BY_HAND = {duration: 240, easing: EASING}
/** Points a second from which on a flick decides. */
const FLICK = 500
const SLOP = 12
const NEVER = 10_000

/** Whether a swipe that ends at `at` leaves the drawer open. `velocity` runs as one reads. */
export function settlesOpen(at: number, velocity: number): boolean {
  'worklet'
  if (Math.abs(velocity) > FLICK) return velocity > 0
  return at > 0.5
}

interface Options {
  width: number
  /** 1 where one reads from the left. */
  sign: number
  /** It begins to move. */
  onStart: () => void
  /** It has come to rest. */
  onSettled: (open: boolean) => void
}

/** The drawer's place, from 0 when it is closed to 1, with the ways to move it. */
export function useDrawerMotion({width, sign, onStart, onSettled}: Options) {
  const at = useSharedValue(0)
  const from = useSharedValue(0)

  const moveDrawer = (to: 0 | 1) => {
    if (to === 1) {
      dismissKeyboard()
      onStart()
    }
    at.set(
      withTiming(to, BY_CODE, finished => {
        'worklet'
        if (finished) scheduleOnRN(onSettled, to === 1)
      }),
    )
  }
  // Made by a function: the worklets' compiler takes no object that is spread into another.
  const swipeOver = (activeOffsetX: [number, number]) => ({
    activeOffsetX,
    failOffsetY: [-SLOP, SLOP] as [number, number],
    onActivate() {
      'worklet'
      cancelAnimation(at)
      from.set(at.get())
      scheduleOnRN(onStart)
    },
    onUpdate({translationX}: {translationX: number}) {
      'worklet'
      at.set(Math.min(1, Math.max(0, from.get() + (sign * translationX) / width)))
    },
    onDeactivate({velocityX}: {velocityX: number}) {
      'worklet'
      const open = settlesOpen(at.get(), sign * velocityX)
      at.set(
        withTiming(open ? 1 : 0, BY_HAND, finished => {
          'worklet'
          if (finished) scheduleOnRN(onSettled, open)
        }),
      )
    },
  })
  // Beside the drawer a swipe can only bring it out.
  const outwards: [number, number] = sign > 0 ? [-NEVER, SLOP] : [-SLOP, NEVER]
  return {
    at,
    moveDrawer,
    onDrawer: usePanGesture(swipeOver([-SLOP, SLOP])),
    onThread: usePanGesture(swipeOver(outwards)),
  }
}
