import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {InSurface} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {addressLines} from '@/lib/orders/address-lines'
import type {InventoryLocation} from '@/lib/shop/api/inventory'

interface Props {
  location: InventoryLocation
  onEdit: () => void
  onDelete: () => void
}

/** One place where things lie. A press changes it. */
export function LocationCard({location, onEdit, onDelete}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const {id, name, address, isDefault} = location
  const lines = addressLines({...location, line1: address}, i18n.locale)
  return (
    <View
      testID={`location-${id}`}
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
        accessibilityLabel={listed([name, isDefault && t`Default`, ...lines])}
        accessibilityHint={t`Opens the place to change it`}
        onPress={onEdit}
        style={({pressed}) => [row, a.flex_1, a.gap_md, a.p_lg, pressed && {opacity: 0.6}]}
      >
        <Icon icon={Place} size="lg" />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          {lines.map((line, at) => (
            <Text key={at} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {line}
            </Text>
          ))}
          {isDefault && (
            <View style={[row, a.align_center, a.gap_xs, a.pt_xs]}>
              <Icon icon={Check} size="sm" />
              <Text style={[a.text_sm, a.font_semi_bold]}>{t`Default`}</Text>
            </View>
          )}
        </View>
      </Pressable>
      <InSurface.Provider value={true}>
        <View style={[row, a.p_xs]}>
          <HeadButton icon={Pencil} label={t`Change ${name}`} onPress={onEdit} />
          <HeadButton icon={Trash} label={t`Delete ${name}`} onPress={onDelete} />
        </View>
      </InSurface.Provider>
    </View>
  )
}
