import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {useRTL} from '@/state/language/direction'
import {type Cover, pageShade, pageShift} from './slide'

interface Props {
  depth: number
  /** Which page shows; between two of them, how far the one has made room for the other. */
  at: SharedValue<number>
  isTop: boolean
  cover: Cover
  /** Hides the pages below; the first page can do without. */
  ground?: string
  children: ReactNode
}

/** A page of a stack within a sheet. It slides over those below it, which move back and get darker. */
export function SlidingPage({depth, at, isTop, cover, ground, children}: Props) {
  const rtl = useRTL()
  const width = useSharedValue(useWindowDimensions().width)
  const {backStep, shade} = cover
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: pageShift(depth, at.get(), {width: width.get(), rtl, backStep})}],
  }))
  const darkness = useAnimatedStyle(() => ({opacity: pageShade(depth, at.get(), {shade})}))
  return (
    <Animated.View
      aria-hidden={!isTop}
      onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
      style={[
        a.absolute,
        a.inset_0,
        {backgroundColor: ground},
        !isTop && a.pointer_events_none,
        place,
      ]}
    >
      {children}
      <Animated.View style={[styles.shade, darkness]} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    backgroundColor: '#000000',
    pointerEvents: 'none',
  },
})
