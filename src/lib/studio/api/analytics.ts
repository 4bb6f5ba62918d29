import {list, need, number, or, type Read, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {formQuery} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import * as reports from './analytics-reports'

const ANALYTICS = `${COMMERCE}/analytics`
const AUDIENCE = '/api/v1/analytics'

/** A reply that is no report reads as an empty one. */
const ask = async <Report>(path: string, read: Read<Report>, client = getMirvakApiClient()) =>
  read(unwrap(await client.get(path))) ?? read({})!

interface PurchaseFunnelEvent {
  eventType: 'add_to_cart' | 'begin_checkout'
  sellerDid: string
  productId: string
  /** Where the purchase started, such as "post". */
  source: string
}

/** Nobody waits for it, and nobody is told when it fails. */
export async function trackPurchaseFunnelEvent(event: PurchaseFunnelEvent): Promise<void> {
  await getMirvakApiClient()
    .post(`${ANALYTICS}/events`, event)
    .catch(() => {})
}

const ofSales = (report: string, query: Parameters<typeof formQuery>[1]) =>
  formQuery(`${ANALYTICS}/${report}`, query)

export const getConversionFunnel = (days: number, client = getMirvakApiClient()) =>
  ask(ofSales('funnel', {days}), reports.conversionFunnel, client)

export const getRevenueAnalytics = (days: number, client = getMirvakApiClient()) =>
  ask(ofSales('revenue', {days}), reports.revenueAnalytics, client)

export const getRevenueComparison = (days: number) =>
  ask(ofSales('revenue-compare', {days}), reports.revenueComparison)

export const getSalesByChannel = (days: number) =>
  ask(ofSales('channels', {days}), reports.salesChannels)

export const getRepeatCustomers = (days: number) =>
  ask(ofSales('repeat-customers', {days}), reports.repeatCustomers)

export const getTopProducts = (days: number, limit: number) =>
  ask(ofSales('top-products', {days, limit}), reports.topProducts)

export const getTopServices = (days: number, limit: number, sort: string) =>
  ask(ofSales('top-services', {days, limit, sort}), reports.topServices)

export const getProductDeepDive = (days: number) =>
  ask(ofSales('products', {days}), reports.productDeepDive)

export const getSegments = (days: number) =>
  ask(ofSales('segments', {days}), reports.customerSegments)

export const getSearchAnalytics = (days: number) =>
  ask(ofSales('search', {days}), reports.shopSearches)

export const getCohorts = (days: number) => ask(ofSales('cohorts', {days}), reports.customerCohorts)

/** Who is in the shop right now. */
export const getLiveVisitors = () => ask(ofSales('visitors-live', {}), reports.liveVisitors)

export const getAttributionOverview = (days: number, client = getMirvakApiClient()) =>
  ask(ofSales('attribution', {days}), reports.attributionOverview, client)

/** Here and below, a period is a text such as "30d". */
export const getAnalyticsOverview = (period: string) =>
  ask(withQuery(`${AUDIENCE}/overview`, {period}), reports.analyticsOverview)

export const getAudienceInsights = (period: string) =>
  ask(withQuery(`${AUDIENCE}/audience`, {period}), reports.audienceInsights)

export type ContentSort = 'views' | 'likes' | 'newest'

export const getContentPerformance = (query: {sort: ContentSort; cursor?: string; limit: number}) =>
  ask(withQuery(`${AUDIENCE}/content`, query), reports.contentPage)

/** Somebody who came to look at one's profile. */
export interface ProfileViewer {
  viewerDid: string
  handle?: string
  displayName?: string
  avatarUrl?: string
  lastViewed?: string
  totalViews: number
}

const readProfileViewer = row<ProfileViewer>({
  viewerDid: need(text),
  handle: text,
  displayName: text,
  avatarUrl: text,
  lastViewed: text,
  totalViews: or(number, 0),
})

interface ProfileViewersPage {
  viewers: ProfileViewer[]
  cursor?: string
  /** Over the whole period. */
  views?: number
  visitors?: number
}

const readProfileViewersPage = row<ProfileViewersPage>({
  viewers: or(list(readProfileViewer), []),
  cursor: text,
  views: number,
  visitors: number,
})

export const getProfileViewers = async (
  options: {period: string; cursor?: string; limit: number},
  client = getMirvakApiClient(),
) =>
  unwrap(
    await client.get(withQuery(`${AUDIENCE}/profile-viewers`, options)),
    readProfileViewersPage,
  )

export const recordProfileView = async (profileDid: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(`${AUDIENCE}/profile-view`, {profileDid}))
