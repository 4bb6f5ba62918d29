import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {complainantOf} from '@/lib/orders/api/disputes'
import {isolated} from '@/lib/strings/text'
import {KitchenDoors} from '@/screens/food/Kitchen/Doors'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {useCooks, useNewMeals} from '@/state/food/useCooks'
import {useDraftOrdersQuery} from '@/state/orders/queries/draft-orders'
import {useWaitingReturns} from '@/state/orders/queries/returns'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {useAffiliateApplicationsQuery} from '@/state/shop/queries/affiliates'
import {useOpenDisputes} from '@/state/studio/duties/disputes'

/** So long they wait for what they have to tell. */
const DOORS_MS = 1500

/** The ways from the orders to what belongs to them, with what waits there. */
export function Doors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const row = useRow()
  const cooks = useCooks()
  // Their doors need not wait for what is new in the kitchen.
  const [isKnownCook] = useState(cooks)
  const meals = useNewMeals(cooks)
  const disputes = useOpenDisputes()
  const returns = useWaitingReturns()
  const drafts = useDraftOrdersQuery()
  const applications = useAffiliateApplicationsQuery('pending')
  const asked = useQuoteRequestsQuery({role: 'seller'})
  const waitsFor = [useFoodSettingsQuery(), meals, disputes, returns, drafts, applications, asked]
  const isLate = waitsFor.some(({isLoading}) => isLoading)
  const inTime = useInTime(!isLate, DOORS_MS, useIsInFront())
  const counted = (count?: number) => (inTime ? count : undefined)
  const disputed = disputes.items.map(dispute => {
    const {id, orderId} = dispute
    const name = isolated(complainantOf(dispute) || t`Customer`)
    return (
      <DoorPill
        key={id}
        testID={`toDispute-${id}`}
        label={t`Dispute: ${name}`}
        count={1}
        onPress={() => navigation.navigate('Dispute', {orderId, disputeId: id})}
      />
    )
  })
  return (
    <DraggableScrollView contentContainerStyle={[a.gap_sm, a.px_lg, a.py_xs]}>
      <DoorPill label={t`Your purchases`} onPress={() => navigation.navigate('MyPurchases')} />
      <DoorPill label={t`All orders`} onPress={() => navigation.navigate('OrdersCommand')} />
      {/* What waits there would make the others move. */}
      {inTime !== undefined && (
        <View style={[row, a.gap_sm]}>
          {(inTime || isKnownCook) && cooks && <KitchenDoors count={counted(meals.count)} />}
          {inTime && disputed}
          <DoorPill
            label={t`Returns`}
            count={counted(returns.data && returns.returns.length)}
            onPress={() => navigation.navigate('ReturnsManagement')}
          />
          <DoorPill
            label={t`Drafts`}
            count={counted(drafts.data?.length)}
            onPress={() => navigation.navigate('DraftOrders')}
          />
          <DoorPill
            label={t`Customers`}
            count={counted(applications.data?.length)}
            onPress={() => navigation.navigate('Customers')}
          />
          <DoorPill label={t`Money`} onPress={() => navigation.navigate('Money')} />
          {inTime && !!asked.data?.length && (
            <DoorPill
              testID="toQuotes"
              label={t`Asked for a price`}
              count={asked.data.filter(({status}) => status === 'requested').length}
              onPress={() => navigation.navigate('SellerQuotes')}
            />
          )}
          {/* What is only found now stands last, and their counts wait until the page is next opened. */}
          {!inTime && disputed}
          {!inTime && !isKnownCook && cooks && <KitchenDoors />}
        </View>
      )}
    </DraggableScrollView>
  )
}
