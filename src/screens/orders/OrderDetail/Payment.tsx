import {useLingui} from '@lingui/react/macro'
import {CreditCard_Stroke2_Corner0_Rounded as Card} from '@/components/icons/CreditCard'
import {Row} from '@/components/studio-kit/Row'
import {writePrice} from '@/lib/currency/currency'
import {foodOrderExtras} from '@/lib/food/order'
import {isFetchedOrder} from '@/lib/orders/goods'
import {isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** How it is paid, whether it was, and who has the cash. */
export function Payment({order, isBuyer}: {order: CommerceOrder; isBuyer: boolean}) {
  const {t, i18n} = useLingui()
  const {paymentMethod, paidAt, status, deliveryMethod = 'shipping', sellerDid = ''} = order
  const isCash = paymentMethod === 'cod'
  const isSent = deliveryMethod === 'shipping' || deliveryMethod === 'cod'
  const paidOn = paidAt && i18n.date(paidAt)
  const isCancelled = status === 'cancelled'
  const isDue = isCash && !paidAt && !isCancelled
  const {data: shop} = useStoreProfileQuery(sellerDid, isBuyer && isDue)
  const wishes = isDue && shop?.paymentInstructions?.trim()
  const held = useHeldCash(order)
  const stands = paidOn ? t`Paid on ${paidOn}` : !isCancelled && t`Not paid yet`
  return (
    <>
      <Row
        icon={Card}
        title={
          isCash ? (isSent && !isFetchedOrder(order) ? t`Cash on delivery` : t`Cash`) : t`Card`
        }
        subtitle={(!isBuyer && held) || stands || ''}
        subtitleLines="all"
      />
      {wishes && <Row testID="howToPay" iconColumn title={wishes} titleLines={12} />}
    </>
  )
}

/** The courier takes it all, and keeps what bringing it costs. */
function useHeldCash(order: CommerceOrder) {
  const {t} = useLingui()
  const {courier, dispatch, settle} = foodOrderExtras(order)
  const isWithThem = dispatch === 'with_courier' || dispatch === 'delivered'
  if (order.paymentMethod !== 'cod' || !isWithThem || settle === null) return
  const name = courier?.name ? isolated(courier.name) : t`The courier`
  const sum = writePrice(settle, order.currency)
  return t`${name} collects it. ${sum} of it is yours.`
}
