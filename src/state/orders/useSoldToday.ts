import {localDateKey} from '@/lib/days'
import {soldToday} from '@/lib/orders/sold-today'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {withMore} from '@/state/queries/with-more'
import {useToLastPage} from '@/state/trade/queries/pages'
import {useSalesSummaryQuery, useSellerOrdersFlat} from './queries/orders'

/** The sums of a day, the shop's own currency first. */
export function useSoldToday(now: Date, enabled = true) {
  const {currency: home} = useStoreCurrency()
  const summary = useSalesSummaryQuery(enabled)
  const list = useSellerOrdersFlat(undefined, enabled)
  const oldest = new Date(list.orders.at(-1)?.createdAt ?? '')
  // The latest come first: a day can fill several pages.
  const hasNextPage = list.hasNextPage && localDateKey(oldest) === localDateKey(now)
  useToLastPage(withMore(list, {hasNextPage}))
  const {todayRevenue: amount = 0, currency = home} = summary.data ?? {}
  // "Nothing yet" would be wrong where only other currencies came in.
  const isKnown =
    summary.data && (amount > 0 || !(list.isLoading || (hasNextPage && !list.isError)))
  return {
    data: isKnown ? soldToday({amount, currency}, list.orders, now) : undefined,
    isError: summary.isError,
    refetch: () => Promise.all([summary.refetch(), list.refetch()]),
  }
}
