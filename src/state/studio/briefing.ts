/*
 * Joins the sales sums, the currency, the products low in stock and the orders to confirm into the
 * figures of one report. Each comes from a query of its own and can arrive or fail by itself, so
 * the flags say when the whole can be shown.
 */
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useOrdersSeatCount} from '@/state/notifications/badges/orders-seat'
import {useSalesSummaryQuery} from '@/state/orders/queries/orders'
import {useLowStockProducts} from './duties/low-stock'

/** The figures behind the shop's short report. */
export function useBriefingFigures() {
  const {data, isError, refetch} = useSalesSummaryQuery()
  const {currency} = useStoreCurrency()
  const low = useLowStockProducts()
  const needs = useNeedsYou()
  const {count: toConfirm} = useOrdersSeatCount()
  // Figures that are missing read as 0 in the summary, so isKnown has to be looked at first. With
  // sums it waits for the stock and for what needs the seller; without them it turns true only
  // when they have failed.
  return {
    currency: data?.currency ?? currency,
    /** As soon as they are there, or can't be had. */
    isKnown: data ? !low.isLoading && !needs.isPending : isError,
    isError: (!data && isError) || needs.isError || low.isError,
    refetch: () => Promise.all([refetch(), needs.refetch(), low.refetch()]),
    summary: {
      pendingOrders: toConfirm,
      lowStockCount: low.items.length,
      isMoreLow: low.isMore,
      totalRevenue: data?.total_revenue ?? 0,
    },
  }
}
