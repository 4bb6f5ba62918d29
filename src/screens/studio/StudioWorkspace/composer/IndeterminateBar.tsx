/*
 * Slides a short segment along a track again and again, for work whose length is unknown. The
 * track measures itself on layout, the width gives the length of the segment, and one shared value
 * from 0 to 1 gives its place. Nothing is drawn in the track until the width is known.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

interface Props {
  track: string
  fill: string
  /** It runs from right to left. */
  reverse: boolean
}

const SHARE = 0.35
const SHORTEST = 24
const PASS = {duration: 1100, easing: Easing.inOut(Easing.quad)}

/**
 * A track of 300 gets a segment of 105; on tracks narrower than about 69 the minimum of 24 takes
 * over.
 */
const segmentOf = (width: number) => Math.max(SHARE * width, SHORTEST)

/** Something goes on, and nobody knows for how long. */
export function IndeterminateBar({track, fill, reverse}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const [width, setWidth] = useState(0)
  const segment = segmentOf(width)
  const at = useSharedValue(0)
  useEffect(() => {
    // With reduced motion the segment rests in the middle: on a track of 300 it stands at 0.5 *
    // 405 - 105 = 97.5, with as much room after it.
    if (!width || reduceMotionEnabled) return at.set(0.5)
    // Each pass begins where the value stands when the animation is set, so without this a run
    // after the resting state would cover only half the way.
    at.set(0)
    at.set(withRepeat(withTiming(1, PASS), -1))
  }, [at, width, reduceMotionEnabled])
  const sliding = useAnimatedStyle(() => {
    const along = reverse ? 1 - at.get() : at.get()
    // The way is longer than the track by one segment, so at both ends the segment is wholly out
    // of sight and the jump back to the start is not seen: on a track of 300 it goes from -105 to
    // 300.
    return {transform: [{translateX: along * (width + segment) - segment}]}
  })
  return (
    <View
      role="progressbar"
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      style={[styles.track, {backgroundColor: track}]}
    >
      {width > 0 && (
        <Animated.View style={[styles.bar, {width: segment, backgroundColor: fill}, sliding]} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  track: {height: 3, borderRadius: 1.5, overflow: 'hidden'},
  bar: {height: 3, borderRadius: 1.5},
})
