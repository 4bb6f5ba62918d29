import type {ComponentRef, ReactNode} from 'react'
import {ScrollView, View} from 'react-native'
import Animated, {
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useSharedValue,
} from 'react-native-reanimated'
import {fromStart as alongLine} from '@/components/kit/along'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {along, centresOf, type Frame, stripScroll} from './line'

const AnimatedScrollView = Animated.createAnimatedComponent(ScrollView)

interface Props {
  frames: SharedValue<readonly (Frame | undefined)[]>
  count: number
  at: SharedValue<number>
  /** Between its ends and the first and last tab. */
  pad: number
  gap: number
  height: number
  /** Where it fits, it begins where reading does. */
  fromStart?: boolean
  /** The row glides back to its start whenever this becomes 1. */
  home?: SharedValue<number>
  testID?: string
  children: ReactNode
}

/** A row of tabs that is centred where it fits, and else keeps the one in front in its middle. */
export function TabStrip({
  frames,
  count,
  at,
  pad,
  gap,
  height,
  fromStart = false,
  home,
  testID,
  children,
}: Props) {
  const {row, either, rtl} = useReading()
  const strip = useAnimatedRef<ComponentRef<typeof ScrollView>>()
  const viewport = useSharedValue(0)
  const content = useSharedValue(0)
  useAnimatedReaction(
    () => {
      const centres = centresOf(frames.get(), count)
      const target = centres
        ? stripScroll(along(centres, at.get()), pad, viewport.get(), content.get())
        : -1
      return {target, isHome: home?.get() === 1}
    },
    ({target, isHome}, before) => {
      if (target >= 0 && target !== before?.target) scrollTo(strip, target, 0, false)
      if (!isHome || before?.isHome) return
      scrollTo(strip, alongLine(0, Math.max(0, content.get() - viewport.get()), rtl), 0, true)
    },
  )
  return (
    <AnimatedScrollView
      ref={strip}
      horizontal
      role="tablist"
      testID={testID}
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      onLayout={({nativeEvent}) => viewport.set(nativeEvent.layout.width)}
      onContentSizeChange={size => content.set(size)}
      style={[{height}, fromStart && {flexGrow: 0}]}
      contentContainerStyle={[
        a.flex_grow,
        fromStart ? either(a.justify_start, a.justify_end) : a.justify_center,
        {paddingHorizontal: pad},
      ]}
    >
      <View style={[row, a.h_full, {gap}]}>{children}</View>
    </AnimatedScrollView>
  )
}
