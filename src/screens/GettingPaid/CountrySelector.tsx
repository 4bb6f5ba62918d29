/*
 * Draws the parts for choosing a payout country: a field with the present choice, and a row for
 * the list. Both are controlled: they keep no choice themselves, take it as props and report
 * presses to the parent. The field looks up name and flag from a code, while the row reads them
 * from a whole PayoutCountry. PayoutLine words the payout kind for both, so they cannot disagree.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {SHEET} from '@/components/MirvakSheet'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  countryName,
  flagFor,
  type PayoutCountry,
  type PayoutKind,
} from '@/lib/payout-countries/countries'

interface SelectorProps {
  /**
   * A country code, as countryName and flagFor take it. Absent or empty means that nothing is
   * chosen yet.
   */
  value?: string
  /**
   * Required even without a value, though its line is drawn only once a country is chosen.
   */
  payout: PayoutKind
  disabled?: boolean
  onPress: () => void
}

/** The country that somebody is paid in, and the way to another one. */
export function CountrySelector({value, payout, disabled = false, onPress}: SelectorProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // The same words serve the visible text and the accessibility label. Only countryName is spared
  // a missing code: flagFor is called without one too and must cope with it.
  const name = value ? countryName(value) : t`Choose your country`
  return (
    <Pressable
      testID="countrySelector"
      role="button"
      accessibilityLabel={t`Your country: ${name}`}
      accessibilityHint={t`Opens the list of countries`}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.field,
        atoms.border_contrast_low,
        pressed && atoms.bg_contrast_25,
        disabled && {opacity: 0.5},
      ]}
    >
      <Text emoji style={a.text_2xl}>
        {flagFor(value)}
      </Text>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        {!!value && <PayoutLine payout={payout} />}
      </View>
      <Icon icon={Chevron} size="xs" muted mirror />
    </Pressable>
  )
}

/** Who pays sellers there. */
export function PayoutLine({payout}: {payout: PayoutKind}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {accentOnSubtle} = useStudioHomeTheme()
  // Only stripe_connect has a branch of its own, with the accent colour. Any other kind reads as
  // paid by us, so a kind added to PayoutKind would say that until it gets its own words here.
  return payout === 'stripe_connect' ? (
    <Text style={[a.text_sm, a.leading_snug, {color: accentOnSubtle}]}>
      {t`Paid by the card processor, straight to your bank`}
    </Text>
  ) : (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Paid by us, the way you choose`}
    </Text>
  )
}

interface RowProps {
  country: PayoutCountry
  isChosen: boolean
  /**
   * Receives the code of the pressed row, so a list can give the same handler to all its rows.
   */
  onPress: (code: string) => void
}

/** A country in the list of all. */
export function CountryRow({country: {code, name, flag, payout}, isChosen, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // The chosen state is told twice, as accessibilityState and as aria-checked. Both come from
  // isChosen, as does the check mark, and must stay equal.
  return (
    <Pressable
      testID={`country-${code}`}
      role="radio"
      accessibilityLabel={name}
      accessibilityState={{checked: isChosen}}
      aria-checked={isChosen}
      onPress={() => onPress(code)}
      style={({pressed}) => [row, styles.row, pressed && atoms.bg_contrast_25]}
    >
      <Text emoji style={a.text_2xl}>
        {flag}
      </Text>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {name}
        </Text>
        <PayoutLine payout={payout} />
      </View>
      {isChosen && <Check width={SHEET.MARK} fill={palette.primary_500} />}
    </Pressable>
  )
}

/**
 * The field is inset by a margin, so its border stands clear of the sheet's edge; the row uses
 * padding of the same size, so its pressed background runs the full width. The height is a minimum
 * in both, which lets larger text make them grow.
 */
const styles = StyleSheet.create({
  field: {
    marginHorizontal: SHEET.SIDE,
    paddingHorizontal: 14,
    paddingVertical: 10,
    minHeight: SHEET.ROW_H,
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 14,
    borderCurve: 'continuous',
  },
  row: {
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 10,
    minHeight: SHEET.ROW_H,
    alignItems: 'center',
    gap: 12,
  },
})
