/*
 * Shows three dots that light up one after another, centred across a face of the given size. Each
 * dot runs its own endless loop, and the wave comes just from their different starting delays. The
 * loops stop while the screen is not in front.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {T} from '@/lib/games/look/table'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

const BEAT = {duration: 380}
/**
 * Used for the row and for centring it: a face of 60 puts the left edge at 30 - 19 = 11.
 */
const WIDTH = 38

/** Somebody is choosing. `top` counts from the face. */
export const Thinking = ({size, top}: {size: number; top: number}) => (
  <View testID="tableThinking" style={[styles.row, {top, left: size / 2 - WIDTH / 2}]}>
    {[0, 130, 260].map(delay => (
      <Dot key={delay} delay={delay} />
    ))}
  </View>
)

function Dot({delay}: {delay: number}) {
  const beat = useSharedValue(0.3)
  const moves = useIsScreenInFront()
  useEffect(() => {
    if (!moves) return
    // Starts the dots from the same value again after a pause, whatever value they stopped at.
    beat.set(0.3)
    // The delay is outside the repeat. Inside, it would lengthen the rounds by different amounts
    // and the dots would drift apart; so each round takes 760 ms and the gaps of 130 ms stay.
    beat.set(
      withDelay(delay, withRepeat(withSequence(withTiming(1, BEAT), withTiming(0.3, BEAT)), -1)),
    )
    return () => cancelAnimation(beat)
  }, [moves, delay, beat])
  const style = useAnimatedStyle(() => ({
    opacity: beat.get(),
    transform: [{translateY: (1 - beat.get()) * 2}],
  }))
  return <Animated.View style={[styles.dot, style]} />
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    width: WIDTH,
    height: 12,
    flexDirection: 'row',
    gap: 5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: T.text},
})
