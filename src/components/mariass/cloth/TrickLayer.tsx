/*
 * Draws the cards of the current trick and moves each through two stages: a flight from its player
 * to its place in the middle, then a sweep to the winner's seat. `TrickLayer` turns seats into
 * points, angles and scales; each `TrickCard` holds its own shared values, and its two effects set
 * their targets. Cards are keyed by card, so one in flight keeps its motion when another joins. A
 * sweep can be seen only as long as the parent leaves the cards in `plays`.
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
  withTiming,
} from 'react-native-reanimated'
import {CardFace} from '@/components/games/cards/CardFace'
import {EASE, FLYING} from '@/components/games/cards/motion'
import {Text} from '@/components/Text/Text'
import {CARD_RATIO, FONT, INK, MS, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import type {Seat} from '@/lib/mariass/seats'
import type {MariassPlay} from '@/lib/mariass/tricks'
import {useA11y} from '@/state/device/a11y'
import type {At, TableLayout} from '../layout/layout'
import {lean} from './lean'

interface Props {
  layout: TableLayout
  plays: readonly MariassPlay[]
  me: Seat
  /**
   * Going from null to a winner starts the sweep for the cards on the table.
   */
  sweep: {winner: Seat} | null
  /** Where a card starts its flight. */
  origin: (seat: Seat, card: Card) => At & {angle?: number}
  sleeping: Card | null
}

/** The cards in the middle: they come from their players, and go to whoever takes them. */
export const TrickLayer = ({layout, plays, me, sweep, origin, sleeping}: Props) => (
  <View style={styles.layer}>
    {plays.map(({seat, card}, order) => (
      <TrickCard
        key={card}
        card={card}
        order={order}
        width={layout.trickCard}
        isMine={seat === me}
        angle={lean(card, layout.place[seat])}
        from={origin(seat, card)}
        to={layout.trick[seat]}
        sweepTo={sweep ? layout.seats[sweep.winner] : undefined}
        isWinner={sweep?.winner === seat}
        isAsleep={sleeping === card}
        lie={layout.trickTilt}
        rest={layout.trickScale[seat]}
      />
    ))}
  </View>
)

interface CardProps {
  card: Card
  order: number
  width: number
  isMine: boolean
  angle: number
  from: At & {angle?: number}
  to: At
  sweepTo: At | undefined
  isWinner: boolean
  isAsleep: boolean
  lie: number
  rest: number
}

/**
 * Used for the fade in, and for the fade out under reduced motion.
 */
const FADE_MS = 120
/** Also where the phone asks for less motion: a card that vanished at once would not have been seen. */
const FADE = {duration: FADE_MS, reduceMotion: ReduceMotion.Never}

function TrickCard(props: CardProps) {
  const {card, order, width, isMine, angle, from, to, sweepTo, isWinner, isAsleep, lie, rest} =
    props
  const {reduceMotionEnabled: still} = useA11y()
  const height = width * CARD_RATIO
  // Starting values count on the first render; a later change of `from` does not move the card.
  // With reduced motion the card begins at its goal and just fades in. Otherwise the player's own
  // card starts large and opaque, and the others' small and faint.
  const x = useSharedValue(still ? to.x : from.x)
  const y = useSharedValue(still ? to.y : from.y)
  const r = useSharedValue(still ? angle : (from.angle ?? 0))
  const s = useSharedValue(still ? rest : isMine ? 1.2 : 0.5)
  const o = useSharedValue(still ? 0 : isMine ? 1 : 0.4)
  const lay = useSharedValue(still ? 1 : 0)
  const raise = useSharedValue(0)

  // Runs on mount and again when the place, angle or scale changes, as after a new layout; the
  // card then glides on from where it is. The coordinates are listed singly, so a new `to` object
  // with equal numbers starts nothing.
  useEffect(() => {
    const flight = {duration: still ? FADE_MS : MS.play, easing: EASE}
    o.set(withTiming(1, FADE))
    x.set(withTiming(to.x, flight))
    y.set(withTiming(to.y, flight))
    r.set(withTiming(angle, flight))
    s.set(withTiming(rest, flight))
    lay.set(withTiming(1, flight))
  }, [to.x, to.y, angle, rest])

  // A boolean as the dependency makes the sweep start once, when a target appears, and not again
  // if the target is a new object. When the target goes away nothing is set back.
  const isSwept = !!sweepTo
  useEffect(() => {
    if (!sweepTo) return
    if (isWinner) raise.set(withTiming(1, {duration: MS.rise}))
    const {sweep: duration, sweepWait} = MS
    // Without travel, the card waits its turn and fades where it lies. The delay needs
    // `ReduceMotion.Never` as well as the fade, or the pause would be dropped.
    if (still) {
      o.set(withDelay(sweepWait, withTiming(0, FADE), ReduceMotion.Never))
      return
    }
    const travel = {duration, easing: Easing.in(Easing.quad)}
    x.set(withDelay(sweepWait, withTiming(sweepTo.x, travel)))
    y.set(withDelay(sweepWait, withTiming(sweepTo.y, travel)))
    s.set(withDelay(sweepWait, withTiming(0.4, travel)))
    // The card stays opaque for two thirds of the way and fades in the last: a sweep of 300 ms
    // holds for 200 and fades for 100.
    const last = duration / 3
    o.set(
      withDelay(
        sweepWait,
        withSequence(withTiming(1, {duration: duration - last}), withTiming(0, {duration: last})),
      ),
    )
  }, [isSwept])

  // `x` and `y` mean the centre of the card, hence the half width and height taken off. The order
  // of the transforms matters: scaling and turning happen in the card's own plane, before the tilt
  // and the move. A full `raise` lifts the card by 10 and enlarges it by 8%, so a resting scale of
  // 0.5 becomes 0.54. The extra 10 in `zIndex` puts the winning card above the others, which
  // otherwise stack in order of play.
  const place = useAnimatedStyle(() => ({
    opacity: o.get(),
    zIndex: order + (raise.get() > 0.1 ? 10 : 0),
    transform: [
      {perspective: 800},
      {translateX: x.get() - width / 2},
      {translateY: y.get() - height / 2 - 10 * raise.get()},
      {rotateX: `${lay.get() * lie}deg`},
      {rotate: `${r.get()}deg`},
      {scale: s.get() * (1 + 0.08 * raise.get())},
    ],
  }))
  // The glow follows `raise`, so it shows on the winning card alone.
  const light = useAnimatedStyle(() => ({opacity: raise.get()}))
  return (
    <Animated.View
      testID={`mariassPlay-${card}`}
      style={[FLYING, styles.card, {width, height}, place]}
    >
      <Animated.View style={[styles.glow, light]} />
      <CardFace card={card} width={width} />
      {isAsleep && (
        <View style={styles.sleep}>
          <Text allowFontScaling={false} style={styles.zzz}>
            zzz
          </Text>
        </View>
      )}
    </Animated.View>
  )
}

const GLOW = 5

/**
 * Cards are pinned to the upper left corner because the animated translation alone places them.
 */
const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  card: {left: 0, top: 0, borderRadius: 6, boxShadow: '0 4px 10px rgba(0,0,0,0.4)'},
  glow: {
    position: 'absolute',
    left: -GLOW,
    right: -GLOW,
    top: -GLOW,
    bottom: -GLOW,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: T.goldBright,
    boxShadow: `0 0 14px ${T.gold}`,
  },
  sleep: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: 'rgba(20, 30, 60, 0.45)',
  },
  zzz: {color: INK.white, fontSize: FONT.large, fontWeight: '900'},
})
