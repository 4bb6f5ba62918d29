/*
 * Draws a row of thin bars that rise and fall without end, as a sign that sound is heard. The
 * movement comes from chance and not from the sound: a look holds sizes and times, and each bar
 * picks one high and one low from it. A bar first drawn under reduced motion rests at the height
 * its look lists for it.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {LIVE} from '@/components/live/look'
import {useA11y} from '@/state/device/a11y'
import {SPACE} from './look'

/** A least height with what chance adds to it, and how long the way there takes. */
interface Way {
  least: number
  more: number
  /**
   * Grows with the bar's place, counted from 0, so that neighbours fall out of step: in SMALL the
   * first bar rises in 300 ms and the fourth in 540.
   */
  ms: (bar: number) => number
}

interface Look {
  height: number
  color: string
  heights: readonly number[]
  up: Way
  down: Way
}

const SMALL: Look = {
  height: 16,
  color: LIVE.white,
  heights: [4, 8, 6, 10],
  up: {least: 4, more: 10, ms: bar => 300 + 80 * bar},
  down: {least: 3, more: 4, ms: bar => 250 + 60 * bar},
}

/**
 * A high can come close to 6 + 10 = 16, above the row's 14. The row hides what overflows, so such
 * a bar is cut at the top.
 */
const ROOM: Look = {
  height: 14,
  color: SPACE.accent,
  heights: [10, 14, 8, 12, 10],
  up: {least: 6, more: 10, ms: bar => 280 + 70 * bar},
  down: {least: 3, more: 5, ms: bar => 220 + 50 * bar},
}

/** In the mini player: somebody is heard. */
export const AnimatedAudioBars = () => <Bars look={SMALL} />

/** The same in the room. */
export const AudioBarsLive = () => <Bars look={ROOM} />

const Bars = ({look}: {look: Look}) => (
  <View style={[styles.bars, {height: look.height}]}>
    {look.heights.map((_, at) => (
      <Bar key={at} at={at} look={look} />
    ))}
  </View>
)

const EASING = Easing.inOut(Easing.ease)

function Bar({at, look: {heights, color, up, down}}: {at: number; look: Look}) {
  const {reduceMotionEnabled: isCalm} = useA11y()
  const height = useSharedValue(heights[at]!)
  // Picked once and kept. The effect below depends on both, so new numbers at each render would
  // start the movement again and again.
  const [[high, low]] = useState(() =>
    [up, down].map(({least, more}) => least + Math.random() * more),
  )
  const rise = up.ms(at)
  const fall = down.ms(at)
  useEffect(() => {
    if (isCalm) return
    const moves = withSequence(
      withTiming(high!, {duration: rise, easing: EASING}),
      withTiming(low!, {duration: fall, easing: EASING}),
    )
    height.set(withRepeat(moves, -1, true))
    return () => cancelAnimation(height)
  }, [isCalm, height, high, low, rise, fall])
  const grown = useAnimatedStyle(() => ({height: height.get()}))
  return <Animated.View style={[styles.bar, {backgroundColor: color}, grown]} />
}

const styles = StyleSheet.create({
  bars: {flexDirection: 'row', alignItems: 'flex-end', gap: 2, overflow: 'hidden'},
  bar: {width: 3, borderRadius: 1.5},
})
