import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, SUCCESS, tint, useStatusColors, useTheme} from '@/components/theme'
import {countryName} from '@/lib/orders/address-countries'
import type {SavedAddress} from '@/lib/trade/api/types'

interface Props {
  address: SavedAddress
  isSelected: boolean
  onPress: () => void
}

/** One of the addresses among which the buyer chooses. */
export function AddressOption({address, isSelected, onPress}: Props) {
  const {t, i18n} = useLingui()
  const {palette, atoms} = useTheme()
  const {success} = useStatusColors()
  const {listed, row} = useReading()
  const {label, name, line1, city, country, isDefault} = address
  const title = label || name
  return (
    <Pressable
      role="radio"
      accessibilityLabel={listed([title, line1, city])}
      accessibilityHint={t`Sends the order to this address`}
      aria-selected={isSelected}
      aria-checked={isSelected}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        a.border,
        {borderRadius: RADIUS.surface},
        isSelected
          ? {borderColor: palette.primary_500, backgroundColor: tint(palette.primary_500, '14')}
          : atoms.border_contrast_low,
        pressed && {opacity: 0.75},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          RING,
          {borderColor: isSelected ? palette.primary_500 : palette.contrast_300},
        ]}
      >
        {isSelected && <View style={[DOT, {backgroundColor: palette.primary_500}]} />}
      </View>
      <View style={[a.flex_1, a.gap_2xs]}>
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_bold]}>
            {title}
          </Text>
          {isDefault && (
            <View style={[a.px_sm, {paddingVertical: 2}, BADGE]}>
              <Text style={[a.text_2xs, a.font_semi_bold, a.leading_tight, {color: success}]}>
                {t`Default`}
              </Text>
            </View>
          )}
        </View>
        <Text numberOfLines={3} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {listed([line1, city, countryName(country, i18n.locale)])}
        </Text>
      </View>
    </Pressable>
  )
}

const RING = {width: 22, height: 22, borderRadius: 11, borderWidth: 2}
const DOT = {width: 12, height: 12, borderRadius: 6}
const BADGE = {borderRadius: 6, backgroundColor: tint(SUCCESS)}
