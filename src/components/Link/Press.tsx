import type {ComponentProps} from 'react'
import {Pressable, type StyleProp, type ViewStyle} from 'react-native'
import Animated, {useSharedValue, withSpring, withTiming} from 'react-native-reanimated'
import {SMALL_SPRING} from '@/components/kit/springs'
import {useA11y} from '@/state/device/a11y'

/** A press shows from its first frame on: the next one may wait for what it opens. */
const AT_ONCE = 0.3

const AnimatedPressable = Animated.createAnimatedComponent(Pressable)

type PressableProps = Omit<ComponentProps<typeof Pressable>, 'style'> & {
  style?: StyleProp<ViewStyle>
}

/** A pressable that sinks a little under the finger and springs back. */
export function Press({
  sink = 0.96,
  style,
  onPressIn,
  onPressOut,
  ...rest
}: PressableProps & {sink?: number}) {
  const {reduceMotionEnabled} = useA11y()
  const scale = useSharedValue(1)
  return (
    <AnimatedPressable
      {...rest}
      style={[style, {transform: [{scale}]}]}
      onPressIn={event => {
        if (!reduceMotionEnabled) {
          scale.set(1 + AT_ONCE * (sink - 1))
          scale.set(withTiming(sink, {duration: 90}))
        }
        onPressIn?.(event)
      }}
      onPressOut={event => {
        scale.set(withSpring(1, {...SMALL_SPRING, damping: 12, stiffness: 320}))
        onPressOut?.(event)
      }}
    />
  )
}

/** Shrinks to `targetScale` while it is pressed. What the kit's buttons are drawn with. */
export function PressableScale({
  targetScale = 0.97,
  style,
  onPressIn,
  onPressOut,
  ...rest
}: PressableProps & {targetScale?: number}) {
  const {reduceMotionEnabled} = useA11y()
  const scale = useSharedValue(1)
  return (
    <AnimatedPressable
      {...rest}
      style={[style, {transform: [{scale}]}]}
      onPressIn={event => {
        if (!reduceMotionEnabled) {
          scale.set(1 + AT_ONCE * (targetScale - 1))
          scale.set(withTiming(targetScale, {duration: 100}))
        }
        onPressIn?.(event)
      }}
      onPressOut={event => {
        scale.set(withTiming(1, {duration: 160}))
        onPressOut?.(event)
      }}
    />
  )
}
