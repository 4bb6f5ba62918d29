/*
 * Draws a button that opens the Ronda page, with three cards swaying beside the name. A saved
 * match changes both its label and its second line: the scores stand where the invitation to play
 * would be. One shared value drives all three cards, and it runs just while the strip is active
 * and reduced motion is off.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {GAME_NAME} from '@/lib/games/hub'
import {cap, FONT} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {R, RONDA_RATIO} from '@/lib/ronda/look'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSavedMatch} from '@/state/ronda/saved'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {CardFace} from './art/CardFace'

const HEIGHT = 66
const ART = 92
/**
 * Leaves 6 points between the box of the cards, 92 wide, and the words.
 */
const WORDS_FROM = 98
const CARD = 40

/**
 * Places within the art box, with the turn in degrees. The last card ends at 44 + 40 = 84, inside
 * the width of 92. Later entries lie on top of earlier ones, and the card is also the key, so none
 * may appear twice.
 */
const FAN: {card: Card; x: number; y: number; turn: number}[] = [
  {card: 'O1', x: 8, y: 13, turn: -12},
  {card: 'E11', x: 26, y: 8, turn: 0},
  {card: 'C12', x: 44, y: 13, turn: 12},
]

/** The way to Ronda, under the games of one's town. Its cards sway while its page is in front. */
export function RondaStrip({active}: {active: boolean}) {
  const {t, i18n} = useLingui()
  const {atStart, paddingStart, paddingEnd, textStart, inLine} = useReading()
  const {reduceMotionEnabled} = useA11y()
  const haptics = useHaptics()
  const navigation = useNavigationDeduped()
  const name = t(GAME_NAME.ronda)
  // Undefined without a saved match, which is what both the line and the label test for.
  const scores = useSavedMatch()?.state.scores.map(score => i18n.number(score))
  const line = scores ? inLine(...scores) : t`Play a hand`
  const sways = active && !reduceMotionEnabled
  const sway = useSharedValue(0)
  // Starts and stops with `sways`, so a page in the background doesn't keep an endless animation
  // going.
  useEffect(() => {
    if (!sways) return
    const leg = {duration: 1900, easing: Easing.inOut(Easing.sin)}
    // Endless, and reversed after each leg: 1.9 seconds up and 1.9 seconds back, without a jump at
    // the turn.
    sway.set(withRepeat(withTiming(1, leg), -1, true))
    // The endless run is cancelled first, then the cards settle back to rest within 200 ms instead
    // of snapping there.
    return () => {
      cancelAnimation(sway)
      sway.set(withTiming(0, {duration: 200}))
    }
  }, [sways, sway])
  return (
    <View style={styles.row}>
      <Press
        testID="rondaStrip"
        role="button"
        accessibilityLabel={scores ? t`Continue with ${name}` : t`Play ${name}`}
        onPress={() => {
          haptics('Medium')
          navigation.push('Ronda')
        }}
        style={styles.pill}
      >
        <LinearGradient colors={[R.feltHigh, R.feltLow]} style={styles.face}>
          <View style={[styles.art, atStart(0)]}>
            {FAN.map(place => (
              <Swaying key={place.card} {...place} sway={sway} />
            ))}
          </View>
          <View style={[paddingStart(WORDS_FROM), paddingEnd(16)]}>
            <Text numberOfLines={1} style={[styles.name, textStart]}>
              {name}
            </Text>
            <Text numberOfLines={1} style={[styles.line, textStart]}>
              {line}
            </Text>
          </View>
        </LinearGradient>
      </Press>
    </View>
  )
}

/**
 * A component of its own, because the animated style is a hook and the cards are drawn in a loop.
 */
function Swaying({card, x, y, turn, sway}: (typeof FAN)[number] & {sway: SharedValue<number>}) {
  // At rest the card has its own turn. At the full sway of 1 it is 2 points higher and turned a
  // quarter more: 12 degrees become 15, and -12 become -15, so the fan opens. The middle card,
  // with a turn of 0, just rises.
  const style = useAnimatedStyle(() => ({
    transform: [{translateY: -2 * sway.get()}, {rotate: `${turn * (1 + 0.25 * sway.get())}deg`}],
  }))
  return (
    <Animated.View style={[styles.card, {left: x, top: y}, style]}>
      <CardFace card={card} width={CARD} />
    </Animated.View>
  )
}

/**
 * The corners are set on the pill and again on the face: the face clips its content, while the
 * pill carries the shadow, which that clipping would not spare if both were one view.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', paddingHorizontal: 12, paddingBottom: 12},
  pill: {
    flex: 1,
    height: HEIGHT,
    borderRadius: cap(HEIGHT),
    backgroundColor: R.feltLow,
    boxShadow: '0 3px 8px rgba(0,0,0,0.18)',
  },
  face: {
    flex: 1,
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: cap(HEIGHT),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: R.glassLine,
  },
  art: {position: 'absolute', top: 0, width: ART, height: HEIGHT},
  card: {
    position: 'absolute',
    width: CARD,
    height: CARD * RONDA_RATIO,
    borderRadius: 4,
    boxShadow: '2px 2px 4px rgba(0,0,0,0.45)',
  },
  name: {color: R.goldBright, fontSize: FONT.lead + 1, fontWeight: '900'},
  line: {color: R.textSoft, fontSize: FONT.small},
})
