/*
 * Decides when a player who is slow to move gets help, and draws the single line of text that
 * gives it. `useNudges` runs two timers per turn, `useLastSeconds` turns a deadline into a
 * countdown, and `Coach` picks one message from values of that kind. Both hooks clear their timers
 * and their state when the turn or the deadline changes, so nothing old is carried over.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {cap, FONT} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {R} from '@/lib/ronda/look'
import {previewPlay, type RondaView} from '@/lib/ronda/view'
import {useA11y} from '@/state/device/a11y'
import {describePlay} from './describe'

const YOUR_TURN_MS = 4000
const HINT_MS = 8000

/** Whoever thinks for long gets a word, and then a card that looks good. */
export function useNudges(isMine: boolean, view: RondaView, hints: boolean) {
  const {screenReaderEnabled} = useA11y()
  // Who doesn't see the table is told at once.
  const patience = screenReaderEnabled ? 0 : YOUR_TURN_MS
  const [isCalled, setCalled] = useState(false)
  const [hinted, setHinted] = useState<Card | null>(null)
  // An effect event sees the latest `view` when the timer fires, without `view` being a dependency
  // that would start the timers again.
  const findGood = useEffectEvent(() => {
    const {cards} = view.hand
    // Points weigh three times as much as cards. A play with 2 points that takes 3 cards and
    // steals 1 is worth 2 * 3 + 4 = 10; one that takes 5 cards for no points is worth 5.
    const worth = cards.map(card => {
      const {capture, points} = previewPlay(view, card)
      return points * 3 + (capture ? capture.taken.length + capture.stolen.length : 0)
    })
    // Among equals the first card wins. An empty hand finds no index, and the hint stays null.
    setHinted(cards[worth.indexOf(Math.max(...worth))] ?? null)
  })
  useEffect(() => {
    if (!isMine) return
    const timers = [setTimeout(setCalled, patience, true)]
    if (hints) timers.push(setTimeout(() => findGood(), HINT_MS))
    return () => {
      for (const timer of timers) clearTimeout(timer)
      setCalled(false)
      setHinted(null)
    }
  }, [isMine, hints, patience])
  return {isCalled, hinted}
}

const LAST_SECONDS = 10

/** The last seconds of a turn that doesn't wait for ever, `until` by `performance.now()`. */
export function useLastSeconds(until: number | null): number | null {
  const [left, setLeft] = useState<number | null>(null)
  useEffect(() => {
    if (until === null) return
    // Looks four times a second, so the number changes soon after a second has passed.
    const timer = setInterval(() => {
      // Rounded up: 9.2 seconds left show as 10, while 10.3 give 11 and still show nothing. At
      // zero or below it is null again.
      const seconds = Math.ceil((until - performance.now()) / 1000)
      setLeft(seconds > 0 && seconds <= LAST_SECONDS ? seconds : null)
    }, 250)
    return () => {
      clearInterval(timer)
      setLeft(null)
    }
  }, [until])
  return left
}

interface Props {
  bottom: number
  zoom: number
  /** What the lifted card would do. */
  preview: ReturnType<typeof previewPlay> | undefined
  isHinted: boolean
  isCalled: boolean
  /** Seconds that are left to play. */
  left: number | null
}

/** One line over the hand: what a card brings, or whose turn it is. */
export function Coach({bottom, zoom, preview, isHinted, isCalled, left}: Props) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  // A lifted card comes before all else, and a running countdown comes before the hint. The kind
  // is also the key of the row, so a change of kind fades the old pill out and a new one in, while
  // a new number or preview of the same kind just replaces the text.
  const kind = preview
    ? preview.capture
      ? 'takes'
      : 'lays'
    : isHinted && left === null
      ? 'hint'
      : 'turn'
  if (!preview && !isHinted && !isCalled && left === null) return null
  const words = preview
    ? describePlay(preview, i18n._.bind(i18n))
    : kind === 'hint'
      ? t`This one looks good`
      : left === null
        ? t`Your turn`
        : inLine(t`Your turn`, i18n.number(left))
  // The live region is switched off during the countdown, or a screen reader would be given a new
  // text with each second.
  return (
    <Animated.View
      key={kind}
      entering={FadeIn.duration(140)}
      exiting={FadeOut.duration(120)}
      style={[styles.row, {bottom}]}
    >
      <View
        style={[
          styles.pill,
          kind === 'hint' && styles.hint,
          kind === 'turn' && styles.turn,
          {transform: [{scale: zoom}]},
        ]}
      >
        <Text
          testID="rondaPill"
          accessibilityLiveRegion={left === null ? 'polite' : 'none'}
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.3}
          style={[
            styles.words,
            kind === 'turn' ? {color: R.ink} : kind !== 'lays' && {color: R.goldBright},
          ]}
        >
          {words}
        </Text>
      </View>
    </Animated.View>
  )
}

/**
 * Least heights of the two pills; their corners are derived from the same numbers.
 */
const PILL = 34
const TURN = 26

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    zIndex: 60,
    pointerEvents: 'none',
  },
  pill: {
    minHeight: PILL,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: cap(PILL),
    backgroundColor: R.glassDeep,
    borderWidth: 1,
    borderColor: R.glassLine,
  },
  turn: {
    minHeight: TURN,
    borderRadius: cap(TURN),
    paddingHorizontal: 14,
    backgroundColor: R.gold,
    borderColor: R.goldBright,
  },
  hint: {backgroundColor: R.goldWash, borderColor: R.goldEdge},
  words: {color: R.textSoft, fontSize: FONT.mid, fontWeight: '800'},
})
