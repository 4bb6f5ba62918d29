/*
 * Draws the small signs at a seat and beside the board: the cry, the coloured ring, the partner
 * chip, the count of pieces in play and the pile of taken pieces. They hold no state and show what
 * they are handed. The ring and the pile place themselves, while the others are placed by whoever
 * draws them. Signs that carry a number or a partner have a spoken label, as the bare figure or
 * name would not explain itself.
 */
import {useLingui} from '@lingui/react/macro'
import {Image, type ImageSource} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeOut, ZoomIn} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {PILE_HALF, PILE_W} from '@/lib/voz/stage/measures'
import type {Pile} from '@/lib/voz/stage/types'
import {iso} from '@/lib/voz/words/inline'
import {hasArabicChars} from '@/locale/direction'

/** The signs that stand at a face. They are drawn in the board's own direction, from left to right. */

const MOST_SCALE = 1.3
/**
 * The ring's outer edge is this far from the face, and its line of 2 is drawn inwards, which
 * leaves 1 free between line and face.
 */
const RING_OUTSET = 3
const RING_LINE = 2

/**
 * The id is the bubble's React key. A changed id replaces the bubble, so the old one fades and the
 * new one springs in; a new text under the same id only changes the words in place.
 */
export interface SeatCry {
  /** A new one is a new cry. */
  id: string | number
  text: string
}

/** What a player calls out. Other people's words: plain, and in their own direction. */
export const CryBubble = ({bubble, width}: {bubble: SeatCry; width: number}) => (
  <Animated.View
    key={bubble.id}
    entering={ZoomIn.springify().damping(14)}
    exiting={FadeOut.duration(180)}
    testID="sigSeatCry"
    style={[styles.cry, {maxWidth: width}]}
  >
    <Text
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      numberOfLines={1}
      maxFontSizeMultiplier={MOST_SCALE}
      style={styles.cryWords}
    >
      {bubble.text}
    </Text>
  </Animated.View>
)

/** The colour of the seat, round its face. */
export function OwnerRing({size, box, colour}: {size: number; box: number; colour: string}) {
  const diameter = size + 2 * RING_OUTSET
  // Negative when the ring is wider than the box: size 44 in a box of 48 gives a diameter of 50
  // and a place of -1.
  const place = (box - diameter) / 2
  const ring = {left: place, top: place, width: diameter, height: diameter}
  return (
    <View
      testID="sigSeatOwnerRing"
      style={[styles.ring, ring, {borderRadius: scap(diameter), borderColor: colour}]}
    />
  )
}

/** The seat frees its next piece together with this partner. */
export function RedoufChip({name, room}: {name: string; room: number}) {
  const {t} = useLingui()
  // Only the spoken sentence takes the wrapped name. The drawn chip uses the plain one and sets
  // its writing direction from the name's own letters, not from the app's language.
  const partner = iso(name)
  return (
    <View
      accessible
      accessibilityLabel={t`Shares with ${partner}`}
      testID="sigSeatRedouf"
      style={[styles.sign, styles.redouf, {maxWidth: room}]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[styles.signWords, {writingDirection: hasArabicChars(name) ? 'rtl' : 'ltr'}]}
      >
        {`+ ${name}`}
      </Text>
    </View>
  )
}

interface OutCountProps {
  count: number
  colour?: string
  small: boolean
}

/** How many pieces the seat has in play. */
export function OutCount({count, colour, small}: OutCountProps) {
  const {t} = useLingui()
  // Without a colour the sign keeps its dark glass. The ground comes last in the style list, as it
  // has to win over the sign's own background.
  const ground = colour ? {backgroundColor: colour} : undefined
  // The badge has a fixed height, so its figure does not follow the reader's font size.
  return (
    <View
      accessible
      accessibilityLabel={t`Pieces in play: ${count}`}
      accessibilityHint=""
      testID="sigSeatOut"
      style={[styles.sign, styles.count, small && styles.smallCount, ground]}
    >
      <Text allowFontScaling={false} style={[styles.signWords, styles.countWords, a.tabular]}>
        {count}
      </Text>
    </View>
  )
}

interface KillPileProps {
  pile: Pile
  count: number
  /**
   * A bundled image may be given as its asset number.
   */
  trophy: ImageSource | number
}

/** What a side has taken. */
export function KillPile({pile: {x, y, toward}, count, trophy}: KillPileProps) {
  const {t} = useLingui()
  // x is the end at which the pile is fixed. Towards the right it starts there and grows freely.
  // Towards the left it needs a width, so that it can end there: with x 600 and a PILE_W of 60 it
  // covers 540 to 600, and its content is pushed to the right end.
  const place = toward === 'right' ? {left: x} : {left: x - PILE_W, width: PILE_W}
  return (
    <Animated.View
      entering={ZoomIn.springify()}
      accessible
      accessibilityLabel={t`Pieces taken: ${count}`}
      testID="sigKillPile"
      style={[styles.pile, place, {top: y - PILE_HALF}, toward === 'left' && styles.toEnd]}
    >
      <Image source={trophy} contentFit="contain" style={styles.trophy} />
      <Text allowFontScaling={false} style={[styles.kills, a.tabular]}>
        {count}
      </Text>
    </Animated.View>
  )
}

/**
 * Spread first wherever it is used, so that a style can still change a part of it, as the count
 * does with a smaller radius.
 */
const shade = {
  textShadowColor: S.duskDeep,
  textShadowRadius: 4,
  textShadowOffset: {width: 0, height: 1},
}

/**
 * Order matters for the count: sign, then count, then smallCount, each narrowing the padding, from
 * 6 to 4 to 3.
 */
const styles = StyleSheet.create({
  cry: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 11,
    borderRadius: scap(34),
    backgroundColor: S.text,
  },
  cryWords: {
    color: S.ink,
    fontSize: SFONT.base,
    lineHeight: 22,
    fontWeight: '800',
    textAlign: 'center',
  },
  ring: {position: 'absolute', borderWidth: RING_LINE, pointerEvents: 'none'},
  sign: {
    height: 16,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: scap(16),
    backgroundColor: S.glassDeep,
  },
  signWords: {
    color: S.text,
    fontSize: SFONT.micro,
    lineHeight: 14,
    fontWeight: '700',
    textAlign: 'center',
  },
  redouf: {borderWidth: StyleSheet.hairlineWidth, borderColor: S.gold},
  count: {minWidth: 16, paddingHorizontal: 4, borderWidth: 1, borderColor: S.duskDeep},
  smallCount: {height: 14, minWidth: 14, paddingHorizontal: 3},
  countWords: {...shade, textShadowRadius: 2},
  pile: {
    position: 'absolute',
    height: 2 * PILE_HALF,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  toEnd: {justifyContent: 'flex-end'},
  trophy: {width: 2 * PILE_HALF, height: 2 * PILE_HALF},
  kills: {...shade, color: S.text, fontSize: SFONT.base, lineHeight: 20, fontWeight: '800'},
})
