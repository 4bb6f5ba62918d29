/*
 * Animates one card through a catch: it flies to a spot on the table, rests there, then goes to
 * the pile while it shrinks and fades. The whole course is scheduled once, on mount, in shared
 * values that the animated styles read. Later changes of the props don't restart it, so a new
 * flight needs a new mount. With reduced motion the card stands at its landing place from the
 * start and just fades in and out.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {FLYING} from '@/components/games/cards/motion'
import type {Card} from '@/lib/ronda/deck'
import {MS, R, RONDA_RATIO} from '@/lib/ronda/look'
import {useA11y} from '@/state/device/a11y'
import {CardFace} from '../art/CardFace'
import type {At} from '../layout/layout'

/**
 * The first curve starts fast and slows down for a landing; the second starts slowly, for leaving.
 */
const OUT = Easing.bezier(0.22, 0.61, 0.36, 1)
const IN = Easing.bezier(0.5, 0, 0.75, 0)
export const GATHER = IN
/** Where nothing moves, cards come and go by a fade, in the same time. */
export const FADE_MS = 120

export interface From extends At {
  rot?: number
  scale?: number
}

interface Props {
  card: Card
  w: number
  from: From
  to: At & {rot: number}
  pile: At
  delay: number
  /** It takes the others. */
  slap?: boolean
  lit?: boolean
}

/** A card that comes down beside or over others, and leaves with them. */
export function Flying({card, w, from, to, pile, delay, slap = false, lit = false}: Props) {
  const {play, takeWait, gather} = MS
  const {reduceMotionEnabled: still} = useA11y()
  // The delay is taken off the rest, so cards that start apart leave together: one that starts 50
  // ms later rests 50 ms less. This holds while the delay is no longer than `takeWait`.
  const rest = Math.max(0, takeWait - delay)
  const x = useSharedValue(still ? to.x : from.x)
  const y = useSharedValue(still ? to.y : from.y)
  const rot = useSharedValue(still ? to.rot : (from.rot ?? 0))
  const scale = useSharedValue(still ? 1 : (from.scale ?? 1))
  const opacity = useSharedValue(still ? 0 : 1)
  const glow = useSharedValue(0)
  useEffect(() => {
    if (still) {
      const fade = {duration: FADE_MS}
      // `ReduceMotion.Never` lets the fades run although the system asks for less motion;
      // otherwise they would jump to their end. The fade-in lasts FADE_MS and the wait is shorter
      // by as much, so the fade-out starts at play + takeWait.
      opacity.set(
        withSequence(
          ReduceMotion.Never,
          withTiming(1, fade),
          withDelay(play + takeWait - FADE_MS, withTiming(0, fade)),
        ),
      )
      return
    }
    const way = (there: number, home: number) =>
      withDelay(
        delay,
        withSequence(
          withTiming(there, {duration: play, easing: OUT}),
          withDelay(rest, withTiming(home, {duration: gather, easing: IN})),
        ),
      )
    x.set(way(to.x, pile.x))
    y.set(way(to.y, pile.y))
    rot.set(way(to.rot, to.rot + 30))
    // Growing and settling take 0.7 × play + 0.3 × play + 60, which is 60 ms more than the flight.
    // The rest is cut by the same 60, so shrinking starts together with the way home.
    scale.set(
      withDelay(
        delay,
        withSequence(
          withTiming(slap ? 1.18 : 1.05, {duration: 0.7 * play, easing: OUT}),
          withTiming(1, {duration: 0.3 * play + 60}),
          withDelay(Math.max(0, rest - 60), withTiming(0.4, {duration: gather, easing: IN})),
        ),
      ),
    )
    // Ends at play + takeWait + gather, as the card reaches the pile.
    opacity.set(
      withDelay(play + takeWait + 0.65 * gather, withTiming(0, {duration: 0.35 * gather})),
    )
    glow.set(withDelay(delay + play, withTiming(slap || lit ? 1 : 0, {duration: 160})))
  }, [])
  // x and y mean the centre of the card, hence the half width and half height taken off.
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [
      {translateX: x.get() - w / 2},
      {translateY: y.get() - (w * RONDA_RATIO) / 2},
      {rotate: `${rot.get()}deg`},
      {scale: scale.get()},
    ],
  }))
  const light = useAnimatedStyle(() => ({opacity: glow.get()}))
  return (
    <Animated.View style={[FLYING, styles.card, {width: w, height: w * RONDA_RATIO}, style]}>
      <Animated.View style={[styles.glow, light]} />
      <CardFace card={card} width={w} />
    </Animated.View>
  )
}

const GLOW = 5

export const cardStyles = StyleSheet.create({
  glow: {
    position: 'absolute',
    left: -GLOW,
    right: -GLOW,
    top: -GLOW,
    bottom: -GLOW,
    borderRadius: 9,
    borderWidth: 2,
    borderColor: R.goldBright,
    boxShadow: `0 0 14px ${R.gold}`,
  },
})

const styles = StyleSheet.create({
  card: {left: 0, top: 0, zIndex: 20, borderRadius: 5, boxShadow: '0 4px 10px rgba(0,0,0,0.4)'},
  glow: cardStyles.glow,
})
