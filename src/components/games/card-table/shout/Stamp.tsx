/*
 * Shows a tilted panel with a few words that pops in, stays for a while and fades out by itself.
 * One effect, run once on mount, drives the opacity, scale and shake, and the animated style joins
 * them. Changed props alter the text and colours but don't start the motion again, so another
 * shout needs a fresh mount. Nothing here reports the end of the fade: the panel stays mounted,
 * invisible, until its parent removes it.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {FONT, INK, RADIUS, T} from '@/lib/games/look/table'
import {useA11y} from '@/state/device/a11y'

export type StampFace = 'paper' | 'gold' | 'red'

interface Props {
  face: StampFace
  words: string
  line?: string
  /** Beside the words. */
  points?: string
  /** How long it stays, in milliseconds. */
  hold: number
  shakes?: boolean
}

const FACES = {
  paper: {backgroundColor: T.paper, borderColor: 'rgba(22, 20, 18, 0.18)'},
  gold: {backgroundColor: T.gold, borderColor: T.goldBright},
  red: {backgroundColor: INK.alarm, borderColor: T.them},
}

/** A great word over the table. It is a new one for each shout. */
export function Stamp({face, words, line, points, hold, shakes = false}: Props) {
  const {listed} = useReading()
  const {reduceMotionEnabled: still} = useA11y()
  const opacity = useSharedValue(0)
  // It starts too large and springs down to 1. Where nothing may move it starts at 1, because the
  // effect returns before it would touch the scale.
  const scale = useSharedValue(still ? 1 : 1.6)
  const shake = useSharedValue(0)
  useEffect(() => {
    // With a hold of 1500 it is fully there at 120 ms, starts to fade at 1620 and is gone at 1880.
    opacity.set(
      withSequence(
        // It is read, so it stays for its time even where nothing moves.
        ReduceMotion.Never,
        withTiming(1, {duration: 120}),
        withDelay(hold, withTiming(0, {duration: 260})),
      ),
    )
    // The opacity has to be set before this return, or the stamp would stay at 0 with reduced
    // motion.
    if (still) return
    // The second wait counts from the moment the spring has settled, not from the mount, so it is
    // shorter than the hold. Math.max keeps it at 0 for a hold under 380.
    scale.set(
      withSequence(
        withSpring(1, {mass: 1, damping: 11, stiffness: 240}),
        withDelay(
          Math.max(0, hold - 380),
          withTiming(0.9, {duration: 260, easing: Easing.in(Easing.quad)}),
        ),
      ),
    )
    // The shake starts 90 ms after the mount, lasts 235 ms and ends at 0, so that the panel comes
    // to rest in its place.
    if (!shakes) return
    shake.set(
      withDelay(
        90,
        withSequence(
          withTiming(-9, {duration: 45}),
          withTiming(9, {duration: 70}),
          withTiming(-6, {duration: 60}),
          withTiming(0, {duration: 60}),
        ),
      ),
    )
  }, [])
  // The shift stands before the rotation, so the panel shakes along the screen's horizontal and
  // not along its own tilted edge.
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{translateX: shake.get()}, {rotate: '-4deg'}, {scale: scale.get()}],
  }))
  // Red is the one face that takes light text. A new face needs its colours in FACES and a
  // decision here.
  const isDark = face === 'red'
  const ink = {color: isDark ? T.text : T.ink}
  return (
    <Animated.View
      testID="tableStamp"
      accessible
      accessibilityLiveRegion="polite"
      accessibilityLabel={listed([words, points, line])}
      style={[styles.panel, FACES[face], style]}
    >
      <View style={styles.row}>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.2}
          style={[styles.words, words.length > LONG && styles.long, ink]}
        >
          {words}
        </Text>
        {!!points && <Text style={[styles.points, ink]}>{points}</Text>}
      </View>
      {!!line && (
        <Text
          numberOfLines={2}
          style={[styles.line, {color: isDark ? T.textSoft : 'rgba(22, 20, 18, 0.7)'}]}
        >
          {line}
        </Text>
      )}
    </Animated.View>
  )
}

/** More letters than these don't fit on a small phone at full size. */
const LONG = 12

const styles = StyleSheet.create({
  panel: {
    minWidth: 150,
    maxWidth: 320,
    alignItems: 'center',
    paddingHorizontal: 22,
    paddingVertical: 12,
    borderRadius: RADIUS.panel,
    borderWidth: 3,
    boxShadow: '0 10px 18px rgba(0,0,0,0.55)',
  },
  row: {flexDirection: 'row', alignItems: 'flex-end', gap: 8},
  words: {fontSize: FONT.stamp, lineHeight: 48, fontWeight: '900', letterSpacing: 0.5},
  long: {fontSize: FONT.display, lineHeight: 38},
  points: {fontSize: FONT.head, fontWeight: '900', marginBottom: 5},
  line: {maxWidth: 240, fontSize: FONT.body, fontWeight: '700', textAlign: 'center'},
})
