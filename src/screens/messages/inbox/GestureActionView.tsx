import {createContext, type ReactNode, useContext, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  interpolateColor,
  ReduceMotion,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {IconComponent} from '@/components/icons/template'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  activeSlot,
  arm,
  createInterpolation,
  type Distances,
  type Ranges,
  released,
  type Slot,
} from './swipe'

interface SwipeAction {
  threshold: number
  action: () => void
  color: string
  icon: IconComponent
  /** One word under the icon. */
  label: string
}

export type SwipeActions = {[Name in Slot]?: SwipeAction}

interface Props {
  actions: SwipeActions
  children: ReactNode
}

const BACK_MS = 200

const Dragged = createContext({current: false})
Dragged.displayName = 'DraggedRowContext'

/** Whether the row is being dragged, or was a moment ago: the end of a drag is no press. */
export const useDragged = () => useContext(Dragged)

const rangesOf = (side: 'left' | 'right', first?: SwipeAction, second?: SwipeAction): Ranges =>
  createInterpolation({
    side,
    firstColor: first?.color,
    firstThreshold: first?.threshold,
    secondColor: second?.color,
    secondThreshold: second?.threshold,
  })

function colorAt(offset: number, {inputRange, outputRange}: Ranges) {
  'worklet'
  return inputRange.length > 1 ? interpolateColor(offset, inputRange, outputRange) : 'transparent'
}

/** A row that is dragged sideways does something with itself: up to two things a side. */
export function GestureActionView({actions, children}: Props) {
  const haptics = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const [active, setActive] = useState<Slot | null>(null)
  const {leftFirst, leftSecond, rightFirst, rightSecond} = actions
  const distances: Distances = {
    leftFirst: leftFirst?.threshold,
    leftSecond: leftSecond?.threshold,
    rightFirst: rightFirst?.threshold,
    rightSecond: rightSecond?.threshold,
  }
  const colors = {
    left: rangesOf('left', leftFirst, leftSecond),
    right: rangesOf('right', rightFirst, rightSecond),
  }
  const goesLeft = !!(leftFirst ?? leftSecond)
  const goesRight = !!(rightFirst ?? rightSecond)

  const offset = useSharedValue(0)
  const hitFirst = useSharedValue(false)
  const hitSecond = useSharedValue(false)
  const isActive = useSharedValue(false)
  const scale = useSharedValue(1)
  const feel = () => haptics('Light')
  const run = (slot: Slot) => actions[slot]?.action()
  const dragged = useRef(false)
  const noteDrag = (isOn: boolean) => {
    if (isOn) dragged.current = true
    else setTimeout(() => (dragged.current = false), BACK_MS)
  }

  const runPopAnimation = () => {
    'worklet'
    if (reduceMotionEnabled) return
    const reduceMotion = ReduceMotion.System
    scale.set(
      withSequence(
        withTiming(1.2, {duration: 175, reduceMotion}),
        withTiming(1, {duration: 100, reduceMotion}),
      ),
    )
  }
  const pan = usePanGesture({
    // @ts-expect-error In a browser the list goes on scrolling; the library's types leave it out.
    touchAction: 'pan-y',
    activeOffsetX: [goesLeft ? -15 : -10_000, goesRight ? 15 : 10_000],
    failOffsetY: [-10, 10],
    onActivate: () => {
      'worklet'
      isActive.set(true)
      scheduleOnRN(noteDrag, true)
    },
    onUpdate: ({translationX}) => {
      'worklet'
      const x = (translationX < 0 ? goesLeft : goesRight) ? translationX : 0
      offset.set(x)
      const now = arm(x, distances, {first: hitFirst.get(), second: hitSecond.get()})
      hitFirst.set(now.first)
      hitSecond.set(now.second)
      if (now.pops) runPopAnimation()
      if (now.taps) scheduleOnRN(feel)
    },
    onDeactivate: () => {
      'worklet'
      const slot = released(offset.get(), {first: hitFirst.get(), second: hitSecond.get()})
      if (slot) scheduleOnRN(run, slot)
    },
    onFinalize: () => {
      'worklet'
      hitFirst.set(false)
      hitSecond.set(false)
      if (isActive.get()) scheduleOnRN(noteDrag, false)
      isActive.set(false)
      if (offset.get() !== 0) offset.set(withTiming(0, {duration: BACK_MS}))
    },
  })
  useAnimatedReaction(
    () => activeSlot(offset.get(), distances),
    (slot, before) => {
      if (slot !== before) scheduleOnRN(setActive, slot)
    },
  )

  const moved = useAnimatedStyle(() => ({transform: [{translateX: offset.get()}]}))
  // No wider than what the row uncovers: the row itself has no ground.
  const uncovered = useAnimatedStyle(() => {
    const x = offset.get()
    return {width: Math.abs(x), backgroundColor: colorAt(x, x < 0 ? colors.left : colors.right)}
  })
  const popped = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}))
  const shown =
    active && (actions[active] ?? actions[active.startsWith('l') ? 'leftSecond' : 'rightSecond'])
  return (
    <GestureDetector gesture={pan}>
      <View>
        {shown && (
          // Not by its moving style: a phone keeps what that no longer tells.
          <Animated.View
            style={[styles.uncovered, active?.startsWith('l') ? {right: 0} : {left: 0}, uncovered]}
          >
            <Animated.View style={[styles.icon, popped]}>
              <shown.icon size="lg" fill="#FFFFFF" />
              <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold, {color: '#FFFFFF'}]}>
                {shown.label}
              </Text>
            </Animated.View>
          </Animated.View>
        )}
        <Animated.View style={moved}>
          <Dragged value={dragged}>{children}</Dragged>
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  uncovered: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  icon: {alignItems: 'center', gap: 2, width: 80},
})
