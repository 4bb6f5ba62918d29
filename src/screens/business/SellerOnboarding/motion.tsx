/*
 * Animates a text that changes and content that arrives. In both, an effect drives a shared value
 * and an animated style reads it, so the frames in between need no React render. MorphingText
 * keeps the shown text apart from the prop: going from A to B, it fades A out, sets B as shown,
 * and that new state runs the effect again to fade B in.
 */
import {type ReactNode, useEffect, useState} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Text} from '@/components/Text/Text'

const easing = Easing.out(Easing.quad)
const OUT = {duration: 240, easing}
const IN = {duration: 320, easing}
const RISE = {duration: 400, easing}

/** A text that gives way to the next one. */
export function MorphingText({text, style}: {text: string; style?: StyleProp<TextStyle>}) {
  const [shown, setShown] = useState(text)
  const opacity = useSharedValue(1)
  useEffect(() => {
    // This is also the way back for a text that returns to the shown one in the middle of a fade:
    // opacity goes up to 1 again without a swap.
    if (text === shown) {
      opacity.set(withTiming(1, IN))
      return
    }
    opacity.set(
      withTiming(0, OUT, isOver => {
        // isOver is false when another animation cut this one short, and the outdated text is then
        // not shown. The callback runs on the UI thread, so the state setter has to be scheduled
        // on the React Native one.
        if (isOver) scheduleOnRN(setShown, text)
      }),
    )
  }, [text, shown, opacity])
  const faded = useAnimatedStyle(() => ({opacity: opacity.get()}))
  return (
    <Animated.View style={faded}>
      <Text accessibilityRole="header" numberOfLines={2} style={style}>
        {shown}
      </Text>
    </Animated.View>
  )
}

/** What comes once there is something to show. */
export const FadeIn = ({visible, children}: {visible: boolean; children: ReactNode}) =>
  visible && <Rising>{children}</Rising>

/**
 * A component of its own, so that it mounts only when FadeIn becomes visible. The rise therefore
 * starts at that moment, and plays again if the content is hidden and shown once more.
 */
function Rising({children}: {children: ReactNode}) {
  const at = useSharedValue(0)
  useEffect(() => {
    at.set(withTiming(1, RISE))
  }, [at])
  // At 0 the content is transparent and 8 lower, at 0.5 it is half opaque and 4 lower, and at 1 it
  // rests in its place.
  const risen = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: 8 * (1 - at.get())}],
  }))
  return <Animated.View style={risen}>{children}</Animated.View>
}
