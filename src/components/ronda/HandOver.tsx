/*
 * Shows what each side got from a finished hand, and says the same aloud. The lists in `result`
 * are read by the index of the side, so `sides` must be in the same order. `HandOver` builds the
 * spoken sentence and the board, and `Side` draws one column with points that count up. The way
 * onwards depends on whether the parent passed `onNext`.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeInDown} from 'react-native-reanimated'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {FONT, RADIUS} from '@/lib/games/look/table'
import {R} from '@/lib/ronda/look'
import type {RondaHandResult} from '@/lib/ronda/types'
import {announce} from '@/platform/accessibility'
import {NextButton} from '../games/card-table/ending/NextButton'
import {useCountUp} from '../games/card-table/ending/useCountUp'

/**
 * How a side is named and the colour its name is written in.
 */
export interface SideLook {
  name: string
  ink: string
}

interface Props {
  result: RondaHandResult
  sides: readonly SideLook[]
  /** Without it, somebody else deals. */
  onNext?: () => void
}

/** What a hand brought to each side. */
export function HandOver({result, sides, onNext}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const named = useNamed()
  const {cards, count, bonus, points} = result
  const title = t`The cards are counted`
  // Uses the final points, not the number that is still counting up on the board.
  const told = sides.map(({name}, at) => named(name, i18n.number(points[at])))
  // One text for the title and all sides, so it is announced in one go.
  const spoken = [title, ...told].join('. ')
  // The text itself is the dependency: rendering again with the same result says nothing new,
  // while changed points, names or language are announced.
  useEffect(() => announce(spoken), [spoken])
  // The shade fills its parent and centres the board, which springs in while the shade fades. The
  // button has `auto` off. Without `onNext` a line of text takes its place, telling the player
  // whom they are waiting for.
  return (
    <Animated.View entering={FadeIn.duration(200)} style={styles.shade}>
      <Animated.View
        testID="rondaHandOver"
        entering={FadeInDown.springify().mass(1).stiffness(100).damping(18)}
        style={styles.board}
      >
        <Text accessibilityRole="header" maxFontSizeMultiplier={1.3} style={styles.title}>
          {title}
        </Text>
        <View style={[row, styles.sides]}>
          {sides.map((side, at) => (
            <Side
              key={at}
              side={side}
              cards={cards[at]}
              count={count[at]}
              bonus={bonus[at]}
              points={points[at]}
            />
          ))}
        </View>
        {onNext ? (
          <NextButton
            label={t`Next hand`}
            hint={t`Deals the cards again`}
            auto={false}
            onPress={onNext}
          />
        ) : (
          <Text style={styles.fact}>{t`The host deals the next hand`}</Text>
        )}
      </Animated.View>
    </Animated.View>
  )
}

interface SideProps {
  side: SideLook
  cards: number
  count: number
  bonus: number
  points: number
}

/**
 * The column is one element for a screen reader, labelled with the name and the points. The
 * smaller figures for cards, count and bonus are for the eye.
 */
function Side({side, cards, count, bonus, points}: SideProps) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  // Drives the visible number alone; the label above it takes `points` directly, so it doesn't
  // change while the number runs.
  const shown = useCountUp(points, 700, 300)
  // Formatted before they enter the sentences, so the digits follow the language. The names on the
  // left must keep the order of the list on the right.
  const [taken, counted, won] = [cards, count, bonus].map(value => i18n.number(value))
  return (
    <View accessible accessibilityLabel={named(side.name, i18n.number(points))} style={styles.side}>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.4} style={[styles.name, {color: side.ink}]}>
        {side.name}
      </Text>
      <Text allowFontScaling={false} style={[styles.points, a.tabular]}>
        {`+${i18n.number(shown)}`}
      </Text>
      <Text maxFontSizeMultiplier={1.5} style={styles.fact}>{t`Cards: ${taken}`}</Text>
      <Text maxFontSizeMultiplier={1.5} style={styles.fact}>{t`Counted: ${counted}`}</Text>
      <Text maxFontSizeMultiplier={1.5} style={styles.fact}>{t`Won in play: ${won}`}</Text>
    </View>
  )
}

/**
 * `flex: 1` on a side gives all columns the same width, however long a name is.
 */
const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    zIndex: 90,
    backgroundColor: 'rgba(5, 8, 11, 0.5)',
  },
  board: {
    width: '100%',
    maxWidth: 380,
    gap: 10,
    padding: 20,
    alignItems: 'center',
    borderRadius: RADIUS.panel,
    borderWidth: 1,
    borderColor: R.glassLine,
    backgroundColor: R.glassDeep,
  },
  title: {color: R.goldBright, fontSize: FONT.head, fontWeight: '900', textAlign: 'center'},
  sides: {alignSelf: 'stretch', gap: 8, marginVertical: 8},
  side: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 4,
    borderRadius: RADIUS.tile,
    backgroundColor: R.chip,
  },
  name: {fontSize: FONT.mid, fontWeight: '800'},
  points: {color: R.text, fontSize: FONT.display, lineHeight: 38, fontWeight: '900'},
  fact: {color: R.textSoft, fontSize: FONT.micro, textAlign: 'center'},
})
