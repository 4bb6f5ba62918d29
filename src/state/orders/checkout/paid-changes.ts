import {LIBRARY_QUERY_KEYS} from '@/lib/library/api/keys'
import {PRODUCT, PRODUCT_VARIANTS} from '@/state/shop/queries/products'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** What is not as it was once a card has been charged. */
export const PAID_CHANGES = [
  KEYS.basket,
  KEYS.basketSummary,
  KEYS.buyerOrders,
  // Its page has said that it does not exist yet.
  KEYS.order,
  // A book that is paid for can be read.
  LIBRARY_QUERY_KEYS.shelfPurchases,
  KEYS.savedPaymentMethods,
  // So many are left.
  PRODUCT,
  PRODUCT_VARIANTS,
]
