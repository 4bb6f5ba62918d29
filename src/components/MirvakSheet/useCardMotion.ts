import {useEffect, useEffectEvent, useState} from 'react'
import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {
  Easing,
  useAnimatedReaction,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSheetTouch} from '@/components/layer/useSheetTouch'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {SHEET} from './metrics'
import {dragEnd, layCard, settleTime} from './motion'

interface Options {
  open: boolean
  low: number
  high: number
  full: number
  onClose: () => void
  onGone: () => void
  onGrown: (isGrown: boolean) => void
}

const EASE = Easing.out(Easing.cubic)

const curve = (duration: number) => {
  'worklet'
  return {duration, easing: EASE}
}

/** Everything that moves a sheet's card. The finger is followed on the UI thread. */
export function useCardMotion({open, low, high, full, onClose, onGone, onGrown}: Options) {
  const grown = useSharedValue(0)
  const drag = useSharedValue(0)
  /** How much of the card is below the screen's edge while it comes and goes, 0 to 1. */
  const fall = useSharedValue(1)
  const pace = useSharedValue(0)
  const lowNow = useSharedValue(low)
  const highNow = useSharedValue(high)
  const {scrolled, dragging, touch, wayDown, take, letGo, isOnHead, holds} = useSheetTouch(
    SHEET.HEAD_H,
  )
  /** The way that the finger had gone before the card was its own. */
  const held = useSharedValue(0)
  const {height: keyboard} = useReanimatedKeyboardAnimation()

  // A value, not a function: what is read inside a function would move nothing when it changes.
  const room = useDerivedValue(() => ({
    low: lowNow.get(),
    high: highNow.get(),
    full,
    keyboard: -keyboard.get(),
  }))
  const place = useDerivedValue(() => {
    const {height, shift} = layCard(room.get(), grown.get(), drag.get())
    const fallen = fall.get() * height
    return {height, shift: fallen > 0 ? Math.max(shift, fallen) : shift}
  })

  useEffect(() => {
    // A page that sizes the sheet is measured just after the sheet starts to come up.
    const coming = fall.get() > 0
    lowNow.set(coming ? low : withTiming(low, curve(240)))
    highNow.set(coming ? high : withTiming(high, curve(240)))
  }, [low, high, fall, lowNow, highNow])

  const gone = useEffectEvent(onGone)
  useEffect(() => {
    if (open) {
      fall.set(withTiming(0, curve(320)))
      return
    }
    const over = () => gone()
    const way = (1 - fall.get()) * place.get().height
    fall.set(
      withTiming(1, curve(Math.min(280, settleTime(way, pace.get()))), finished => {
        if (finished) scheduleOnRN(over)
      }),
    )
  }, [open, fall, pace, place])

  useAnimatedReaction(
    () => grown.get() > 0.5,
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(onGrown, now)
    },
  )

  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: touch,
    onTouchesMove: event => {
      'worklet'
      const down = wayDown(event)
      if (!down) return
      const canGrow = grown.get() < 0.5 && highNow.get() > lowNow.get()
      if (!isOnHead() && down < 0 && !canGrow) return GestureStateManager.fail(event.handlerTag)
      take(event)
    },
    onActivate: event => {
      'worklet'
      held.set(event.translationY)
      scheduleOnRN(letGoOfPresses)
    },
    onUpdate: event => {
      'worklet'
      drag.set(event.translationY - held.get())
    },
    onDeactivate: event => {
      'worklet'
      const {velocityY} = event
      const end = dragEnd(drag.get(), velocityY, grown.get())
      pace.set(velocityY)
      if (end === 'leave') {
        // The card waits where it was let go for its owner to close it, and comes back if he doesn't.
        const {height, shift} = layCard(room.get(), grown.get(), drag.get())
        fall.set(shift / height)
        fall.set(withDelay(160, withTiming(0, curve(240))))
        drag.set(withTiming(0, {duration: 180}))
        scheduleOnRN(onClose)
        return
      }
      const to = end === 'grow' ? 1 : end === 'shrink' ? 0 : grown.get() > 0.5 ? 1 : 0
      const now = layCard(room.get(), grown.get(), drag.get())
      const then = layCard(room.get(), to, 0)
      const timing = curve(settleTime(now.height - now.shift - then.height, velocityY))
      grown.set(withTiming(to, timing))
      drag.set(withTiming(0, timing))
    },
    onFinalize: letGo,
  })

  const [controls] = useState(() => {
    const go = (to: number) => () => {
      grown.set(withTiming(to, curve(280)))
    }
    return {grow: go(1), shrink: go(0)}
  })
  return {...controls, pan, place, scrolled, dragging, holds}
}
