/*
 * Draws the parts of a profile that hold figures or stand in their place: result tiles, a row of
 * counts, an empty state and a retry button. `scoreTiles` turns plain numbers into an ordered list
 * with translated labels, and `ProfileScores` lays that list out, with dashes as long as there are
 * no numbers. Figures are written for the reader's language, and each is joined to its label for a
 * screen reader.
 */
import {msg, plural} from '@lingui/core/macro'
import {useLingui as useTexts} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetButton} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {SigCounts, SigPlayerStats} from '@/lib/voz/api/players'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import type {Translate} from '@/lib/voz/words/call'
import {BESIDE_FROM, useProfileBeside} from './Beside'

/** What somebody has won at the online tables. */
interface ScoreNumbers {
  played: number
  won: number
  points: number
  /**
   * Decides the number of tiles: six with it, three without.
   */
  stats?: SigPlayerStats | null
}

interface ScoreTile {
  /**
   * Also the React key of the tile, so each may occur only once in a list.
   */
  key: 'played' | 'won' | 'points' | keyof SigPlayerStats
  value: number
  label: string
}

/**
 * Uses no hooks; the translator comes in as an argument. The order here is the order on the
 * screen. Numbers of 12 played, 5 won and 340 points without `stats` give just those three tiles,
 * in that order.
 */
export function scoreTiles(numbers: ScoreNumbers, translate: Translate): ScoreTile[] {
  const {played, won, points, stats} = numbers
  return [
    {key: 'played', value: played, label: translate(msg`Matches`)},
    {key: 'won', value: won, label: translate(msg`Won`)},
    {key: 'points', value: points, label: translate(msg`Points`)},
    ...(stats
      ? ([
          {key: 'sigs', value: stats.sigs, label: translate(msg`Sigs`)},
          {key: 'donkeys', value: stats.donkeys, label: translate(msg`Donkeys`)},
          {key: 'kills', value: stats.kills, label: translate(msg`Taken`)},
        ] satisfies ScoreTile[])
      : []),
  ]
}

/** Keeps the place of the tiles. */
const NOTHING: ScoreNumbers = {
  played: 0,
  won: 0,
  points: 0,
  stats: {sigs: 0, donkeys: 0, kills: 0},
}

/**
 * Both times are in milliseconds. The counts start at 60 and end at 420, the tiles start at 90 and
 * end at 450, so the blocks follow each other closely from top to bottom.
 */
const comesAfter = (delay: number) => FadeInDown.delay(delay).duration(360)

interface ScoresProps {
  /** Absent while they are on their way. */
  numbers: ScoreNumbers | null | undefined
  /**
   * Lower tiles with smaller figures, for a window with little height.
   */
  compact?: boolean
}

/**
 * Without numbers the tiles of NOTHING are laid out, all six of them. Its zeros are never seen or
 * heard: the figure becomes a dash and the screen reader gets the label alone. Real zeros are
 * shown as zeros, since the test is on `numbers` and not on the value.
 */
export function ProfileScores({numbers, compact = false}: ScoresProps) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {_} = useTexts()
  const {row} = useReading()
  const {width} = useWindowDimensions()
  // In thirds, each tile starts from 30% of the row: a fourth would need 120%, so it wraps, and
  // six tiles make two rows of three. Otherwise the tiles share a single row equally.
  const inThirds = useProfileBeside() || width < BESIDE_FROM
  return (
    <Animated.View entering={comesAfter(90)} style={[row, styles.tiles]}>
      {scoreTiles(numbers ?? NOTHING, _).map(({key, value, label}) => (
        <View
          key={key}
          accessible
          accessibilityLabel={numbers ? named(label, value) : label}
          style={[styles.tile, compact && styles.low, inThirds ? styles.third : a.flex_1]}
        >
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            allowFontScaling={false}
            style={[styles.value, a.tabular, compact && styles.small]}
          >
            {numbers ? i18n.number(value) : '–'}
          </Text>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.label}>
            {label}
          </Text>
        </View>
      ))}
    </Animated.View>
  )
}

interface CountsProps {
  counts: SigCounts
  compact?: boolean
}

/** How many people somebody plays with. */
export function ProfileCountsRow({counts, compact = false}: CountsProps) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {row} = useReading()
  const {friends, followers, following} = counts
  // The plural picks only the word, as the figure is drawn apart from it: in English 1 gives
  // "friend" and 2 gives "friends". The list has a fixed length and order, which is why its index
  // can serve as the key.
  const all: [number, string][] = [
    [friends, t`${plural(friends, {one: 'friend', other: 'friends'})}`],
    [followers, t`${plural(followers, {one: 'follower', other: 'followers'})}`],
    [following, t`${plural(following, {one: 'followed', other: 'followed'})}`],
  ]
  return (
    <Animated.View
      entering={comesAfter(60)}
      style={[row, styles.counts, compact && {paddingVertical: 2}]}
    >
      {all.map(([count, label], at) => (
        <View
          key={at}
          accessible
          accessibilityLabel={named(label, count)}
          style={[row, styles.count]}
        >
          <Text numberOfLines={1} style={[styles.number, a.tabular]}>
            {i18n.number(count)}
          </Text>
          <Text numberOfLines={1} style={styles.of}>
            {label}
          </Text>
        </View>
      ))}
    </Animated.View>
  )
}

interface EmptyProps {
  title: string
  /**
   * Left out when it is missing or empty.
   */
  line?: string
  /**
   * Drawn below the texts and inside the same fade.
   */
  children?: ReactNode
}

/** What stands in a profile that has nothing to show yet. */
export function ProfileEmpty({title, line, children}: EmptyProps) {
  const {textStart} = useReading()
  return (
    <Animated.View entering={comesAfter(90)} style={styles.empty}>
      <Text style={[styles.title, textStart]}>{title}</Text>
      {!!line && <Text style={[styles.line, textStart]}>{line}</Text>}
      {children}
    </Animated.View>
  )
}

/**
 * Keeps no state of its own: the caller decides what is loaded again and when the button goes
 * away.
 */
export const ProfileRetry = ({label, onPress}: {label: string; onPress: () => void}) => (
  <View style={{paddingVertical: 8}}>
    <SheetButton testID="sigProfileRetry" label={label} onPress={onPress} />
  </View>
)

/**
 * Applies across and down. Three tiles of 30% leave a tenth of the row for two gaps, 16 in all, so
 * a row narrower than 160 inside its padding would no longer hold three.
 */
const GAP = 8

const styles = StyleSheet.create({
  tiles: {flexWrap: 'wrap', gap: GAP, paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  tile: {
    minHeight: 58,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    backgroundColor: S.chipQuiet,
  },
  third: {flexGrow: 1, flexBasis: '30%'},
  low: {minHeight: 46},
  value: {color: S.text, fontSize: 20, lineHeight: 25, fontWeight: '700', textAlign: 'center'},
  small: {fontSize: SFONT.lead, lineHeight: 21},
  label: {color: S.textSoft, fontSize: SFONT.small, lineHeight: 16, textAlign: 'center'},
  counts: {
    flexWrap: 'wrap',
    columnGap: 18,
    rowGap: 2,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 6,
  },
  count: {alignItems: 'baseline', gap: 5},
  number: {color: S.text, fontSize: SFONT.base, fontWeight: '700'},
  of: {color: S.textSoft, fontSize: SFONT.mid},
  empty: {gap: 4, paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  title: {color: S.text, fontSize: SFONT.lead, lineHeight: 22, fontWeight: '700'},
  line: {color: S.textSoft, fontSize: SFONT.base, lineHeight: 21},
})
