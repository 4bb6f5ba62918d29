import {useStoreCurrency} from '@/state/money/queries/seller'
import {useOrdersSeatCount} from '@/state/notifications/badges/orders-seat'
import {useSalesSummaryQuery} from '@/state/orders/queries/orders'
import {useLowStockProducts} from './duties/low-stock'

/** The figures behind the shop's short report. */
export function useBriefingFigures() {
  const {data, isError, refetch} = useSalesSummaryQuery()
  const {currency} = useStoreCurrency()
  const low = useLowStockProducts()
  const {count: toConfirm} = useOrdersSeatCount()
  return {
    currency: data?.currency ?? currency,
    /** As soon as they are there, or can't be had. */
    isKnown: data ? !low.isLoading : isError,
    isError: !data && isError,
    refetch,
    summary: {
      pendingOrders: toConfirm,
      lowStockCount: low.items.length,
      totalRevenue: data?.total_revenue ?? 0,
    },
  }
}
