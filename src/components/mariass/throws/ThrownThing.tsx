/*
 * Flies an emoji from one point to another in an arc and then tells the caller that it is over. A
 * single shared value runs from 0 to 1, and place, turn, size and opacity are all worked out from
 * it. A separate timer calls onDone. The component doesn't remove itself, so the caller has to
 * unmount it then.
 */
import {useEffect, useEffectEvent} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import type {THROWS} from '@/lib/mariass/table'

export type ThrowName = (typeof THROWS)[number]

const MARKS: Record<ThrowName, string> = {
  rose: '🌹',
  tea: '🍵',
  fire: '🔥',
  donkey: '🫏',
  crown: '👑',
  heart: '❤️',
}

/** A thing that this version doesn't know flies as a rose. */
export const markOf = (name: string) =>
  Object.hasOwn(MARKS, name) ? MARKS[name as ThrowName] : MARKS.rose

const FLIGHT_MS = 900
/**
 * Runs 100 ms longer than the flight, so onDone comes after the thing has faded out.
 */
const SEEN_MS = 1000
const HEIGHT = 90
/**
 * Half the width and line height of the mark. Taking it off both axes puts the middle of the
 * emoji, not its corner, on the path.
 */
const HALF = 18

interface Point {
  x: number
  y: number
}

interface Props {
  mark: string
  from: Point
  to: Point
  onDone: () => void
}

/** Something that one player throws at another. */
export function ThrownThing({mark, from, to, onDone}: Props) {
  const progress = useSharedValue(0)
  // Reaches the newest onDone without being a dependency, so a parent that passes a new function
  // on each render doesn't start the flight again.
  const done = useEffectEvent(onDone)
  useEffect(() => {
    progress.set(withTiming(1, {duration: FLIGHT_MS, easing: Easing.out(Easing.quad)}))
    const timer = setTimeout(() => done(), SEEN_MS)
    return () => clearTimeout(timer)
  }, [progress])
  const flight = useAnimatedStyle(() => {
    const p = progress.get()
    // 0 at both ends and 1 halfway, where the thing is 90 above the straight line and at scale 1.3
    // instead of 0.7.
    const lift = Math.sin(p * Math.PI)
    // Fully visible up to 0.9, then fading: 0.95 gives 0.5 and 1 gives 0.
    return {
      opacity: p > 0.9 ? (1 - p) * 10 : 1,
      transform: [
        {translateX: from.x + (to.x - from.x) * p - HALF},
        {translateY: from.y + (to.y - from.y) * p - lift * HEIGHT - HALF},
        {rotate: `${p * 420}deg`},
        {scale: 0.7 + lift * 0.6},
      ],
    }
  })
  // The entrance and the flight both set a transform, so each has its own view and neither
  // overwrites the other.
  return (
    <Animated.View aria-hidden entering={ZoomIn.duration(120)} style={styles.box}>
      <Animated.View testID="thrownThing" style={flight}>
        <Text emoji allowFontScaling={false} style={styles.mark}>
          {mark}
        </Text>
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  box: {position: 'absolute', left: 0, top: 0, zIndex: 80, pointerEvents: 'none'},
  mark: {width: 2 * HALF, fontSize: 30, lineHeight: 2 * HALF, textAlign: 'center'},
})
