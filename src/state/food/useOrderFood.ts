import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {createOnceEach} from '@/base/once'
import {isCancelledError} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import {orderedAlreadyNotice} from '@/lib/money/payment-words'
import type {DeliveryAddress} from '@/lib/places/address'
import {
  AFTER_FOOD_ORDER,
  type Meal,
  useFoodCheckoutMutation,
  useMyOpenFoodOrdersQuery,
} from '@/state/food/queries/orders'
import {isOpenQuestion} from '@/state/orders/checkout/ordering'
import {showNotice} from '@/state/shell/notices'
import {refresh} from '@/state/trade/queries/hooks'
import {findLostMeal, sendMeal} from './lost-meal'

interface FoodOrderRequest {
  sellerDid: string
  storeHandle: string
  productId: string
  address: DeliveryAddress
  /** An instant; without it, as soon as possible. */
  scheduledFor?: string
}

const mealOf = ({productId, address, scheduledFor, ...kitchen}: FoodOrderRequest): Meal => ({
  ...kitchen,
  items: [{product_id: productId, quantity: 1, modifiers: []}],
  fulfillment: 'delivery',
  paymentMethod: 'cod',
  source: 'app',
  address,
  ...(scheduledFor && {scheduled_for: scheduledFor}),
})

/** One at a time, wherever it is pressed. */
const orders = createOnceEach<string | undefined>()

/** Orders one piece of a dish to an address, paid in cash. Gives the order's id, or tells why there is none. */
export function useOrderFood() {
  const {t, i18n} = useLingui()
  const queryClient = useQueryClient()
  const {mutateAsync: checkout, isPending: busy} = useFoodCheckoutMutation()
  // What was ordered before tells a new meal from an old one, if an answer is lost.
  useMyOpenFoodOrdersQuery(false)

  const send = async (meal: Meal) => {
    try {
      if (await findLostMeal(meal)) {
        void refresh(queryClient, AFTER_FOOD_ORDER)
        return void showNotice(orderedAlreadyNotice(i18n._.bind(i18n)))
      }
      const {orderId} = await sendMeal(queryClient, meal, checkout)
      if (orderId) return orderId
      throw new Error('An order without an id')
    } catch (error) {
      if (isCancelledError(error)) return
      // The answer alone may have been lost. The same wish makes no second order.
      const words = isOpenQuestion(error)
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
  const order = (request: FoodOrderRequest) =>
    orders(JSON.stringify(request), () => send(mealOf(request)))
  return {order, busy}
}
