import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {roundTo} from '@/lib/numbers/write'
import {apiCall, COMMERCE, formQuery, ifSet} from '@/lib/trade/api/request'
import {getConversionFunnel, getRevenueAnalytics} from './analytics'

const ANALYTICS = `${COMMERCE}/analytics`

/** How many people go on from a page of the shop to a purchase. */
export const getAnalyticsFunnel = getConversionFunnel

export interface TopProductsQuery {
  sort?: string
  days?: number
  limit?: number
}

export const getTopProducts = async (
  {sort, days, limit}: TopProductsQuery = {},
  client = getMirvakApiClient(),
) =>
  unwrap(
    await client.get<unknown[]>(
      formQuery(`${ANALYTICS}/top-products?`, ifSet({sort, days, limit})),
    ),
  )

/** What a shop's pages led to. Money stands in the smallest units here. */
export async function getStorefrontAnalytics(days = 30, client = getMirvakApiClient()) {
  const [{funnel}, {period, totals}] = await Promise.all([
    getConversionFunnel(days, client),
    getRevenueAnalytics(days, client),
  ])
  const [pageViews, productViews, addToCart, checkoutStart, purchases] = [0, 1, 2, 3, 4].map(
    step => funnel[step]?.count ?? 0,
  )
  const overallConversion = (pageViews ? (purchases / pageViews) * 100 : 0).toFixed(2)
  return {
    period: period ?? `${days}d`,
    funnel: {pageViews, productViews, addToCart, checkoutStart, purchases, overallConversion},
    utmSources: [],
    utmMediums: [],
    topLandingProducts: [],
    revenue: {
      total: roundTo((totals?.total ?? 0) * 100, 0),
      orders: totals?.orders ?? 0,
    },
  }
}

export const trackAttribution = (event: Record<string, unknown>) =>
  apiCall('POST', `${ANALYTICS}/attribution`, event)

export interface HealthScore {
  score: number
  [part: string]: unknown
}

/** How well the shop serves its buyers. */
export const getSellerHealthScore = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<HealthScore>(`${COMMERCE}/store-health`))

export const computeHealthScore = () =>
  apiCall<HealthScore>('POST', `${COMMERCE}/store-health/compute`)
