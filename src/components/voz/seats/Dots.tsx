/*
 * Draws a row of three small dots whose light swells and fades one after the other. Each dot runs
 * its own endless animation on a shared value, and only its starting delay tells it from its
 * neighbours.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {S, scap} from '@/lib/voz/look/look'

const DELAYS = [0, 170, 340]
const REST = 0.3
const LEG = {duration: 380}

/** Somebody is thinking. */
export const Dots = () => (
  <Animated.View entering={FadeIn} exiting={FadeOut} style={styles.row}>
    {DELAYS.map(delay => (
      <Dot key={delay} delay={delay} />
    ))}
  </Animated.View>
)

export function Dot({delay}: {delay: number}) {
  const light = useSharedValue(REST)
  useEffect(() => {
    // The delay stands outside the repeat, so it is waited out once and the dots stay 170 ms
    // apart. Reversing makes a round of 760 ms: 0.3 to 1, then back.
    light.set(withDelay(delay, withRepeat(withTiming(1, LEG), -1, true)))
    // Setting a plain value also ends the endless animation.
    return () => light.set(REST)
  }, [delay, light])
  const style = useAnimatedStyle(() => ({opacity: light.get()}))
  return (
    <Animated.View style={style}>
      <View style={styles.dot} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 3},
  dot: {width: 4, height: 4, borderRadius: scap(4), backgroundColor: S.goldBright},
})
