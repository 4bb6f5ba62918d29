/*
 * Draws a showpiece table: a cloth, a fan of cards over it and the game's name beneath, hidden
 * from accessibility and closed to touches. Each card mounts with its index and the number of
 * cards, and works out from these two its place in the fan and its delays. Two shared values drive
 * a card: one brings it from the pile to its place, the other lets it float afterwards. Both feed
 * a single animated style, so the two movements add up instead of replacing one another.
 */
import type {ReactNode} from 'react'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Defs, LinearGradient, Stop, Text as SvgText} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {FONT, INK, RADIUS, T} from '@/lib/games/look/table'
import {useA11y} from '@/state/device/a11y'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

export const HERO_H = 236
const CARD = 64

interface Props {
  width: number
  /** A cloth of that size. */
  cloth: ReactNode
  cards: readonly {key: string; face: ReactNode}[]
  name: string
  /** The game's name as it is written at home. */
  arabic: string
}

export const HERO_CARD = CARD

/** Five cards fan out over a lit cloth, under the name of the game. */
export const HeroTable = ({width, cloth, cards, name, arabic}: Props) => (
  <View aria-hidden style={[styles.table, {width, height: HERO_H}]}>
    <View style={StyleSheet.absoluteFill}>{cloth}</View>
    <View style={[styles.cards, {left: width / 2 - CARD / 2}]}>
      {cards.map(({key, face}, i) => (
        <HeroCard key={key} i={i} n={cards.length}>
          {face}
        </HeroCard>
      ))}
    </View>
    <View style={styles.names}>
      <Logo width={width} name={name} />
      <Text style={styles.arabic}>{arabic}</Text>
    </View>
  </View>
)

/**
 * Counts cards from the middle of the fan, so the layout stays symmetrical for odd and even
 * numbers. With five cards, the first gets -2, the third 0 and the last 2.
 */
function HeroCard({i, n, children}: {i: number; n: number; children: ReactNode}) {
  const {reduceMotionEnabled: still} = useA11y()
  // With reduced motion the card starts at its final place, because the effect below then returns
  // without animating anything.
  const entry = useSharedValue(still ? 1 : 0)
  const bob = useSharedValue(0)
  const off = i - (n - 1) / 2
  useEffect(() => {
    if (still) return
    entry.set(
      withDelay(120 + i * 80, withTiming(1, {duration: 680, easing: Easing.out(Easing.back(1.5))})),
    )
  }, [still, i, entry])
  // The floating stops while the screen is not in front, so an endless animation doesn't run
  // behind another screen.
  const moves = useIsScreenInFront() && !still
  useEffect(() => {
    if (!moves) return
    const leg = {duration: 2600, easing: Easing.inOut(Easing.sin)}
    // The delay stands outside the repeat, so it staggers the cards once and adds no pause to
    // later rounds.
    bob.set(
      withDelay(
        900 + i * 140,
        withRepeat(withSequence(withTiming(1, leg), withTiming(0, leg)), -1),
      ),
    )
    // Back to 0, so that the card rests at its plain height and the next run starts a full leg
    // from there.
    return () => {
      cancelAnimation(bob)
      bob.set(0)
    }
  }, [moves, i, bob])
  // At 0 the cards lie on one pile, 30 lower and transparent; at 1 they are spread. The first of
  // five ends at x -72, y 18 and -18 degrees. The easing overshoots 1, which swings the fan a
  // little too wide before it settles, so opacity is capped.
  const style = useAnimatedStyle(() => {
    const come = entry.get()
    return {
      opacity: Math.min(1, come),
      transform: [
        {translateX: off * 36 * come},
        {translateY: Math.abs(off) * 9 - bob.get() * 4 + (1 - come) * 30},
        {rotate: `${off * 9 * come}deg`},
      ],
    }
  })
  return <Animated.View style={[styles.card, style]}>{children}</Animated.View>
}

/** The name in gold. */
export function Logo({width, name}: {width: number; name: string}) {
  // Goes into the gradient's id and into the fill that refers to it; the two must match or the
  // gold isn't found.
  const key = useDrawingKey()
  const text = {
    x: width / 2,
    fontSize: 46,
    fontWeight: '900',
    letterSpacing: 1,
    textAnchor: 'middle',
  } as const
  return (
    <Svg width={width} height={58}>
      <Defs>
        <LinearGradient id={`${key}gold`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={INK.goldLight} />
          <Stop offset={0.48} stopColor={T.goldBright} />
          <Stop offset={0.56} stopColor={T.gold} />
          <Stop offset={1} stopColor={T.goldDeep} />
        </LinearGradient>
      </Defs>
      <SvgText {...text} y={49} fill={INK.shadow} opacity={0.5}>
        {name}
      </SvgText>
      <SvgText {...text} y={46} fill={`url(#${key}gold)`} stroke={INK.goldInk} strokeWidth={1.1}>
        {name}
      </SvgText>
    </Svg>
  )
}

const styles = StyleSheet.create({
  table: {
    borderRadius: RADIUS.island + 14,
    pointerEvents: 'none',
    boxShadow: '0 18px 40px rgba(0,0,0,0.5)',
  },
  cards: {position: 'absolute', top: 34},
  card: {position: 'absolute', boxShadow: '0 4px 10px rgba(0,0,0,0.4)', borderRadius: 5},
  names: {position: 'absolute', left: 0, right: 0, bottom: 14, alignItems: 'center'},
  arabic: {color: T.textSoft, fontSize: FONT.strong, fontWeight: '700', marginTop: -4},
})
