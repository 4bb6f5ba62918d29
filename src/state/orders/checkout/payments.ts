import {checkoutFood, type FoodCheckoutRequest} from '@/lib/food/api/requests'
import {
  type BasketPurchase,
  createBulkCheckout,
  createCheckoutSession,
  type ProductPurchase,
} from '@/lib/orders/api/basket'
import type {CheckoutSession} from '@/lib/trade/api/types'
import {holdLines} from '@/state/orders/queries/basket'
import {createCardOrders} from './card-orders'

export const productPayments = createCardOrders<ProductPurchase>(
  'product',
  purchase => createCheckoutSession(purchase),
  ({productId}) => productId,
)

export const basketPayments = createCardOrders<BasketPurchase>(
  'basket',
  async purchase => {
    const session = await createBulkCheckout(purchase)
    holdLines(purchase.basketItemIds)
    return session
  },
  ({basketItemIds}) => basketItemIds.toSorted().join(),
)

async function orderMeal(request: FoodCheckoutRequest): Promise<CheckoutSession> {
  const {paid, ...told} = await checkoutFood(request)
  const {orderId, clientSecret, ephemeralKey, customerId, sessionUrl} = told
  const known = {orderId, clientSecret, ephemeralKey, customerId, sessionUrl}
  const given = Object.entries(known).filter(([, value]) => value !== null)
  return {paid, ...Object.fromEntries(given)}
}

/** Where it goes stays out of what the phone keeps. */
export const mealPayments = createCardOrders<FoodCheckoutRequest>(
  'meal',
  orderMeal,
  ({sellerDid}) => sellerDid,
  ({address: _, ...request}) => request,
)
