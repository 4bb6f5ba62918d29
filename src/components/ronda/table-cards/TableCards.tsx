/*
 * Draws the open cards and the ways they come and go. Slots are worked out for the whole list, and
 * each `TableCard` moves between its entry, its slot and a pile through shared values. A catch
 * adds a layer of `Flying` cards for the played card and the stolen ones, while the taken ones
 * remain `TableCard`s and leave through `gather`. Both kinds wait for MS.play and MS.takeWait
 * before they leave, and these timings must stay equal for the catch to move as one.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {EASE, FLYING} from '@/components/games/cards/motion'
import {useReading} from '@/components/kit/reading'
import type {Card} from '@/lib/ronda/deck'
import {MS, RONDA_RATIO} from '@/lib/ronda/look'
import {cardName} from '@/lib/ronda/words'
import {useA11y} from '@/state/device/a11y'
import {CardBack, CardFace} from '../art/CardFace'
import {type At, landingOn, type RondaLayout, type Slot, tableSlots} from '../layout/layout'
import {cardStyles, FADE_MS, Flying, type From, GATHER} from './Flying'

/** One catch, as it is shown. */
export interface CaptureShow {
  /**
   * Keys the layer of flying cards. It must change with each catch, because flights are scheduled
   * on mount and a reused layer would not start them again.
   */
  key: number
  card: Card
  from: From
  taken: readonly Card[]
  stolen: readonly Card[]
  /**
   * Without it the stolen cards set out from `hit`.
   */
  stolenFrom?: At
  pileTo: At
}

/** The last cards of a hand go to whoever took the last ones. */
export interface TakeShow {
  cards: readonly Card[]
  pileTo: At
}

export interface Entry {
  from: From
  delay: number
  /** It comes from the dealer, with its back up. */
  isDealt?: boolean
}

interface Props {
  layout: RondaLayout
  cards: readonly Card[]
  enter: ReadonlyMap<Card, Entry>
  capture: CaptureShow | null
  take: TakeShow | null
  lit: ReadonlySet<Card>
}

/**
 * How a card leaves. `delay` and `litAt` are milliseconds from the moment the card is marked as
 * leaving: the first until it sets off, the second until it glows.
 */
interface Gather {
  to: At
  delay: number
  litAt: number
}

/** The cards that lie open, and how they leave. */
export function TableCards({layout, cards, enter, capture, take, lit}: Props) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {tableCard: w, hit} = layout
  const names = listed(cards.map(card => cardName(card, words => i18n._(words))))
  const slots = tableSlots(layout, cards)
  // Taken cards light up when the played card lands, after MS.play, and leave once it has rested
  // for MS.takeWait. In a last take no card flies in, so the glow starts at once and just the rest
  // is waited for. Undefined means that the card stays.
  const gatherOf = (card: Card): Gather | undefined => {
    if (capture?.taken.includes(card)) {
      return {to: capture.pileTo, delay: MS.play + MS.takeWait, litAt: MS.play}
    }
    if (take?.cards.includes(card)) return {to: take.pileTo, delay: MS.takeWait, litAt: 0}
  }
  // The played card lands on the first taken one. That slot exists only while the taken cards are
  // still in `cards`; failing that, or with nothing taken, it lands a little off `hit`.
  const first = capture && slots.get(capture.taken[0])
  const landing = first ? landingOn(first, w) : {x: hit.x + 0.5 * w, y: hit.y + 0.12 * w, angle: 9}
  return (
    <View
      accessible={cards.length > 0}
      accessibilityLabel={t`On the table: ${names}`}
      style={styles.layer}
    >
      {cards.map(card => (
        <TableCard
          key={card}
          card={card}
          w={w}
          slot={slots.get(card)!}
          enter={enter.get(card)}
          lit={lit.has(card)}
          gather={gatherOf(card)}
        />
      ))}
      {capture && (
        <View key={capture.key} style={[styles.layer, styles.above]}>
          {capture.stolen.map((card, i) => {
            // Centres the fan: three stolen cards get -1, 0 and 1, so they turn by -9, 0 and 9
            // degrees, and a single one gets 0 and lies straight.
            const off = i - (capture.stolen.length - 1) / 2
            return (
              <Flying
                key={card}
                lit
                card={card}
                w={w}
                from={{...(capture.stolenFrom ?? hit), rot: 0, scale: 0.45}}
                to={{x: hit.x + off * 0.42 * w - 0.2 * w, y: hit.y, rot: off * 9}}
                pile={capture.pileTo}
                delay={50 * i}
              />
            )
          })}
          <Flying
            slap
            card={capture.card}
            w={w}
            from={capture.from}
            to={{x: landing.x, y: landing.y, rot: landing.angle}}
            pile={capture.pileTo}
            delay={0}
          />
        </View>
      )}
    </View>
  )
}

interface CardProps {
  card: Card
  w: number
  slot: Slot
  enter: Entry | undefined
  lit: boolean
  gather: Gather | undefined
}

const FLIP_MS = 260
const SLIDE = {mass: 1, damping: 20, stiffness: 210}

function TableCard({card, w, slot, enter, lit, gather}: CardProps) {
  const {reduceMotionEnabled: still} = useA11y()
  // With reduced motion the start is dropped, so the card is in its slot from the first frame and
  // comes in by opacity alone.
  const from = still ? undefined : enter?.from
  const isDealt = !!from && !!enter?.isDealt
  const x = useSharedValue(from?.x ?? slot.x)
  const y = useSharedValue(from?.y ?? slot.y)
  const rot = useSharedValue(from?.rot ?? slot.angle)
  const scale = useSharedValue(from?.scale ?? 1)
  const opacity = useSharedValue(enter && still ? 0 : 1)
  const glow = useSharedValue(0)
  // 0 is back up, 1 is face up.
  const flip = useSharedValue(isDealt ? 0 : 1)
  // Kept as state beside `flip`, so that the back can be unmounted once the card has turned.
  const [hasBack, setBack] = useState(isDealt)
  // True from the start for a card without an entry. Otherwise the effect below sets it on its
  // first run, so the entry plays once and later changes of the slot slide the card.
  const isPlaced = useSharedValue(!enter)

  useEffect(() => {
    if (!isPlaced.get()) {
      isPlaced.set(true)
      const delay = enter?.delay ?? 0
      if (still) {
        opacity.set(withDelay(delay, withTiming(1, {duration: FADE_MS}), ReduceMotion.Never))
        return
      }
      const flight = {duration: isDealt ? MS.dealCard : MS.play, easing: EASE}
      x.set(withDelay(delay, withTiming(slot.x, flight)))
      y.set(withDelay(delay, withTiming(slot.y, flight)))
      rot.set(withDelay(delay, withTiming(slot.angle, flight)))
      scale.set(withDelay(delay, withTiming(1, flight)))
      if (!isDealt) return
      // The callback runs on the UI thread, where React state can't be set directly, so the call
      // is scheduled on the RN thread.
      const turn = withTiming(1, {duration: FLIP_MS, easing: EASE}, () => {
        scheduleOnRN(setBack, false)
      })
      // The turn starts a little past the middle of the flight, at 55 percent of it.
      flip.set(withDelay(delay + 0.55 * MS.dealCard, turn))
      return
    }
    // Reached when the other cards change and the slots shift with them. A card without an entry
    // also passes here on mount, but it is already in its place.
    x.set(withSpring(slot.x, SLIDE))
    y.set(withSpring(slot.y, SLIDE))
    rot.set(withSpring(slot.angle, SLIDE))
  }, [slot.x, slot.y, slot.angle])

  // `gatherOf` builds a new object on every render. Depending on this boolean instead keeps the
  // effect from running again halfway and starting its delays over.
  const isLeaving = !!gather
  useEffect(() => {
    if (!gather) return void glow.set(withTiming(lit ? 1 : 0, {duration: 160}))
    const {to, delay, litAt} = gather
    const way = {duration: MS.gather, easing: GATHER}
    glow.set(withDelay(litAt, withTiming(1, {duration: 160}), ReduceMotion.Never))
    if (still) {
      opacity.set(withDelay(delay, withTiming(0, {duration: FADE_MS}), ReduceMotion.Never))
      return
    }
    x.set(withDelay(delay, withTiming(to.x, way)))
    y.set(withDelay(delay, withTiming(to.y, way)))
    scale.set(withDelay(delay, withTiming(0.4, way)))
    opacity.set(withDelay(delay + 0.65 * MS.gather, withTiming(0, {duration: 0.35 * MS.gather})))
  }, [isLeaving, lit])

  // The turn is drawn by narrowing the card: `flip` 0 gives full width, 0.25 about 0.71, 0.5 the
  // floor of 0.02, and 1 full width again. The glow also lifts the card by up to 5 points,
  // enlarges it by up to 5 percent and puts it above its neighbours.
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    zIndex: glow.get() > 0.1 ? 5 : 1,
    transform: [
      {translateX: x.get() - w / 2},
      {translateY: y.get() - (w * RONDA_RATIO) / 2 - 5 * glow.get()},
      {rotate: `${rot.get()}deg`},
      {scale: scale.get() * (1 + 0.05 * glow.get())},
      {scaleX: Math.max(0.02, Math.abs(Math.cos((1 - flip.get()) * Math.PI)))},
    ],
  }))
  const light = useAnimatedStyle(() => ({opacity: glow.get()}))
  // The face covers the back from the half turn on, when the card is at its narrowest and the
  // switch hardly shows.
  const faceUp = useAnimatedStyle(() => ({opacity: flip.get() >= 0.5 ? 1 : 0}))
  return (
    <Animated.View
      testID={`rondaTable-${card}`}
      style={[FLYING, styles.card, {width: w, height: w * RONDA_RATIO}, style]}
    >
      <Animated.View style={[cardStyles.glow, light]} />
      {hasBack && (
        <View style={StyleSheet.absoluteFill}>
          <CardBack width={w} />
        </View>
      )}
      <Animated.View style={faceUp}>
        <CardFace card={card} width={w} />
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  above: {zIndex: 20},
  card: {left: 0, top: 0, borderRadius: 5, boxShadow: '0 3px 8px rgba(0,0,0,0.35)'},
})
