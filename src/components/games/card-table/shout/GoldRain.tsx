/*
 * Lets small flakes drop and fade over a layer that takes no touches, or draws nothing where
 * reduced motion is on. GoldRain gives each Flake its index, and the flake works out its start,
 * column, tilt and shade from that index by remainders, so the rain looks the same on each run.
 * Each flake owns two shared values, which its effect sets off and its animated style reads.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {RADIUS, T} from '@/lib/games/look/table'
import {useA11y} from '@/state/device/a11y'

interface Props {
  width: number
  flakes?: number
  delay?: number
}

/** Gold falls over the table. */
export function GoldRain({width, flakes = 26, delay = 0}: Props) {
  const {reduceMotionEnabled: still} = useA11y()
  if (still) return null
  return (
    <View style={styles.layer}>
      {Array.from({length: flakes}, (_, i) => (
        <Flake key={i} i={i} width={width} delay={delay} />
      ))}
    </View>
  )
}

function Flake({i, width, delay}: {i: number; width: number; delay: number}) {
  const opacity = useSharedValue(0)
  const fall = useSharedValue(-40)
  useEffect(() => {
    // Nine staggered starts: flake 2 waits delay + 140 ms, and flake 9 starts together with flake
    // 0.
    const start = delay + (i % 9) * 70
    opacity.set(
      withDelay(
        start,
        withSequence(
          withTiming(1, {duration: 120}),
          withDelay(900, withTiming(0, {duration: 500})),
        ),
      ),
    )
    const way = {duration: 1500, easing: Easing.in(Easing.quad)}
    // The fall takes 1500 ms and the opacity 120 + 900 + 500 = 1520 ms, so a flake fades out as it
    // lands.
    fall.set(withDelay(start, withTiming(320 + (i % 5) * 30, way)))
  }, [i, delay, opacity, fall])
  // Steps of 97 in 100 scatter neighbours. The layer centres its children, so 0 is the middle:
  // with a width of 300, flake 1 starts at 0.97 * 300 - 150 = 141.
  const from = (((i * 97) % 100) / 100) * width - width / 2
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [
      {translateX: from + 12 * Math.sin(fall.get() / 30 + i)},
      {translateY: fall.get() - 120},
      {rotate: `${fall.get() * 2 + i * 40}deg`},
    ],
  }))
  return <Animated.View style={[styles.flake, i % 3 === 0 && styles.bright, style]} />
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'none'},
  flake: {
    position: 'absolute',
    top: '30%',
    width: 8,
    height: 12,
    borderRadius: RADIUS.dot,
    backgroundColor: T.gold,
  },
  bright: {width: 6, height: 9, backgroundColor: T.goldBright},
})
