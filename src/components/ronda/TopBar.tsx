/*
 * Draws the strip along the top of the table: a way out where there is one, the score of each side
 * with the target, the deal, and the menu button. It keeps no state of its own and reports presses
 * through onLeave and onMenu. The strip is laid out at its unscaled size and then scaled as a
 * whole, so the sizes in the styles are those before zoom.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cap, FONT} from '@/lib/games/look/table'
import {R} from '@/lib/ronda/look'
import {DoorMark, DotsMark} from '../games/card-table/marks/marks'
import {useTallyPop} from '../games/card-table/marks/useTallyPop'

/**
 * One side's score as the bar shows it. The ink colours the label, while the number keeps the
 * common text colour.
 */
export interface Tally {
  label: string
  value: number
  ink: string
}

interface Props {
  top: number
  width: number
  zoom: number
  /**
   * Drawn in the order given, with a rule before each but the first. The label is also the React
   * key, so two sides must not share one.
   */
  tallies: readonly Tally[]
  target: number
  /** Which batch of cards the hand is at. */
  deal: string
  /**
   * Without it the door isn't drawn at all, and the scores move up to the edge.
   */
  onLeave?: () => void
  onMenu: () => void
}

export function TopBar({top, width, zoom, tallies, target, deal, onLeave, onMenu}: Props) {
  const {t, i18n} = useLingui()
  // The row style goes on the bar, the panel and the tallies, so they run in one direction. The
  // mirror style is put on the door mark alone, since the dots have no direction.
  const {row, mirror} = useReading()
  // Formatted once for the reader's language, then both shown and spoken.
  const goal = i18n.number(target)
  // Dividing by zoom makes up for the scaling. With a width of 390 and a zoom of 1.5 the bar is
  // laid out (390 - 24) / 1.5 = 244 wide and appears 366 wide, which leaves 12 free at either end.
  return (
    <View
      style={[
        row,
        styles.bar,
        {top: top + 4, width: (width - 2 * EDGE) / zoom, transform: [{scale: zoom}]},
      ]}
    >
      {onLeave && (
        <Press
          testID="rondaExit"
          role="button"
          accessibilityLabel={t`Leave the table`}
          hitSlop={4}
          onPress={onLeave}
          style={styles.round}
        >
          <View style={mirror}>
            <DoorMark face="back" />
          </View>
        </Press>
      )}
      <View style={[row, styles.panel]}>
        {tallies.map((tally, index) => (
          <View key={tally.label} style={[row, styles.item]}>
            {index > 0 && <View style={styles.rule} />}
            <TallyView {...tally} />
          </View>
        ))}
        <Text
          allowFontScaling={false}
          accessibilityLabel={t`Played to ${goal}`}
          style={[styles.target, a.tabular]}
        >
          {goal}
        </Text>
      </View>
      <View style={styles.middle} />
      <View accessible accessibilityLabel={t`Deal ${deal}`} style={styles.deal}>
        <Text allowFontScaling={false} style={[styles.dealWord, a.tabular]}>
          {deal}
        </Text>
      </View>
      <Press
        testID="rondaMenu"
        role="button"
        accessibilityLabel={t`Menu`}
        hitSlop={4}
        onPress={onMenu}
        style={styles.round}
      >
        <DotsMark />
      </Press>
    </View>
  )
}

/**
 * The outer view is one element to a screen reader, which hears label and number together and not
 * as two stops.
 */
function TallyView({label, value, ink}: Tally) {
  const {listed} = useReading()
  const {i18n} = useLingui()
  // Follows the value and is put on the number alone, so the label keeps still when the score
  // changes.
  const pop = useTallyPop(value)
  const number = i18n.number(value)
  return (
    <View accessible accessibilityLabel={listed([label, number])} style={styles.tally}>
      <Text allowFontScaling={false} numberOfLines={1} style={[styles.label, {color: ink}]}>
        {label}
      </Text>
      <Animated.View style={pop}>
        <Text allowFontScaling={false} style={[styles.value, a.tabular]}>
          {number}
        </Text>
      </Animated.View>
    </View>
  )
}

/**
 * Shared by the round buttons and the score panel, which keeps them at one height.
 */
const SIDE = 40
/**
 * Used for the bar's left offset and, twice, in its width, so both margins change together.
 */
const EDGE = 12

/**
 * The bar must scale from its top left corner, or the zoom would shift it away from EDGE. The
 * empty middle takes the spare width and pushes deal and menu to the far end.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: EDGE,
    height: 48,
    alignItems: 'center',
    gap: 8,
    transformOrigin: 'top left',
    pointerEvents: 'box-none',
    zIndex: 70,
  },
  round: {
    width: SIDE,
    height: SIDE,
    borderRadius: cap(SIDE),
    backgroundColor: R.glass,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: R.glassLine,
  },
  panel: {
    height: SIDE,
    alignItems: 'center',
    paddingHorizontal: 10,
    borderRadius: 14,
    backgroundColor: R.glass,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: R.glassLine,
  },
  item: {alignItems: 'center'},
  rule: {width: StyleSheet.hairlineWidth, height: 22, backgroundColor: R.glassLine},
  tally: {minWidth: 30, maxWidth: 64, alignItems: 'center', paddingHorizontal: 7},
  label: {fontSize: FONT.tag, lineHeight: 11, fontWeight: '800', letterSpacing: 0.4},
  value: {color: R.text, fontSize: FONT.strong, lineHeight: 20, fontWeight: '900'},
  target: {color: R.textFaint, fontSize: FONT.micro, alignSelf: 'flex-end', marginBottom: 5},
  middle: {flex: 1},
  deal: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 11,
    borderRadius: 16,
    backgroundColor: R.glass,
  },
  dealWord: {color: R.textSoft, fontSize: FONT.small, fontWeight: '800'},
})
