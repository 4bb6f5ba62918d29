import {type ReactNode, useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {ArrowCornerDownRight_Stroke2_Corner2_Rounded as Reply} from '@/components/icons/ArrowCornerDownRight'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {crossing, ICON_FROM, pullOf, REPLY_THRESHOLD} from './swipe'

interface Props {
  onReply: () => void
  /** Towards the middle of the screen: 1 to the right, -1 to the left. */
  dir: 1 | -1
  /** There is nothing to answer yet. */
  isOff?: boolean
  /** Of the whole row, and what stays where it is while the message is pulled. */
  style?: StyleProp<ViewStyle>
  behind?: ReactNode
  children: ReactNode
}

const BACK = {mass: 1, damping: 20, stiffness: 220}
const ICON = 20

/** A message that is dragged sideways is answered. */
export function SwipeToReply({onReply, dir, isOff = false, style, behind, children}: Props) {
  const haptics = useHaptics()
  const translateX = useSharedValue(0)
  const passedThreshold = useSharedValue(0)
  const feel = () => haptics('Light')
  // Most rows are never pulled, and there are many of them.
  const [isPulled, setPulled] = useState(false)

  const pan = usePanGesture({
    // @ts-expect-error In a browser the list goes on scrolling; the library's types leave it out.
    touchAction: 'pan-y',
    enabled: !isOff,
    activeOffsetX: [-12, 12],
    failOffsetY: [-10, 10],
    onActivate: () => {
      'worklet'
      scheduleOnRN(setPulled, true)
    },
    onUpdate: event => {
      'worklet'
      const pull = pullOf(event.translationX, dir)
      translateX.set(pull * dir)
      const crossed = crossing(pull, passedThreshold.get() === 1)
      if (!crossed) return
      passedThreshold.set(crossed === 'out' ? 1 : 0)
      if (crossed === 'out') scheduleOnRN(feel)
    },
    onDeactivate: () => {
      'worklet'
      if (passedThreshold.get() === 1) scheduleOnRN(onReply)
    },
    onFinalize: () => {
      'worklet'
      passedThreshold.set(0)
      if (translateX.get() !== 0) translateX.set(withSpring(0, BACK))
    },
  })

  const pulled = useAnimatedStyle(() => ({transform: [{translateX: translateX.get()}]}))
  return (
    <GestureDetector gesture={pan}>
      <View testID="messageRow" style={style}>
        {behind}
        {isPulled && <ReplyIcon dir={dir} translateX={translateX} />}
        <Animated.View style={[a.w_full, pulled]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  )
}

/** Comes up where the message was. */
function ReplyIcon({dir, translateX}: {dir: 1 | -1; translateX: SharedValue<number>}) {
  const {atoms} = useTheme()
  const icon = useAnimatedStyle(() => {
    const from = [ICON_FROM, REPLY_THRESHOLD]
    const pull = Math.abs(translateX.get())
    return {
      opacity: interpolate(pull, from, [0, 1], Extrapolation.CLAMP),
      transform: [{scale: interpolate(pull, from, [0.5, 1], Extrapolation.CLAMP)}],
    }
  })
  return (
    <Animated.View style={[styles.icon, dir === 1 ? styles.atLeft : styles.atRight, icon]}>
      <Reply
        size={ICON}
        fill={atoms.text_contrast_medium.color}
        style={dir === 1 ? undefined : styles.mirrored}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  icon: {position: 'absolute', top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none'},
  // Where the row came from: the pull uncovers it.
  atLeft: {left: 18},
  atRight: {right: 18},
  mirrored: {transform: [{scaleX: -1}]},
})
