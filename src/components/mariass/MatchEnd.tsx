import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {levelAt} from '@/lib/games/levels'
import {CARD_RATIO, cap, FONT, RADIUS, T} from '@/lib/games/look/table'
import {type Team, teamOf} from '@/lib/mariass/seats'
import type {MariassView} from '@/lib/mariass/view'
import {useRecord} from '@/state/games/mariass/record'
import {LevelBar} from '../card-table/ending/LevelBar'
import {WonCards} from '../card-table/ending/WonCards'
import {GoldRain} from '../card-table/shout/GoldRain'
import {CardFace} from '../games/cards/CardFace'

const SHOWN = 5
const CARD = 74

interface Props {
  view: MariassView
  us: Team
  width: number
  onAgain: () => void
  onLeave: () => void
}

/** The match is over: who won it, and with what. */
export function MatchEnd({view, us, width, onAgain, onLeave}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const record = useRecord()
  const {winner, scores, endReason, hand} = view
  const won = winner === us
  const {level, xp, need} = levelAt(record.xp)
  const number = i18n.number(level)
  const cards = hand.tricks
    .filter(trick => teamOf(trick.winner) === us)
    .flatMap(({plays, winner: seat}) => plays.find(play => play.seat === seat)?.card ?? [])
    .slice(-SHOWN)
  return (
    <Animated.View entering={FadeIn.duration(240)} style={styles.shade}>
      {won && <GoldRain width={width} delay={300} />}
      <View testID="mariassMatchEnd" style={styles.board}>
        <WonCards
          step={34}
          width={CARD}
          height={CARD * CARD_RATIO}
          cards={cards.map(card => ({key: card, face: <CardFace card={card} width={CARD} />}))}
        />
        <Text accessibilityRole="header" style={[styles.title, won && {color: T.goldBright}]}>
          {won ? t`You win the match!` : t`The match is lost`}
        </Text>
        <Text style={[styles.scores, a.tabular]}>
          {`${i18n.number(scores[us])} : ${i18n.number(scores[1 - us])}`}
        </Text>
        {endReason === 'teis' && (
          <Text style={styles.line}>{t`A teis ends the match at once`}</Text>
        )}
        <LevelBar into={xp} span={need} label={t`Level ${number}`} />
        <View style={[row, styles.actions]}>
          <Act testID="mariassLeave" label={t`Leave`} onPress={onLeave} />
          <Act isMain testID="mariassAgain" label={t`Play again`} onPress={onAgain} />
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

const Act = ({testID, label, isMain = false, onPress}: ActProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    onPress={onPress}
    style={[styles.act, isMain && {backgroundColor: T.gold}]}
  >
    <Text numberOfLines={1} style={[styles.word, isMain && {color: T.ink}]}>
      {label}
    </Text>
  </Press>
)

const HEIGHT = 48

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    ...{alignItems: 'center', justifyContent: 'center', padding: 20},
    backgroundColor: 'rgba(5, 8, 7, 0.66)',
  },
  board: {
    ...{width: '100%', maxWidth: 360, gap: 12, padding: 22, alignItems: 'center'},
    ...{borderRadius: RADIUS.panel, borderWidth: 1, borderColor: T.glassLine},
    backgroundColor: T.glassDeep,
  },
  title: {color: T.text, fontSize: FONT.head, fontWeight: '900', textAlign: 'center'},
  scores: {color: T.text, fontSize: FONT.hero, lineHeight: 52, fontWeight: '900'},
  line: {color: T.textSoft, fontSize: FONT.mid},
  actions: {alignSelf: 'stretch', gap: 10, marginTop: 6},
  act: {
    ...{flex: 1, minHeight: HEIGHT, borderRadius: cap(HEIGHT), paddingHorizontal: 14},
    ...{alignItems: 'center', justifyContent: 'center', backgroundColor: T.chipStrong},
  },
  word: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
})
