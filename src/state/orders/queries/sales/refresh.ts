import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {afterFrame} from '@/base/after-frame'
import {MINUTE} from '@/base/time'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/**
 * Families of news after which orders, bookings or their money stand otherwise than the phone knows. A
 * "quote" alone is one of a post.
 */
const MOVED =
  /^(order|return|dispute|job|staff|delivery|food_order|booking|appointment|payment|payout)([._]|$)|^quote_/

export const isOfSales = (reason: string) => MOVED.test(reason)

/** Something was bought, sold or moved elsewhere: whatever shows it here, on either side, is asked for anew. */
export const refreshSales = (queryClient: QueryClient) =>
  refresh(queryClient, [
    KEYS.order,
    ...AFTER_A_SALE,
    KEYS.returns,
    KEYS.disputes,
    KEYS.dispute,
    'mirvak-jobs',
    'staff',
    'bookings',
    'quote-requests',
    KEYS.pendingReviews,
  ])

/** The lists stay where they are while another page is open: whoever comes back finds them as they stand now. */
export function useSalesUpToDate(page: string | undefined) {
  const queryClient = useQueryClient()
  useEffect(() => {
    const queries = queryClient.getQueryCache().getAll()
    const isOld = (key: string) =>
      queries.some(
        query =>
          query.queryKey[0] === key &&
          query.state.data !== undefined &&
          query.state.fetchStatus === 'idle' &&
          query.isActive() &&
          query.isStaleByTime(MINUTE),
      )
    if ([KEYS.sellerOrders, KEYS.buyerOrders].some(isOld))
      return afterFrame(() => void refreshSales(queryClient))
    // Open lists ask by themselves. Nobody asks what they come to.
    if (isOld(KEYS.money)) return afterFrame(() => void refresh(queryClient, [KEYS.money]))
  }, [page])
}
