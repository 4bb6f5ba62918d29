import {useLingui} from '@lingui/react/macro'
import {createOnceEach} from '@/base/once'
import {showNotice} from '@/components/NoticeSheet'
import {isCancelledError, isNetworkError} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import type {DeliveryAddress} from '@/lib/places/address'
import {useFoodCheckoutMutation} from '@/state/queries/food/orders'

export interface FoodOrderRequest {
  sellerDid: string
  storeHandle: string
  productId: string
  address: DeliveryAddress
  /** An instant; without it, as soon as possible. */
  scheduledFor?: string
}

/** One at a time, wherever it is pressed. */
const orders = createOnceEach<string | undefined>()

/** Orders one piece of a dish to an address, paid in cash. Gives the order's id, or tells why there is none. */
export function useOrderFood() {
  const {t} = useLingui()
  const {mutateAsync: checkout, isPending: busy} = useFoodCheckoutMutation()
  const send = async ({productId, address, scheduledFor, ...kitchen}: FoodOrderRequest) => {
    try {
      const {orderId} = await checkout({
        ...kitchen,
        items: [{product_id: productId, quantity: 1, modifiers: []}],
        ...{fulfillment: 'delivery', paymentMethod: 'cod', source: 'app', address},
        ...(scheduledFor && {scheduled_for: scheduledFor}),
      })
      if (orderId) return orderId
      throw new Error('An order without an id')
    } catch (error) {
      if (isCancelledError(error)) return
      // The answer alone may have been lost. The same wish makes no second order.
      const words = isNetworkError(error)
        ? {
            title: t`We can’t tell yet whether your order went through`,
            body: t`Try again when you are online: it won’t be ordered twice.`,
          }
        : {
            title: t`Nothing was ordered`,
            body: textOf(error, t`The order could not be placed.`),
          }
      void showNotice({
        ...words,
        actions: [{key: 'close', label: t`Close`, tone: 'strong'}],
      })
    }
  }
  const order = (request: FoodOrderRequest) => orders(JSON.stringify(request), () => send(request))
  return {order, busy}
}
