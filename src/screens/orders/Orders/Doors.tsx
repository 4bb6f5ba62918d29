import {useLingui} from '@lingui/react/macro'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {KitchenDoors, useCooks} from '@/screens/food/Kitchen/Doors'
import {useDraftOrdersQuery} from '@/state/orders/queries/draft-orders'
import {useReturnsQuery} from '@/state/orders/queries/returns'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAffiliateApplicationsQuery} from '@/state/shop/queries/affiliates'
import {useOpenDisputes} from '@/state/studio/duties/disputes'

/** The ways from the orders to what belongs to them, with what waits there. */
export function Doors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const cooks = useCooks()
  const {items: disputes} = useOpenDisputes()
  const returns = useReturnsQuery('seller', 'pending').data
  const drafts = useDraftOrdersQuery().data
  const applications = useAffiliateApplicationsQuery('pending').data
  const asked = returns?.pages.reduce((sum, page) => sum + (page.returns?.length ?? 0), 0)
  return (
    <DraggableScrollView contentContainerStyle={[a.gap_sm, a.px_lg, a.py_xs]}>
      <DoorPill label={t`Your purchases`} onPress={() => navigation.navigate('MyPurchases')} />
      {cooks && <KitchenDoors />}
      <DoorPill label={t`All orders`} onPress={() => navigation.navigate('OrdersCommand')} />
      {disputes.map(({id, orderId, buyerName, buyerDisplayName}) => {
        const name = isolated(buyerName || buyerDisplayName || t`Customer`)
        return (
          <DoorPill
            key={id}
            testID={`toDispute-${id}`}
            label={t`Dispute: ${name}`}
            count={1}
            onPress={() => navigation.navigate('Dispute', {orderId, disputeId: id})}
          />
        )
      })}
      <DoorPill
        label={t`Returns`}
        count={asked}
        onPress={() => navigation.navigate('ReturnsManagement')}
      />
      <DoorPill
        label={t`Drafts`}
        count={drafts?.length}
        onPress={() => navigation.navigate('DraftOrders')}
      />
      <DoorPill
        label={t`Customers`}
        count={applications?.length}
        onPress={() => navigation.navigate('Customers')}
      />
      <DoorPill label={t`Money`} onPress={() => navigation.navigate('Money')} />
    </DraggableScrollView>
  )
}
