import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The ways to the kitchen and its menu. */
export function KitchenDoors({count}: {count?: number}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <View style={[useRow(), a.gap_sm]}>
      <DoorPill
        testID="toKitchen"
        label={t`Kitchen`}
        count={count}
        onPress={() => navigation.navigate('KitchenOrders')}
      />
      <DoorPill testID="toMenu" label={t`Menu`} onPress={() => navigation.navigate('MenuRoom')} />
    </View>
  )
}
