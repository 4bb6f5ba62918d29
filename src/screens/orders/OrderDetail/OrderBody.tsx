import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {OrderFiles} from '@/components/orders/OrderFiles'
import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {buyerLabelOf} from '@/lib/orders/buyer-label'
import {holdsFile, isBookingOrder, isFetchedOrder} from '@/lib/orders/goods'
import {isPrepaid, isSale} from '@/lib/orders/paid'
import {REFUSED_REASON} from '@/lib/orders/refused'
import {canCallOff, canReview, isClosed, sellerCanCancel} from '@/lib/orders/rights'
import {sellerStatusOf} from '@/lib/orders/sale'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'
import {useOrderRights} from '@/state/orders/useOrderRights'
import {useRefundedPart} from '@/state/orders/useRefundedPart'
import {BuyerCancelButton, SellerCancelButton} from './CancelButton'
import {Buyer, Seller, Terms} from './Facts'
import {Items} from './Items'
import {ItsBooking} from './ItsBooking'
import {Jobs} from './Jobs'
import {RateOrder} from './RateOrder'
import {SellerPanel} from './SellerPanel'
import {StatusHeroCard} from './StatusHeroCard'
import {Trouble} from './Trouble'

/** How an order stands, what it is about, and what each side can do about it. */
export function OrderBody({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const {isBuyer, canManage} = useOrderRights(order)
  const sellerLabels = useOrderStatusLabels()
  const buyerLabels = useBuyerLabels(order)
  const labels: Record<string, string | undefined> = {
    ...(isBuyer ? buyerLabels : sellerLabels),
    draft: t`Draft`,
  }
  if (isFetchedOrder(order)) labels.delivered = labels.picked_up
  if (!isBuyer) labels[order.status] = labels[sellerStatusOf(order)]
  const isFailed = order.status === 'payment_failed'
  if (!isSale(order) && !isClosed(order) && !isFailed) labels[order.status] = t`Not paid yet`
  const note = useNote(order, isBuyer)
  const {total, currency, productId} = order
  const orderNumber = order.orderNumber ?? order.id
  const named = {order, orderNumber, total: writePrice(total, currency)}
  return (
    <View style={[a.gap_2xl, a.px_lg, a.pt_sm]}>
      <StatusHeroCard order={order} labels={labels} note={note} />
      {isBookingOrder(order)
        ? (isBuyer || canManage) && <ItsBooking order={order} isBuyer={isBuyer} />
        : canManage && !isClosed(order) && <SellerPanel {...named} />}
      {!isBuyer && <Jobs order={order} canManage={canManage} />}
      <Items order={order} />
      {isBuyer && holdsFile(order) && <OrderFiles orderIds={[order.id]} />}
      {isBuyer && productId && canReview(order) && <RateOrder productId={productId} />}
      {isBuyer ? <Seller order={order} /> : <Buyer order={order} />}
      <Terms order={order} isBuyer={isBuyer} />
      {(isBuyer || canManage) && <Trouble order={order} isBuyer={isBuyer} />}
      {isBuyer && canCallOff(order) && <BuyerCancelButton order={order} />}
      {canManage && sellerCanCancel(order) && <SellerCancelButton {...named} />}
    </View>
  )
}

function useBuyerLabels(order: CommerceOrder) {
  const {t} = useLingui()
  const entries = Object.entries(ORDER_LABELS).map(([status, label]) => {
    // The other steps are called as it will stand then.
    const then = status === order.status ? order : {...order, status, confirmedAt: order.createdAt}
    return [status, t(buyerLabelOf(then) ?? label)]
  })
  return Object.fromEntries(entries) as Record<OrderStatus, string>
}

/** Why it did not come to anything, and where its buyer's money went. */
function useNote(order: CommerceOrder, isBuyer: boolean) {
  const {t} = useLingui()
  const {status, sellerNotes, total, currency} = order
  const isCancelled = status === 'cancelled'
  const refused = isBuyer ? t`The shop could not take this order.` : t`Declined by the shop`
  const why = sellerNotes === REFUSED_REASON ? refused : sellerNotes
  const isBack = isBuyer && (isCancelled || status === 'refunded') && isPrepaid(order)
  const amount = writePrice(total, currency)
  const back = useRefundedPart(order, isBuyer)
  const part = writePrice(back, currency)
  // Cash went from hand to hand, if it did.
  const got =
    order.paymentMethod === 'cod'
      ? t`The shop says that it gave you ${part} back.`
      : t`You got ${part} back.`
  return [
    isCancelled && why,
    isBack && t`You get ${amount} back on your card.`,
    isBuyer && status === 'payment_failed' && t`Order it again if you still want it.`,
    back > 0 && (isBuyer ? got : t`The buyer got ${part} back.`),
  ]
    .filter(Boolean)
    .join(' ')
}
