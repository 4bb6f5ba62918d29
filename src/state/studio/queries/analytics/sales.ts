import {
  getCohorts,
  getConversionFunnel,
  getLiveVisitors,
  getProductDeepDive,
  getRepeatCustomers,
  getRevenueAnalytics,
  getRevenueComparison,
  getSalesByChannel,
  getSearchAnalytics,
  getSegments,
  getTopProducts,
  getTopServices,
} from '@/lib/studio/api/analytics'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {ANALYTICS_QUERY_KEYS} from './keys'

const {
  revenueAnalytics,
  revenueCompare,
  salesByChannel,
  repeatCustomers,
  conversionFunnel,
  topProducts,
  topServices,
  productDeepDive,
  segments,
  cohorts,
} = ANALYTICS_QUERY_KEYS

/** Figures change slowly. Those of the period before stay until the new ones are there. */
const report = {staleTime: 300_000, isOwn: true, keepsLast: true}
const slowReport = {...report, staleTime: 600_000}

export const useRevenueAnalyticsQuery = (days: number, enabled = true) =>
  useCommerceQuery([revenueAnalytics, days], () => getRevenueAnalytics(days), {...report, enabled})

export const useRevenueCompareQuery = (days = 30) =>
  useCommerceQuery([revenueCompare, days], () => getRevenueComparison(days), report)

export const useSalesByChannelQuery = (days = 30) =>
  useCommerceQuery([salesByChannel, days], () => getSalesByChannel(days), report)

export const useRepeatCustomersQuery = (days = 30) =>
  useCommerceQuery([repeatCustomers, days], () => getRepeatCustomers(days), slowReport)

export const useConversionFunnelQuery = (days = 30) =>
  useCommerceQuery([conversionFunnel, days], () => getConversionFunnel(days), slowReport)

export const useTopProductsQuery = (days = 30, limit = 5) =>
  useCommerceQuery([topProducts, days, limit], () => getTopProducts(days, limit), report)

export const useTopServicesQuery = (days = 30, limit = 5, sort = 'bookings') =>
  useCommerceQuery(
    [topServices, days, limit, sort],
    () => getTopServices(days, limit, sort),
    report,
  )

export const useProductDeepDiveQuery = (days = 30, enabled = true) =>
  useCommerceQuery([productDeepDive, days], () => getProductDeepDive(days), {
    ...report,
    enabled,
  })

export const useSegmentsQuery = (days = 30, enabled = true) =>
  useCommerceQuery([segments, days], () => getSegments(days), {...report, enabled})

export const useSearchAnalyticsQuery = (days = 30, enabled = true) =>
  useCommerceQuery(['analytics-search', days], () => getSearchAnalytics(days), {
    ...report,
    enabled,
  })

export const useCohortsQuery = (days = 90, enabled = true) =>
  useCommerceQuery([cohorts, days], () => getCohorts(days), {...slowReport, enabled})

/** Who is in the shop, asked again every few seconds while it is enabled. */
export const useLiveVisitorsQuery = (enabled = true, refetchInterval = 5000) =>
  useCommerceQuery(['analytics-visitors-live'], getLiveVisitors, {
    staleTime: 0,
    isOwn: true,
    enabled,
    refetchInterval,
  })
