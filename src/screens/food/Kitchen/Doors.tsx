import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import {flag} from '@/atproto/lexicon/read'
import {useRow} from '@/components/kit/row'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {stageOf} from '@/lib/food/kitchen-orders'
import {useBusinessIntent} from '@/state/business/business-intent/intent'
import {useKitchenOrdersQuery} from '@/state/food/queries/orders'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {account} from '@/storage'

/**
 * Whether the user cooks, or means to. What was known last time holds until the answer is there: the doors would
 * push the page down.
 */
export function useCooks() {
  const {did = ''} = useSession().currentAccount ?? {}
  const intent = useBusinessIntent()
  const exists = useFoodSettingsQuery().data?.exists
  useEffect(() => {
    if (did && exists !== undefined) account.set([did, 'cooks'], exists || undefined)
  }, [did, exists])
  return intent?.kind === 'food' || (exists ?? account.get([did, 'cooks'], flag) === true)
}

/** How many meals nobody has begun to cook. */
export function useNewMeals(cooks: boolean) {
  const {data: orders = [], isLoading} = useKitchenOrdersQuery(false, cooks)
  return {count: orders.filter(order => stageOf(order) === 'new').length, isLoading}
}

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
