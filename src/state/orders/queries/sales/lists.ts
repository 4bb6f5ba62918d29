import {useInfiniteQuery} from '@tanstack/react-query'
import {listBookings} from '@/lib/bookings/api/bookings'
import {getSellerOrders} from '@/lib/orders/api/orders'
import {listAllBookings} from '@/state/bookings/queries/window'
import {STALE} from '@/state/queries'
import {together} from '@/state/queries/together'
import {withMore} from '@/state/queries/with-more'
import {useSession} from '@/state/session'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {
  type Asked,
  pagesIn,
  rowsOf,
  useCommercePages,
  useToLastPage,
} from '@/state/trade/queries/pages'

/** Somebody else, or another phone, can have answered what waits. */
const COUNTED_EVERY = together(1)
/** Each page of a long list is a request of its own. News of an order bring it up to date all the same. */
const LONG_EVERY = together(5)
const everySo = ({state}: Asked) => (pagesIn(state.data) > 1 ? LONG_EVERY() : COUNTED_EVERY())

/**
 * A seller's orders in some states, to the last page: what waits longest stands on it. Nobody scrolls here, so the pages
 * are large.
 */
export function useAllSellerOrders(status: string, enabled = true) {
  const query = useCommercePages(
    [KEYS.sellerOrders, status, 'all'],
    cursor => getSellerOrders({status, cursor, limit: '100'}),
    {staleTime: 60_000, enabled, isOwn: true, refetchOnWindowFocus: true, refetchInterval: everySo},
  )
  useToLastPage(query)
  return withMore(query, {orders: rowsOf(query.data, ({orders}) => orders)})
}

/** Nothing came, or not all that there is. */
export const isIncomplete = (list: {data: unknown; isError: boolean; hasNextPage?: boolean}) =>
  list.isError && (list.data === undefined || Boolean(list.hasNextPage))

/** The same of bookings. Several states are joined by commas. `sellerDid` is a shop where the reader helps out. */
export const useAllSellerBookings = (status: string, enabled = true, sellerDid?: string) =>
  useCommerceQuery(
    ['bookings', 'all', 'seller', status, ...(sellerDid ? [sellerDid] : [])],
    () => listAllBookings({role: 'seller', status, sellerDid}),
    {
      staleTime: STALE.SECONDS.FIFTEEN,
      enabled,
      isOwn: true,
      refetchOnWindowFocus: true,
      refetchInterval: COUNTED_EVERY,
    },
  )

/** Page by page, the latest start first. */
export function usePagedSellerBookings(status: string, enabled = true) {
  const {hasSession} = useSession()
  return useInfiniteQuery({
    queryKey: ['bookings', 'paged', 'seller', status],
    queryFn: ({pageParam}) => listBookings({role: 'seller', status, page: pageParam, limit: 20}),
    initialPageParam: 1,
    getNextPageParam: ({hasMore}, pages) => (hasMore ? pages.length + 1 : undefined),
    staleTime: STALE.SECONDS.FIFTEEN,
    enabled: enabled && hasSession,
  })
}
