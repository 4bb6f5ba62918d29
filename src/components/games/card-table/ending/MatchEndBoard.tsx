import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Level} from '@/lib/games/levels'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {announce} from '@/platform/accessibility'
import {useButtonSize} from '../drawn-scale'
import {GoldRain} from '../shout/GoldRain'
import {LevelBar} from './LevelBar'
import {WonCards} from './WonCards'

interface Props {
  testID: string
  won: boolean
  title: string
  /** In the order of the table’s bar. */
  scores: readonly number[]
  line?: string
  level: Level
  /** The cards that won it, and how far they stand apart. */
  cards: readonly {key: string; face: ReactNode}[]
  card: {width: number; height: number}
  step: number
  /** Of the table. */
  width: number
  /** Without it, somebody else begins the next match. */
  onAgain?: () => void
  payout?: ReactNode
  onLeave?: () => void
}

/** The match is over: who won it, and with what. */
export function MatchEndBoard(props: Props) {
  const {testID, won, title, scores, line, level, cards, card, step, width} = props
  const {onAgain, onLeave, payout} = props
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const number = i18n.number(level.level)
  useEffect(() => announce(title), [title])
  return (
    <Animated.View entering={FadeIn.duration(240)} style={styles.shade}>
      {won && <GoldRain width={width} delay={300} />}
      <View testID={testID} style={styles.board}>
        <WonCards {...card} step={step} cards={cards} />
        <Text accessibilityRole="header" style={[styles.title, won && {color: T.goldBright}]}>
          {title}
        </Text>
        <Text
          allowFontScaling={false}
          adjustsFontSizeToFit
          numberOfLines={1}
          style={[styles.scores, a.tabular]}
        >
          {inReadingOrder(scores.map(score => i18n.number(score)).join(' : '))}
        </Text>
        {!!line && <Text style={styles.line}>{line}</Text>}
        {payout}
        <LevelBar into={level.xp} span={level.need} label={t`Level ${number}`} />
        {!onAgain && (
          <Text style={styles.line}>{t`The owner of the table starts the next match`}</Text>
        )}
        <View style={[row, styles.actions]}>
          {onLeave && <Act testID="tableLeave" label={t`Leave`} onPress={onLeave} />}
          {onAgain && <Act isMain testID="tableAgain" label={t`Play again`} onPress={onAgain} />}
        </View>
      </View>
    </Animated.View>
  )
}

interface ActProps {
  testID: string
  label: string
  isMain?: boolean
  onPress: () => void
}

function Act({testID, label, isMain = false, onPress}: ActProps) {
  const size = useButtonSize(HEIGHT, FONT.lead)
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.act, size.button, isMain && {backgroundColor: T.gold}]}
    >
      <Text numberOfLines={1} style={[styles.word, size.word, isMain && {color: T.ink}]}>
        {label}
      </Text>
    </Press>
  )
}

const HEIGHT = 48

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    zIndex: 90,
    backgroundColor: 'rgba(5, 8, 7, 0.66)',
  },
  board: {
    width: '100%',
    maxWidth: 360,
    gap: 12,
    padding: 22,
    alignItems: 'center',
    borderRadius: RADIUS.panel,
    borderWidth: 1,
    borderColor: T.glassLine,
    backgroundColor: T.glassDeep,
  },
  title: {color: T.text, fontSize: FONT.head, fontWeight: '900', textAlign: 'center'},
  scores: {color: T.text, fontSize: FONT.hero, lineHeight: 52, fontWeight: '900'},
  line: {color: T.textSoft, fontSize: FONT.mid},
  actions: {alignSelf: 'stretch', gap: 10, marginTop: 6},
  act: {
    flex: 1,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.chipStrong,
  },
  word: {color: T.text, fontWeight: '800'},
})
