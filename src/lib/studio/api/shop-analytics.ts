import {need, number, row, rows} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, ifSet} from '@/lib/api/mirvak/request'
import {roundTo} from '@/lib/numbers/write'
import {COMMERCE} from '@/lib/trade/api/request'
import {getConversionFunnel, getRevenueAnalytics} from './analytics'
import {readTopProduct} from './analytics-reports'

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
    await client.get(formQuery(`${ANALYTICS}/top-products?`, ifSet({sort, days, limit}))),
    rows(readTopProduct),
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

interface HealthScore {
  score: number
  [part: string]: unknown
}

const readHealthScore = row<HealthScore>({score: need(number)})

/** How well the shop serves its buyers. */
export const getSellerHealthScore = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${COMMERCE}/store-health`), readHealthScore)

export const computeHealthScore = () => apiCall('POST', `${COMMERCE}/store-health/compute`)
