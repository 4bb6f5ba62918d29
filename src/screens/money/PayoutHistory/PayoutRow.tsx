/*
 * Draws one payout as a pressable row: amount and status on top, then the exchange if there is
 * one, then how and when it was made, and the reason if it failed. The words come from statusOf
 * and usePayoutFacts, which the detail sheet uses too, so both tell the same. Rows lie directly on
 * one another and look like one surface, which works only if the list says rightly which is first
 * and which is last.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {RADIUS, SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {Icon} from '@/components/studio-kit/Icon'
import {Money, moneyText} from '@/components/studio-kit/Money'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Payout} from '@/lib/money/api/payouts'
import {exchangeText, shownAmount} from '@/lib/money/payouts'
import {isolated} from '@/lib/strings/text'
import {statusOf} from './status'
import {usePayoutFacts} from './usePayoutFacts'

/** A formula reads from the left in every language. */
const LTR = '\u2066'
/**
 * Ends what LTR begins. The two must stand around the text as a pair, or the direction would hold
 * to the end of the paragraph.
 */
const END = '\u2069'

interface Props {
  payout: Payout
  /** The rows of the list make one surface. */
  isFirst: boolean
  /**
   * A lone row is first and last at once and gets all four round corners; a row in the middle gets
   * none.
   */
  isLast: boolean
  onPress: (payout: Payout) => void
}

export function PayoutRow({payout, isFirst, isLast, onPress}: Props) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {row, textStart} = useReading()
  // The row joins these parts in the order in which usePayoutFacts lists its keys, and drops the
  // empty ones. Changing the order there changes the line here.
  const factsOf = usePayoutFacts()
  const {amount, currency} = shownAmount(payout)
  const status = statusOf(payout.status, message => i18n._(message))
  const exchange = exchangeText(payout)
  // Only for the spoken label; Money below draws the visible amount from the same two values.
  const written = moneyText(amount, currency, i18n.locale).shown
  const statusLabel = status.label
  // A failureMessage on a payout with another status is ignored. The text is used twice: as the
  // spoken value of the row and as the red line at its end.
  const failure = payout.status === 'failed' ? payout.failureMessage : undefined
  const quiet = [a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]
  return (
    <Pressable
      role="button"
      testID={`payout-${payout.id}`}
      accessibilityLabel={t`Payout of ${written}, ${statusLabel}`}
      accessibilityValue={failure ? {text: failure} : undefined}
      accessibilityHint={t`Shows the details`}
      onPress={() => onPress(payout)}
      style={({pressed}) => [
        styles.row,
        a.curve_continuous,
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
        isFirst && styles.first,
        isLast && styles.last,
      ]}
    >
      {!isFirst && <View style={[styles.line, {backgroundColor: palette.contrast_100}]} />}
      <View style={[row, a.align_center, a.justify_between, a.gap_md]}>
        <Money amount={amount} currency={currency} />
        <Status {...status} />
      </View>
      {exchange && <Text style={[quiet, a.tabular]}>{`${LTR}${exchange}${END}`}</Text>}
      <Text numberOfLines={2} style={quiet}>
        {Object.values(factsOf(payout)).filter(Boolean).map(isolated).join(' · ')}
      </Text>
      {!!failure && (
        <View style={[row, a.gap_xs, a.pt_2xs]}>
          <View style={a.pt_2xs}>
            <Icon icon={Warning} size="sm" tone="negative" />
          </View>
          <Text
            style={[a.flex_1, a.text_sm, a.leading_snug, textStart, {color: palette.negative_600}]}
          >
            {failure}
          </Text>
        </View>
      )}
    </Pressable>
  )
}

/**
 * The line between two rows is placed absolutely, so it takes no height and the row's gap does not
 * count it. Its left and right match the row's padding, which lines it up with the text.
 */
const styles = StyleSheet.create({
  row: {
    marginHorizontal: a.px_lg.paddingLeft,
    paddingHorizontal: a.px_md.paddingLeft,
    paddingVertical: SURFACE_ROW_PAD_Y,
    gap: 2,
  },
  first: {borderTopLeftRadius: RADIUS.surface, borderTopRightRadius: RADIUS.surface},
  last: {borderBottomLeftRadius: RADIUS.surface, borderBottomRightRadius: RADIUS.surface},
  line: {
    position: 'absolute',
    top: 0,
    left: a.px_md.paddingLeft,
    right: a.px_md.paddingLeft,
    height: StyleSheet.hairlineWidth,
  },
})
