/*
 * Shows the result of one finished hand as a board over a shaded table. The result's flags become
 * a title, the bidder's call becomes a line under it, and two panels give tricks, card points and
 * match points, one's own side first. The title and both scores are also joined into one sentence
 * and announced, because the figures on the board count up and would be poor to listen to. Below
 * stands either a waiting note, the button for the next hand, or nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeInDown} from 'react-native-reanimated'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import type {Team} from '@/lib/mariass/seats'
import type {MariassHandResult} from '@/lib/mariass/types'
import {callWords} from '@/lib/mariass/words'
import {isolated} from '@/lib/strings/text'
import {announce} from '@/platform/accessibility'
import {NextButton} from '../games/card-table/ending/NextButton'
import {useCountUp} from '../games/card-table/ending/useCountUp'
import type {Sides} from './TopBar'

interface Props {
  result: MariassHandResult
  us: Team
  /** For somebody who only looks on: who plays together. */
  sides?: Sides
  /** Who bid. */
  bidder: string
  /**
   * Handed on to the button as it is, so it matters only while that button is shown.
   */
  auto: boolean
  /** The others still look at it. */
  isWaiting: boolean
  /** Not for somebody who only looks on. */
  onNext?: () => void
}

/** What a hand brought to each side, and why. */
export function HandOver({result, us, sides: players, bidder, auto, isWaiting, onNext}: Props) {
  const {t, i18n} = useLingui()
  const {row, inLine} = useReading()
  const named = useNamed()
  const {contract, made, capot, teis, end, emji, points, raw, tricksWon} = result
  // The method is passed on as a plain function, and without the binding it would lose its i18n
  // object.
  const translate = i18n._.bind(i18n)
  const who = isolated(bidder)
  const call = callWords(contract.call, translate)
  // The first match wins, so the order is the rule: a capot that also made its contract says only
  // "Capot!". The contract's own outcome is named only when no capot, teis, emji or sleeping card
  // decided the hand.
  const title = capot
    ? t`Capot!`
    : teis
      ? t`Teis!`
      : end === 'emji'
        ? emji?.correct
          ? t`A wrong card was caught`
          : t`Wrongly accused`
        : end === 'sleep'
          ? t`The sleeping card decides`
          : made
            ? t`Contract made`
            : t`Contract failed`
  // One's own team comes first, so with us = 1 this is [1, 0]. Names and colours go by the index
  // in this list, but points, raw and tricksWon go by the team number; mixing the two would swap
  // the sides.
  const sides = [us, (1 - us) as Team] as const
  const names = [players?.us ?? t`Us`, players?.them ?? t`Them`]
  const told = sides.map((team, index) => named(names[index], i18n.number(points[team])))
  const spoken = [title, ...told].join('. ')
  // Keyed on the words themselves, so drawing the board again with the same result does not
  // announce it twice, while a changed score or language does.
  useEffect(() => announce(spoken), [spoken])
  // Waiting goes before the button: while the others still look, the note stands there even if
  // onNext is given. Without either, the board ends with the two sides.
  return (
    <Animated.View entering={FadeIn.duration(200)} style={styles.shade}>
      <Animated.View
        testID="mariassHandOver"
        entering={FadeInDown.springify().mass(1).stiffness(100).damping(18)}
        style={styles.board}
      >
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.line}>
          {inLine(t`${who} played ${call}`, contract.doubled && t`Doubled`)}
        </Text>
        <View style={[row, styles.sides]}>
          {sides.map((team, index) => (
            <Side
              key={team}
              label={names[index]}
              color={index === 0 ? T.us : T.them}
              raw={raw[team]}
              tricks={tricksWon[team]}
              points={points[team]}
            />
          ))}
        </View>
        {isWaiting ? (
          <Text accessibilityLiveRegion="polite" style={styles.line}>
            {t`The others are still looking`}
          </Text>
        ) : (
          onNext && (
            <NextButton
              label={t`Next hand`}
              hint={t`Deals the cards again`}
              auto={auto}
              onPress={onNext}
            />
          )
        )}
      </Animated.View>
    </Animated.View>
  )
}

interface SideProps {
  label: string
  color: string
  /**
   * The points of the cards taken, shown as a fact below; the large figure with the plus sign is
   * points, which is a number of its own.
   */
  raw: number
  tricks: number
  points: number
}

function Side({label, color, raw, tricks, points}: SideProps) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  // The running number is for the eyes only. The accessibility label of the panel takes points
  // itself, so a screen reader gets the final score at any moment of the count.
  const shown = useCountUp(points, 650, 250)
  const taken = i18n.number(raw)
  const won = i18n.number(tricks)
  return (
    <View accessible accessibilityLabel={named(label, i18n.number(points))} style={styles.side}>
      <Text style={[styles.label, {color}]}>{label}</Text>
      <Text allowFontScaling={false} style={[styles.points, a.tabular]}>
        {`+${i18n.number(shown)}`}
      </Text>
      <Text style={styles.fact}>{t`Tricks: ${won}`}</Text>
      <Text style={styles.fact}>{t`Card points: ${taken}`}</Text>
    </View>
  )
}

/**
 * The board fills the shade up to 360: a shade 320 wide with its padding of 20 leaves a board of
 * 280, and a shade 800 wide still gets 360.
 */
const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(5, 8, 7, 0.5)',
  },
  board: {
    width: '100%',
    maxWidth: 360,
    gap: 10,
    padding: 22,
    alignItems: 'center',
    borderRadius: RADIUS.panel,
    borderWidth: 1,
    borderColor: T.glassLine,
    backgroundColor: T.nightSoft,
  },
  title: {color: T.goldBright, fontSize: FONT.head, fontWeight: '900', textAlign: 'center'},
  line: {color: T.textSoft, fontSize: FONT.mid, textAlign: 'center'},
  sides: {alignSelf: 'stretch', gap: 10, marginVertical: 8},
  side: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 6,
    borderRadius: RADIUS.tile,
    backgroundColor: T.chip,
  },
  label: {fontSize: FONT.mid, fontWeight: '800', textAlign: 'center'},
  points: {color: T.text, fontSize: FONT.display, lineHeight: 38, fontWeight: '900'},
  fact: {color: T.textSoft, fontSize: FONT.small, textAlign: 'center'},
})
