import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {SHEET} from '@/components/MirvakSheet'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {flagFor, type PayoutCountry, type PayoutKind} from '@/lib/money/payout-countries/countries'
import {countryName} from '@/lib/orders/address-countries'

interface SelectorProps {
  value?: string
  payout: PayoutKind
  onPress: () => void
}

/** The country that somebody is paid in, and the way to another one. */
export function CountrySelector({value, payout, onPress}: SelectorProps) {
  const {t, i18n} = useLingui()
  const name = value ? countryName(value, i18n.locale) : t`Choose your country`
  return (
    <Surface title={t`Your country`}>
      <Row
        testID="countrySelector"
        accessibilityLabel={t`Your country: ${name}`}
        accessibilityHint={t`Opens the list of countries`}
        leading={
          <Text emoji style={a.text_2xl}>
            {flagFor(value)}
          </Text>
        }
        chevron
        onPress={onPress}
      >
        <Text numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {name}
        </Text>
        {!!value && <PayoutLine payout={payout} />}
      </Row>
    </Surface>
  )
}

/** Who pays sellers there. */
export function PayoutLine({payout}: {payout: PayoutKind}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {accentOnSubtle} = useStudioHomeTheme()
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
  onPress: (code: string) => void
}

/** A country in the list of all. */
export function CountryRow({country: {code, name, flag, payout}, isChosen, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      testID={`country-${code}`}
      role="radio"
      accessibilityLabel={name}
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

const styles = StyleSheet.create({
  row: {
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 10,
    minHeight: SHEET.ROW_H,
    alignItems: 'center',
    gap: 12,
  },
})
