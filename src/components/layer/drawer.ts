import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {cancelAnimation, Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {dismissKeyboard} from '@/platform/keyboard/views'

const EASING = Easing.out(Easing.cubic)
const BY_CODE = {duration: 280, easing: EASING}
const BY_HAND = {duration: 240, easing: EASING}
/** Points a second from which on a flick decides. */
const FLICK = 500
/** Less than the way after which a list takes a touch for its own. */
const SLOP = 6

interface Touches {
  allTouches: {absoluteX: number; absoluteY: number}[]
  handlerTag: number
}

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
  const start = useSharedValue({x: 0, y: 0, at: 0})
  const isMoving = useSharedValue(false)
  // Made by a function: the worklets' compiler takes no object that is spread into another.
  const swipeOver = (isOut: boolean) => ({
    manualActivation: true,
    onTouchesDown({allTouches}: Touches) {
      'worklet'
      const {absoluteX: x, absoluteY: y} = allTouches[0]!
      start.set({x, y, at: Date.now()})
    },
    // The way of the finger decides, not how far it came: a flick is far off with its first move.
    onTouchesMove({allTouches, handlerTag}: Touches) {
      'worklet'
      if (isMoving.get()) return
      const {absoluteX, absoluteY} = allTouches[0]!
      const outwards = sign * (absoluteX - start.get().x)
      const along = Math.abs(absoluteY - start.get().y)
      if (Math.max(Math.abs(outwards), along) < SLOP) return
      // Beside the drawer a swipe can only bring it out.
      if (Math.abs(outwards) <= along || (!isOut && outwards < 0)) {
        return GestureStateManager.fail(handlerTag)
      }
      isMoving.set(true)
      GestureStateManager.activate(handlerTag)
    },
    onActivate({translationX}: {translationX: number}) {
      'worklet'
      scheduleOnRN(letGoOfPresses)
      cancelAnimation(at)
      from.set(at.get() - (sign * translationX) / width)
      scheduleOnRN(onStart)
    },
    onUpdate({translationX}: {translationX: number}) {
      'worklet'
      at.set(Math.min(1, Math.max(0, from.get() + (sign * translationX) / width)))
    },
    onDeactivate({velocityX, translationX}: {velocityX: number; translationX: number}) {
      'worklet'
      // Of a flick that was over after a few moves nobody knows the speed at its end.
      const average = (1000 * translationX) / Math.max(1, Date.now() - start.get().at)
      const open = settlesOpen(at.get(), sign * (velocityX || average))
      at.set(
        withTiming(open ? 1 : 0, BY_HAND, finished => {
          'worklet'
          if (finished) scheduleOnRN(onSettled, open)
        }),
      )
    },
    onFinalize() {
      'worklet'
      isMoving.set(false)
    },
  })
  return {
    at,
    moveDrawer,
    onDrawer: usePanGesture(swipeOver(true)),
    onThread: usePanGesture(swipeOver(false)),
  }
}
