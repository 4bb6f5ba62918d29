import type {ReactNode} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {type AnimatedStyle} from 'react-native-reanimated'

interface Props<Ink> {
  base: AnimatedStyle<ViewStyle>
  watch: AnimatedStyle<ViewStyle>
  render: (ink: Ink) => ReactNode
  inkBase: Ink
  inkWatch: Ink
}

/** The same content in two inks, one over the other: the second is for the ground of a watched video. */
export const InkPair = <Ink,>({base, watch, render, inkBase, inkWatch}: Props<Ink>) => (
  <View>
    <Animated.View style={base}>{render(inkBase)}</Animated.View>
    <Animated.View aria-hidden style={[StyleSheet.absoluteFill, watch]}>
      {render(inkWatch)}
    </Animated.View>
  </View>
)
