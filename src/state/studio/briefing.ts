import {useStoreCurrency} from '@/state/money/queries/seller'
import {useSalesSummaryQuery} from '@/state/orders/queries/orders'
import {useLowStockProducts} from './duties/low-stock'

/** The figures behind the shop's short report. */
export function useBriefingFigures() {
  const {data, isError, refetch} = useSalesSummaryQuery()
  const {currency} = useStoreCurrency()
  const low = useLowStockProducts()
  return {
    currency: data?.currency ?? currency,
    /** As soon as they are there, or can't be had. */
    isKnown: data ? !low.isLoading : isError,
    isError: !data && isError,
    refetch,
    summary: {
      pendingOrders: data?.pending_orders ?? 0,
      lowStockCount: low.items.length,
      totalRevenue: data?.total_revenue ?? 0,
    },
  }
}
