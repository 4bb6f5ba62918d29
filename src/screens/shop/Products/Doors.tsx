import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {useRow} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The ways to what else belongs to a catalogue. */
export function Doors() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const isLarge = useIsTextLarge()
  const navigation = useNavigationDeduped()
  const doors = [
    {label: t`Stock`, icon: MirvakBox, route: 'Inventory'},
    {label: t`Collections`, icon: Shapes, route: 'ManageCollections'},
    {label: t`Discounts`, icon: Ticket, route: 'Discounts'},
    {label: t`Delivery`, icon: Car, route: 'ShippingZones'},
  ] as const
  return (
    <View style={[row, a.flex_wrap, a.gap_sm, a.px_lg, a.py_sm]}>
      {doors.map(({label, icon, route}) => (
        <Pressable
          key={route}
          testID={`door-${route}`}
          role="button"
          accessibilityLabel={label}
          accessibilityHint=""
          onPress={() => navigation.navigate(route)}
          style={({pressed}) => [
            a.flex_1,
            a.align_center,
            a.justify_center,
            a.gap_xs,
            a.curve_continuous,
            a.px_2xs,
            a.py_md,
            atoms.bg_contrast_25,
            {borderRadius: RADIUS.surface},
            isLarge && {flexBasis: '40%'},
            pressed && {opacity: 0.6},
          ]}
        >
          <Icon icon={icon} size="lg" />
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.8}
            style={[a.text_xs, a.font_medium]}
          >
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}
