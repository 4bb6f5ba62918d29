/*
 * Shows two pills side by side, one for each of two games, which open that game when pressed. A
 * hook looks up whether a match was left in either, and the pill then offers to resume instead of
 * to play. Only the wording depends on this: the route is the same in both cases.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {GAME_NAME, GAME_ROUTE} from '@/lib/games/hub'
import {CARD_RATIO, cap, FONT, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import {S} from '@/lib/voz/look/look'
import {getSaved} from '@/state/mariass/saved'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {getSavedSig} from '@/state/voz/saved'
import {throwingSticks} from '../art'
import {PlayingCard} from '../cards/PlayingCard'

const HEIGHT = 66
const ART = {width: 80, height: HEIGHT}
const STICKS = {width: 76, height: HEIGHT}
/**
 * The art is placed absolutely and takes no room in the layout. The words therefore start at 82,
 * just past the wider art of 80.
 */
const WORDS_FROM = 82
const INSET = 12

type Shown = 'mariass' | 'sig'

/** Which of the games has a match that was left, as it stands whenever the page comes to the front. */
function useLeftMatches(active: boolean): Partial<Record<Shown, boolean>> {
  // Empty until the first effect has run, so both pills say Play in the first render.
  const [left, setLeft] = useState({})
  useEffect(() => {
    // Saved matches are read only when active turns true, or is true at the start. A match saved
    // while the page stays in front shows up after the page has left and come back, and the last
    // answer is kept meanwhile.
    if (active) setLeft({mariass: !!getSaved(), sig: !!getSavedSig()})
  }, [active])
  return left
}

/** The ways into two of the games, above the posts of one's town. */
export function GamesRow({active}: {active: boolean}) {
  const {row} = useReading()
  const left = useLeftMatches(active)
  return (
    <View testID="gamesRow" style={[row, styles.row]}>
      <Pill
        game="mariass"
        isLeft={left.mariass}
        colors={[T.feltHigh, T.feltLow]}
        ink={T.text}
        art={<Fan />}
      />
      <Pill
        game="sig"
        isLeft={left.sig}
        colors={[S.sandLow, S.sandDeep]}
        ink={S.text}
        art={<Image source={throwingSticks} style={STICKS} />}
      />
    </View>
  )
}

/**
 * What differs between the two pills; the name and the route follow from the game.
 */
interface PillProps {
  game: Shown
  /** A match waits for the player. */
  isLeft?: boolean
  colors: readonly [string, string]
  ink: string
  art: ReactNode
}

/**
 * The face clips the art to the pill's round ends, while the shadow sits on the outer press area.
 * Positions and paddings come from the reading direction, so the art changes sides together with
 * the words.
 */
function Pill({game, isLeft, colors, ink, art}: PillProps) {
  const {t} = useLingui()
  const {atStart, paddingStart, paddingEnd, marginEnd} = useReading()
  const haptics = useHaptics()
  const navigation = useNavigationDeduped()
  // The name may shrink to fit its one line. The line below it has a further margin of 6 at the
  // end, 12 in all, to stay clear of the round end.
  const name = t(GAME_NAME[game])
  return (
    <Press
      testID={`gamesRow-${game}`}
      role="button"
      accessibilityLabel={isLeft ? t`Continue with ${name}` : t`Play ${name}`}
      onPress={() => {
        haptics('Medium')
        navigation.push(GAME_ROUTE[game])
      }}
      style={styles.pill}
    >
      <LinearGradient colors={colors} style={styles.face}>
        <View style={[styles.art, atStart(0)]}>{art}</View>
        <View style={[styles.words, paddingStart(WORDS_FROM), paddingEnd(INSET / 2)]}>
          <Text adjustsFontSizeToFit numberOfLines={1} style={[styles.name, {color: ink}]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[styles.line, marginEnd(INSET / 2), {color: ink}]}>
            {isLeft ? t`Resume` : t({message: 'Play', context: 'A game'})}
          </Text>
        </View>
      </LinearGradient>
    </Press>
  )
}

/**
 * Later cards are painted over earlier ones, so the order here is the order of the stack. The
 * middle card stands 5 higher and the outer two lean away from it, which makes the fan.
 */
const FAN: {card: Card; x: number; y: number; turn: string}[] = [
  {card: '9H', x: 5, y: 14, turn: '-12deg'},
  {card: 'JH', x: 16, y: 9, turn: '0deg'},
  {card: 'AH', x: 27, y: 14, turn: '12deg'},
]
/**
 * Sizes both the card and the view that carries its shadow, so the two stay in step.
 */
const CARD = 44

const Fan = () => (
  <View style={ART}>
    {FAN.map(({card, x, y, turn}) => (
      <View key={card} style={[styles.card, {left: x, top: y, transform: [{rotate: turn}]}]}>
        <PlayingCard card={card} width={CARD} />
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: {gap: 10, paddingHorizontal: 12, paddingTop: 4, paddingBottom: 12},
  pill: {
    flex: 1,
    height: HEIGHT,
    borderRadius: cap(HEIGHT),
    boxShadow: '0 3px 8px rgba(0,0,0,0.18)',
  },
  face: {
    flex: 1,
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: cap(HEIGHT),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  art: {position: 'absolute', top: 0},
  words: {gap: 1},
  name: {fontSize: FONT.lead + 1, fontWeight: '900', letterSpacing: 0.2},
  line: {fontSize: FONT.small, fontWeight: '700'},
  card: {
    position: 'absolute',
    width: CARD,
    height: CARD_RATIO * CARD,
    borderRadius: 4,
    boxShadow: '2px 2px 4px rgba(0,0,0,0.45)',
  },
})
