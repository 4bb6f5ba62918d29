import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {stageOf} from '@/lib/food/kitchen-orders'
import {useBusinessIntent} from '@/state/business/business-intent/intent'
import {useKitchenOrdersQuery} from '@/state/food/queries/orders'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The ways to the kitchen and its menu, for who cooks or means to. */
export function useCooks() {
  const intent = useBusinessIntent()
  return useFoodSettingsQuery().data?.exists === true || intent?.kind === 'food'
}

export function KitchenDoors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {data: orders = []} = useKitchenOrdersQuery(false)
  const waiting = orders.filter(order => stageOf(order) === 'new').length
  return (
    <View style={[useRow(), a.gap_sm]}>
      <DoorPill
        testID="toKitchen"
        label={t`Kitchen`}
        count={waiting}
        onPress={() => navigation.navigate('KitchenOrders')}
      />
      <DoorPill testID="toMenu" label={t`Menu`} onPress={() => navigation.navigate('MenuRoom')} />
    </View>
  )
}
