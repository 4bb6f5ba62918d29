/*
 * Lays tabs out in a horizontal scroll view and moves it as the shared position changes. The tabs'
 * frames, the position and both widths are shared values, so one reaction works out the scroll
 * target from them and scrolls without a render. The strip's own width is kept in state as well,
 * because the minimum width of the content is set by a render.
 */
import {type ComponentRef, type ReactNode, useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import Animated, {
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useSharedValue,
} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {atoms as a} from '@/components/theme'
import {along, centresOf, type Frame, stripScroll} from '../motion'

const AnimatedScrollView = Animated.createAnimatedComponent(ScrollView)

interface Props {
  frames: SharedValue<readonly (Frame | undefined)[]>
  count: number
  at: SharedValue<number>
  /** Between its ends and the first and last tab. */
  pad: number
  gap: number
  height: number
  children: ReactNode
}

/** A row of tabs that is centred where it fits, and else keeps the one in front in its middle. */
export function TabStrip({frames, count, at, pad, gap, height, children}: Props) {
  const row = useRow()
  const strip = useAnimatedRef<ComponentRef<typeof ScrollView>>()
  const viewport = useSharedValue(0)
  const content = useSharedValue(0)
  const [width, setWidth] = useState(0)
  useAnimatedReaction(
    () => {
      // Without centres there is no target yet. The -1 stands for that, and the check below skips
      // it, so the strip stays where it is.
      const centres = centresOf(frames.get(), count)
      if (!centres) return -1
      return stripScroll(along(centres, at.get()), pad, viewport.get(), content.get())
    },
    (target, before) => {
      if (target >= 0 && target !== before) scrollTo(strip, target, 0, false)
    },
  )
  return (
    <AnimatedScrollView
      ref={strip}
      horizontal
      role="tablist"
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      onLayout={({nativeEvent}) => {
        viewport.set(nativeEvent.layout.width)
        setWidth(nativeEvent.layout.width)
      }}
      onContentSizeChange={size => content.set(size)}
      style={{height}}
      contentContainerStyle={[styles.content, {paddingHorizontal: pad, minWidth: width}]}
    >
      <View style={[row, a.h_full, {gap}]}>{children}</View>
    </AnimatedScrollView>
  )
}

/**
 * Has an effect only because the content is made at least as wide as the strip. Wider tabs leave
 * no room to share out, and the row then starts at its padding.
 */
const styles = StyleSheet.create({content: {justifyContent: 'center'}})
