import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {PlaceDoors} from '@/components/controls/PlaceDoors'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {atoms as a} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The ways to what else belongs to a catalogue. */
export function Doors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const doors = [
    {label: t`Stock`, icon: MirvakBox, route: 'Inventory'},
    {label: t`Collections`, icon: Shapes, route: 'ManageCollections'},
    {label: t`Discounts`, icon: Ticket, route: 'Discounts'},
    {label: t`Delivery`, icon: Car, route: 'ShippingZones'},
  ] as const
  return (
    <View style={a.py_sm}>
      <PlaceDoors
        doors={doors.map(({route, ...door}) => ({
          ...door,
          testID: `door-${route}`,
          onPress: () => navigation.navigate(route),
        }))}
      />
    </View>
  )
}
