import {getAttributionOverview} from '@/lib/studio/api/analytics'
import {
  computeHealthScore,
  getAnalyticsFunnel,
  getSellerHealthScore,
  getStorefrontAnalytics,
  getTopProducts,
  type TopProductsQuery,
  trackAttribution,
} from '@/lib/studio/api/shop-analytics'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {analyticsFunnel, topProducts, storefrontAnalytics, sellerHealthScore, attributionOverview} =
  COMMERCE_QUERY_KEYS

/** Reports change slowly. */
const staleTime = 300_000

/** For a page of the way from a look to a sale; the app has none. So is `useTopProductsQuery`. */
export const useAnalyticsFunnelQuery = (days = 30) =>
  useCommerceQuery([analyticsFunnel, days], () => getAnalyticsFunnel(days), {staleTime})

export const useTopProductsQuery = (options: TopProductsQuery = {}) =>
  useCommerceQuery([topProducts, options], () => getTopProducts(options), {staleTime})

export const useStorefrontAnalyticsQuery = (days = 30) =>
  useCommerceQuery([storefrontAnalytics, days], () => getStorefrontAnalytics(days), {
    staleTime,
    isOwn: true,
    keepsLast: true,
  })

export const useAttributionOverviewQuery = (days = 30) =>
  useCommerceQuery([attributionOverview, days], () => getAttributionOverview(days), {
    staleTime,
    isOwn: true,
    keepsLast: true,
  })

/** For visits that the app tells of by itself; it tells of none. */
export const useTrackAttributionMutation = () =>
  useCommerceMutation(trackAttribution, [attributionOverview])

/**
 * For a mark that the backend gives a shop; the app has no page for it. So is
 * `useComputeHealthScoreMutation`.
 */
export const useSellerHealthScoreQuery = (enabled = true) =>
  useCommerceQuery([sellerHealthScore], getSellerHealthScore, {staleTime, isOwn: true, enabled})

export const useComputeHealthScoreMutation = () =>
  useCommerceMutation(computeHealthScore, [sellerHealthScore])
