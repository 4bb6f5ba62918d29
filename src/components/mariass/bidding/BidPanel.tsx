/*
 * Shows the bids the player can choose from as buttons, next to the turned-up card if there is
 * one. The panel knows no rules: `bids` from the parent decides what is offered, and a tap gives a
 * light haptic and hands the bid to `onBid`. The heading names the bid to beat when `standing` is
 * given. Nothing is remembered between taps, so the parent takes the panel away when the turn is
 * over.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {CardFace} from '@/components/games/cards/CardFace'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {CARD_RATIO, cap, FONT, RADIUS, T} from '@/lib/games/look/table'
import type {Card} from '@/lib/mariass/deck'
import type {Call} from '@/lib/mariass/tricks'
import type {BidAction} from '@/lib/mariass/types'
import {bidWords, callWords, cardWords, spokenBid} from '@/lib/mariass/words'
import {isolated} from '@/lib/strings/text'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  /**
   * The order is kept on screen, apart from a pass, which moves to the end.
   */
  bids: readonly BidAction[]
  /** Who named what, to be outbid. */
  standing?: {name: string; call: Call}
  /** The card that was turned up. */
  turned: Card | null
  bottom: number
  onBid: (bid: BidAction) => void
}

/**
 * These bids get red text on their button; the others keep the ink colour, or the light one for a
 * pass.
 */
const RED: BidAction[] = ['H', 'D']
const TURNED = 54

/** What the player may bid. Nothing else is offered. */
export function BidPanel({bids, standing, turned, bottom, onBid}: Props) {
  const {t, i18n} = useLingui()
  const {row, inLine} = useReading()
  const haptics = useHaptics()
  // The word helpers call this as a bare function, so it is bound first to keep its `this`.
  const translate = i18n._.bind(i18n)
  // The pass is taken out here and drawn after the rest: `['pass', 'H', 'D']` appears as H, D,
  // pass.
  const calls = bids.filter(bid => bid !== 'pass')
  // Without a standing bid, this and `call` hold placeholders that the heading does not read,
  // since it takes its other branch.
  const who = isolated(standing?.name ?? '')
  const call = standing ? callWords(standing.call, translate) : ''
  const button = (bid: BidAction) => {
    // A bid of one character, such as `H`, is drawn as a large glyph in a button of fixed width.
    // Its text therefore ignores the system font size, while longer words may grow up to 1.4
    // times.
    const isSign = bid.length === 1
    return (
      <Press
        key={bid}
        testID={`mariassBid-${bid}`}
        role="button"
        accessibilityLabel={spokenBid(bid, translate)}
        onPress={() => {
          haptics('Light')
          onBid(bid)
        }}
        style={[styles.bid, isSign && styles.sign, bid === 'pass' && styles.pass]}
      >
        <Text
          allowFontScaling={!isSign}
          maxFontSizeMultiplier={1.4}
          numberOfLines={1}
          style={[
            styles.word,
            isSign && {fontSize: FONT.glyph, lineHeight: 34},
            RED.includes(bid) && {color: T.red},
            bid === 'pass' && {color: T.text},
          ]}
        >
          {bidWords(bid, translate)}
        </Text>
      </Press>
    )
  }
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={FadeIn.duration(180)}
      exiting={FadeOut.duration(120)}
      style={[styles.place, {bottom}]}
    >
      <View testID="mariassBidding" style={styles.panel}>
        {turned && (
          <View
            accessible
            accessibilityLabel={t`Turned up: ${cardWords(turned, translate)}`}
            style={{width: TURNED, height: TURNED * CARD_RATIO}}
          >
            <CardFace card={turned} width={TURNED} />
          </View>
        )}
        <View style={styles.side}>
          <Text accessibilityRole="header" style={styles.title}>
            {standing ? inLine(t`${who} bids ${call}. And you?`) : t`Your bid`}
          </Text>
          <View style={[row, styles.bids]}>
            {calls.map(button)}
            {bids.includes('pass') && button('pass')}
          </View>
        </View>
      </View>
    </Animated.View>
  )
}

/**
 * The least height and width of a button; a sign gets a fixed width of 48 from it.
 */
const HEIGHT = 44

/**
 * `flexShrink` on `side` makes the buttons wrap beside the card instead of widening the panel. At
 * the full 380, padding, border, card and gap leave 380 - 20 - 2 - 54 - 12 = 292: five signs need
 * 5 * 48 + 4 * 8 = 272 and fit, a sixth starts a new line. `sign` must follow `bid` in the style
 * array to cancel its side padding.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    paddingHorizontal: 12,
    zIndex: 60,
  },
  panel: {
    maxWidth: 380,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderRadius: RADIUS.panel,
    borderWidth: 1,
    borderColor: T.glassLine,
    backgroundColor: T.nightSoft,
  },
  side: {flexShrink: 1, gap: 6},
  title: {color: T.textSoft, fontSize: FONT.small, fontWeight: '700', textAlign: 'center'},
  bids: {flexWrap: 'wrap', justifyContent: 'center', gap: 8},
  bid: {
    minHeight: HEIGHT,
    minWidth: HEIGHT,
    paddingHorizontal: 14,
    borderRadius: cap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.paper,
  },
  sign: {paddingHorizontal: 0, width: HEIGHT + 4},
  pass: {backgroundColor: T.chipStrong},
  word: {color: T.ink, fontSize: FONT.base, fontWeight: '800'},
})
