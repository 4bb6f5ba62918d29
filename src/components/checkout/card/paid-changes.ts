import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'
import {PRODUCT} from '@/state/queries/commerce/products'

/** What is not as it was once a card has been charged. */
export const PAID_CHANGES = [
  KEYS.basket,
  KEYS.basketSummary,
  KEYS.buyerOrders,
  KEYS.savedPaymentMethods,
  // So many are left.
  PRODUCT,
]
