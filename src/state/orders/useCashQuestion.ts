import {useLingui} from '@lingui/react/macro'
import {writePrice} from '@/lib/currency/currency'
import {cashOf} from '@/lib/orders/ledger'
import {saleFromOrder} from '@/lib/orders/sale'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** Asks the seller whether the money of an order is there, which nobody else knows. */
export function useCashQuestion() {
  const {t} = useLingui()
  return (order: CommerceOrder, status: OrderStatus) => {
    const {orderNumber = order.id, currency, deliveryMethod} = order
    const total = writePrice(cashOf(saleFromOrder(order)), currency)
    return {
      title: t`Have you got the money?`,
      message:
        status === 'picked_up' || deliveryMethod === 'pickup'
          ? t`Order #${orderNumber} is paid in cash: ${total} when it is picked up.`
          : t`Order #${orderNumber} is paid in cash: ${total} at the door.`,
      no: t`Not yet`,
      yes: t`Yes, I have it`,
    }
  }
}
