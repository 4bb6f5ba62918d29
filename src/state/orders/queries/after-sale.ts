import {LIBRARY_QUERY_KEYS} from '@/lib/library/api/keys'
import {PRODUCT_LISTS} from '@/state/shop/queries/products'
import {ANALYTICS_QUERY_KEYS} from '@/state/studio/queries/analytics/keys'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** What an order changes, on either side, when it is placed, moves on or is taken back. */
export const AFTER_A_SALE = [
  KEYS.sellerOrders,
  KEYS.buyerOrders,
  KEYS.salesSummary,
  KEYS.money,
  // What went back to a buyer can't be paid out.
  KEYS.sellerPayouts,
  KEYS.attributionOverview,
  KEYS.customers,
  KEYS.customerDetail,
  // Its file is open for as long as it is paid.
  LIBRARY_QUERY_KEYS.shelfPurchases,
  // So many are left.
  ...PRODUCT_LISTS,
  // So often was its code used.
  KEYS.discounts,
  ...Object.values(ANALYTICS_QUERY_KEYS),
]
