import {type ReactNode, useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  GestureDetector,
  useCompetingGestures,
  useLongPressGesture,
  usePanGesture,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {FLYING} from '@/components/games/cards/motion'
import {SMALL_SPRING} from '@/components/kit/springs'
import {INK, MS, T} from '@/lib/games/look/table'
import {keyPress} from '@/platform/key-press'
import {useA11y} from '@/state/device/a11y'

export interface Slot {
  x: number
  y: number
  angle: number
}

/** Where a card is at some moment, and how large. */
export interface CardPlace extends Slot {
  scale: number
}

const HOLD_MS = 450
/** So far a lifted card rises. */
const RISE = 26
const DRAG_FROM = 8
const FLING_SHARE = 0.42
const FLING_SPEED = 900
const SPRING = {mass: 1, damping: 20, stiffness: 210}
const DEALT = {damping: 18, mass: 0.9, stiffness: 160}

interface Props {
  testID: string
  label: string
  hint?: string
  slot: Slot
  width: number
  height: number
  index: number
  /** Where the deal comes from, while there is one, and this card's turn in it. */
  from?: {x: number; y: number}
  dealAt?: number
  lifted: boolean
  dim?: boolean
  hinted?: boolean
  /** Each refusal is another number. */
  refused?: number
  face: ReactNode
  back: ReactNode
  /** By finger, both tell where the card was when it left the hand. */
  onTap: (at?: CardPlace) => void
  onFling: (at?: CardPlace) => void
  onHold?: () => void
}

/** A card in the player's hand. It follows the finger, and knows nothing of the rules. */
export function FanCard(props: Props) {
  const {testID, label, hint, slot, width, height, index, from, dealAt = 0} = props
  const {lifted, dim = false, hinted = false, refused = 0, face, back} = props
  const {onTap, onFling, onHold} = props
  const {reduceMotionEnabled: still} = useA11y()
  const isDealt = !!from && !still
  const x = useSharedValue(isDealt ? from.x : slot.x)
  const y = useSharedValue(isDealt ? from.y : slot.y)
  const rot = useSharedValue(isDealt ? 0 : slot.angle)
  const scale = useSharedValue(isDealt ? 0.5 : 1)
  const flip = useSharedValue(isDealt ? 0 : 1)
  const lift = useSharedValue(0)
  const drag = useSharedValue(0)
  /** 1 while a finger is on it: it answers before anybody knows what the finger wants. */
  const held = useSharedValue(0)
  const shake = useSharedValue(0)
  const glow = useSharedValue(0)
  const veil = useSharedValue(dim ? 1 : 0)

  const {x: toX, y: toY, angle} = slot
  // Only as it comes into the hand a card is dealt. After that it slides.
  useEffect(() => {
    if (!isDealt) return
    const delay = dealAt * MS.dealStep
    scale.set(withDelay(delay, withSpring(1, DEALT)))
    flip.set(
      withDelay(
        delay + 0.55 * MS.dealCard,
        withTiming(1, {duration: 260, easing: Easing.out(Easing.cubic)}),
      ),
    )
    x.set(withDelay(delay, withSpring(toX, DEALT)))
    y.set(withDelay(delay, withSpring(toY, DEALT)))
    rot.set(withDelay(delay, withSpring(angle, DEALT)))
  }, [])
  const isPlaced = useRef(!isDealt)
  useEffect(() => {
    if (!isPlaced.current) {
      isPlaced.current = true
      return
    }
    const to = (value: number) =>
      still ? withTiming(value, {duration: 120}) : withSpring(value, SPRING)
    x.set(to(toX))
    y.set(to(toY))
    rot.set(to(angle))
  }, [toX, toY, angle])

  useEffect(() => {
    lift.set(
      still
        ? Number(lifted)
        : withSpring(lifted ? 1 : 0, {...SMALL_SPRING, damping: 16, stiffness: 260}),
    )
  }, [lifted, still, lift])
  useEffect(() => {
    veil.set(withTiming(dim ? 1 : 0, {duration: 160}))
  }, [dim, veil])
  useEffect(() => {
    if (!hinted) {
      glow.set(withTiming(0, {duration: 200}))
      return
    }
    const leg = {duration: 520}
    glow.set(withRepeat(withSequence(withTiming(1, leg), withTiming(0.35, leg)), -1))
  }, [hinted, glow])
  useEffect(() => {
    if (!refused) return
    shake.set(
      withSequence(
        withTiming(-7, {duration: 50}),
        withTiming(7, {duration: 70}),
        withTiming(-4, {duration: 60}),
        withTiming(0, {duration: 60}),
      ),
    )
  }, [refused, shake])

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
  const gesture = useCompetingGestures(pan, hold, tap)

  const place = useAnimatedStyle(() => {
    const up = lift.get()
    const turn = Math.max(0.02, Math.abs(Math.cos((1 - flip.get()) * Math.PI)))
    const size = scale.get() * (1 + 0.06 * up + 0.03 * held.get())
    return {
      zIndex: index + (up > 0.5 ? 50 : 0),
      transform: [
        {translateX: x.get() - width / 2 + shake.get()},
        {translateY: y.get() - height / 2 - RISE * up + drag.get()},
        {rotate: `${rot.get() * (1 - 0.5 * up)}deg`},
        {scale: size},
        {scaleX: turn},
      ],
    }
  })
  const faceUp = useAnimatedStyle(() => ({opacity: flip.get() >= 0.5 ? 1 : 0}))
  const shade = useAnimatedStyle(() => ({opacity: 0.5 * veil.get()}))
  const light = useAnimatedStyle(() => ({opacity: Math.max(glow.get(), 0.9 * lift.get())}))
  const box = {width, height}
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View
        testID={testID}
        accessible
        role="button"
        accessibilityLabel={label}
        accessibilityHint={hint}
        aria-selected={lifted}
        accessibilityActions={[{name: 'activate'}]}
        onAccessibilityAction={() => onTap()}
        {...keyPress(() => onTap())}
        style={[FLYING, styles.card, box, place]}
      >
        <View style={StyleSheet.absoluteFill}>{back}</View>
        <Animated.View style={[StyleSheet.absoluteFill, faceUp]}>
          {face}
          <Animated.View
            style={[StyleSheet.absoluteFill, styles.veil, {borderRadius: width * 0.08}, shade]}
          />
        </Animated.View>
        <Animated.View style={[styles.glow, {borderRadius: width * 0.08 + GLOW}, light]} />
      </Animated.View>
    </GestureDetector>
  )
}

const GLOW = 4

const styles = StyleSheet.create({
  card: {left: 0, top: 0, boxShadow: '0 3px 8px rgba(0,0,0,0.35)'},
  veil: {backgroundColor: INK.veil},
  glow: {
    position: 'absolute',
    left: -GLOW,
    right: -GLOW,
    top: -GLOW,
    bottom: -GLOW,
    borderWidth: 2,
    borderColor: T.goldBright,
    boxShadow: `0 0 12px ${T.gold}`,
    pointerEvents: 'none',
  },
})
