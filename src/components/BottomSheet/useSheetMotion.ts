import {useEffect, useEffectEvent} from 'react'
import {usePanGesture} from 'react-native-gesture-handler'
import {
  Easing,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSheetTouch} from '@/components/layer/useSheetTouch'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {BottomSheetSnapPoint, drawnHeight, landing, type Stops, topStop} from './snap'

interface Options extends Stops {
  /** The window's height, and how much of it no sheet covers. */
  window: number
  sky: number
  /** The sheet was measured, so that it knows how far to come up. */
  ready: boolean
  leaving: boolean
  /** The content keeps the sheet from being dragged. */
  locked: boolean
  onSnap: (point: BottomSheetSnapPoint) => void
  /** A finger has pushed the sheet away. */
  onPushedAway: () => void
  /** The sheet has left the screen. */
  onGone: () => void
}

/** Touches up here are on the sheet's own edge, whatever lies below it. */
const GRIP = 36
const SPRING = {stiffness: 420, damping: 38, mass: 1}

const spring = (velocity = 0) => {
  'worklet'
  return {...SPRING, velocity}
}

/** Everything that moves a sheet. The finger is followed on the UI thread. */
export function useSheetMotion({
  window,
  sky,
  ready,
  leaving,
  locked,
  rest,
  full,
  canGrow,
  canLeave,
  onSnap,
  onPushedAway,
  onGone,
}: Options) {
  /** The sheet's height above the bottom edge, as far as the finger has pulled it. */
  const pulled = useSharedValue(0)
  const speed = useSharedValue(0)
  const stops = useSharedValue<Stops>({rest, full, canGrow, canLeave})
  const held = useSharedValue(locked)
  const {scrolled, dragging, touch, wayDown, take, letGo, isOnHead, holds} = useSheetTouch(GRIP)
  /** The user has pulled it up. The keyboard, too, can leave no more than the full height. */
  const grown = useSharedValue(false)
  const {height: keyboard} = useReanimatedKeyboardAnimation()

  /** The sheet's upper edge. The keyboard raises the sheet, but not above the room that there is. */
  const top = useDerivedValue(() => {
    const now = stops.get()
    const height = drawnHeight(pulled.get(), now)
    const raised = Math.min(1, height / Math.max(1, now.rest)) * keyboard.get()
    const beyond = Math.max(0, height - topStop(now))
    return Math.max(window - height + raised, sky - beyond)
  })
  const shown = useDerivedValue(() => Math.min(1, pulled.get() / Math.max(1, stops.get().rest)))
  const below = useDerivedValue(() => {
    const now = stops.get()
    return Math.max(0, now.full - Math.max(pulled.get(), now.rest))
  })

  const snapped = useEffectEvent(onSnap)
  useEffect(() => held.set(locked), [locked, held])
  useEffect(() => {
    // Once it was told to, every sheet leaves.
    stops.set({rest, full, canGrow, canLeave: canLeave || leaving})
    if (!ready || leaving) return
    const isFull = full <= rest || (canGrow && grown.get())
    pulled.set(withSpring(isFull ? full : rest, spring()))
    snapped(isFull ? BottomSheetSnapPoint.Full : BottomSheetSnapPoint.Partial)
  }, [ready, leaving, rest, full, canGrow, canLeave, stops, pulled, grown])

  const gone = useEffectEvent(onGone)
  useEffect(() => {
    if (!leaving) return
    const over = () => gone()
    const left = pulled.get()
    const hurried = speed.get() > 0 ? (1000 * left) / speed.get() : 200
    const duration = Math.max(80, Math.min(200, hurried))
    pulled.set(withTiming(0, {duration, easing: Easing.out(Easing.quad)}, () => scheduleOnRN(over)))
  }, [leaving, pulled, speed])

  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: touch,
    onTouchesMove: event => {
      'worklet'
      const down = wayDown(event)
      if (!down || (held.get() && scrolled.get() <= 1)) return
      if (isOnHead() || down > 0 || pulled.get() < topStop(stops.get()) - 1) take(event)
    },
    onUpdate: event => {
      'worklet'
      const atTop = pulled.get() >= topStop(stops.get())
      if (atTop && !isOnHead() && (scrolled.get() > 1 || event.changeY < 0)) return
      pulled.set(pulled.get() - event.changeY)
    },
    onDeactivate: event => {
      'worklet'
      const now = stops.get()
      // Beyond its stops a sheet stands elsewhere than the finger has pulled it.
      pulled.set(drawnHeight(pulled.get(), now))
      const to = landing(pulled.get(), event.velocityY, now)
      if (to === BottomSheetSnapPoint.Hidden) {
        speed.set(event.velocityY)
        scheduleOnRN(onPushedAway)
        return
      }
      const isFull = to === BottomSheetSnapPoint.Full
      grown.set(isFull && now.full > now.rest)
      pulled.set(withSpring(isFull ? now.full : now.rest, spring(-event.velocityY)))
      scheduleOnRN(onSnap, to)
    },
    onFinalize: letGo,
  })

  const grow = () => {
    if (!canGrow || grown.get() || full <= rest) return
    grown.set(true)
    pulled.set(withSpring(full, spring()))
    onSnap(BottomSheetSnapPoint.Full)
  }

  return {pan, top, shown, below, scrolled, dragging, holds, grow}
}
