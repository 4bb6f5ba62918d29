import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** What is not as it was once a card has been charged. */
export const PAID_CHANGES = [
  KEYS.basket,
  KEYS.basketSummary,
  // Its page has said that it does not exist yet.
  KEYS.order,
  ...AFTER_A_SALE,
  KEYS.savedPaymentMethods,
]
