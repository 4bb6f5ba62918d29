/*
 * Draws a golden button with a slanted band of light that crosses it at intervals. The face
 * reports its width on layout, and the band's path is computed from that width and a progress
 * value from 0 to 1. An effect drives the progress while the screen is in front and motion is
 * allowed; otherwise the band waits outside the button.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {cap, FONT, INK, T} from '@/lib/games/look/table'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

const WAIT_MS = 2400
const SWEEP_MS = 950
/**
 * Width of the band; its starting offset and the length of its path are derived from it too.
 */
const SHEEN = 90

interface Props {
  testID: string
  label: string
  line?: string
  hint?: string
  onPress: () => void
}

/** The way to the table. Now and then light runs over it. */
export function PlayNow({testID, label, line, hint, onPress}: Props) {
  const isStill = useReducedMotion()
  // Stays 0 until the first layout; a later change of width lengthens the path without restarting
  // the animation.
  const [width, setWidth] = useState(0)
  const sweep = useSharedValue(0)
  const moves = useIsScreenInFront() && !isStill
  useEffect(() => {
    if (!moves) return
    const over = withTiming(1, {duration: SWEEP_MS, easing: Easing.inOut(Easing.quad)})
    // The wait lies inside the repeated sequence, so it comes before every sweep: one round takes
    // 2400 + 950 ms. The jump back to 0 has no duration and happens when the band is past the far
    // edge, so it isn't seen.
    sweep.set(withRepeat(withSequence(withDelay(WAIT_MS, over), withTiming(0, {duration: 0})), -1))
    // Puts the band back outside; cancelling alone could leave a bright stripe standing on the
    // button.
    return () => {
      cancelAnimation(sweep)
      sweep.set(0)
    }
  }, [moves, sweep])
  // On a button 300 wide the shift goes from -90 to 390. With the style's own `left` of -45, the
  // band travels from -135 to 345, so it is fully outside at both ends, slant included. The face
  // clips it there.
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: -SHEEN + (width + 2 * SHEEN) * sweep.get()}, {skewX: '-18deg'}],
  }))
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityHint={hint}
      onPress={onPress}
      style={styles.button}
    >
      <View
        aria-hidden
        style={styles.face}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      >
        <LinearGradient
          colors={[T.goldBright, T.gold, T.goldDeep]}
          style={StyleSheet.absoluteFill}
        />
        <Animated.View style={[styles.sheen, place]}>
          <LinearGradient
            colors={['rgba(255,255,255,0)', 'rgba(255,255,255,0.5)', 'rgba(255,255,255,0)']}
            start={{x: 0, y: 0}}
            end={{x: 1, y: 0}}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
      </View>
      <Text style={styles.word}>{label}</Text>
      {!!line && <Text style={styles.line}>{line}</Text>}
    </Press>
  )
}

/**
 * A minimum, so that a second line or larger text can make the button grow.
 */
const HEIGHT = 60

const styles = StyleSheet.create({
  button: {
    minHeight: HEIGHT,
    marginTop: 10,
    borderRadius: cap(HEIGHT),
    paddingVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 10px 26px rgba(232, 192, 113, 0.24)',
  },
  face: {...StyleSheet.absoluteFill, borderRadius: cap(HEIGHT), overflow: 'hidden'},
  sheen: {position: 'absolute', top: 0, bottom: 0, left: -SHEEN / 2, width: SHEEN},
  word: {color: T.ink, fontSize: FONT.title, fontWeight: '900'},
  line: {color: INK.goldInk, fontSize: FONT.small, fontWeight: '700'},
})
