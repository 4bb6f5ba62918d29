import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {InSurface} from '@/components/Button/Button'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {RowMenu} from '@/components/shop/seller-list/RowMenu'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Discount} from '@/lib/shop/api/discounts'
import {useDiscountWords} from './useWords'

interface Props {
  discount: Discount
  onEdit: () => void
  onDelete: () => void
}

/** One code. A press changes it. */
export function DiscountCard({discount, onEdit, onDelete}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, alignStart} = useReading()
  const {code, description} = discount
  const {standing, worth, details} = useDiscountWords()(discount)
  const quiet = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  return (
    <View
      testID={`discount-${code}`}
      style={[
        row,
        a.align_start,
        a.curve_continuous,
        a.overflow_hidden,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <Pressable
        role="button"
        accessibilityLabel={listed([code, standing.label, worth, details])}
        accessibilityHint={t`Opens the code to change it`}
        onPress={onEdit}
        style={({pressed}) => [a.flex_1, a.gap_xs, a.p_lg, pressed && {opacity: 0.6}]}
      >
        <View style={[row, a.align_center, a.flex_wrap, {columnGap: 12, rowGap: 4}]}>
          <Text style={[a.text_lg, a.font_bold, a.tabular]}>{code}</Text>
          <Status {...standing} />
        </View>
        <View style={[alignStart, a.gap_2xs]}>
          <Text style={[a.text_md, a.font_medium]}>{worth}</Text>
          {!!description && (
            <Text emoji numberOfLines={2} style={quiet}>
              {description}
            </Text>
          )}
          <Text style={quiet}>{details}</Text>
        </View>
      </Pressable>
      <InSurface.Provider value={true}>
        <View style={a.p_sm}>
          <RowMenu
            label={t`More for ${code}`}
            items={[
              {label: t`Change`, icon: Pencil, onPress: onEdit},
              {label: t`Delete`, icon: Trash, onPress: onDelete},
            ]}
          />
        </View>
      </InSurface.Provider>
    </View>
  )
}
