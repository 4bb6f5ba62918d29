import type {Read} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {COMMERCE, formQuery} from '@/lib/trade/api/request'
import * as reports from './analytics-reports'

const ANALYTICS = `${COMMERCE}/analytics`
const AUDIENCE = '/api/v1/analytics'

/** A reply that is no report reads as an empty one. */
const ask = async <Report>(path: string, read: Read, client = getMirvakApiClient()) =>
  (read(unwrap(await client.get(path))) ?? read({})) as Report

export interface PurchaseFunnelEvent {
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
  ask<reports.ConversionFunnel>(ofSales('funnel', {days}), reports.conversionFunnel, client)

export const getRevenueAnalytics = (days: number, client = getMirvakApiClient()) =>
  ask<reports.RevenueAnalytics>(ofSales('revenue', {days}), reports.revenueAnalytics, client)

export const getRevenueComparison = (days: number) =>
  ask<reports.RevenueComparison>(ofSales('revenue-compare', {days}), reports.revenueComparison)

export const getSalesByChannel = (days: number) =>
  ask<reports.SalesChannels>(ofSales('channels', {days}), reports.salesChannels)

export const getRepeatCustomers = (days: number) =>
  ask<reports.RepeatCustomers>(ofSales('repeat-customers', {days}), reports.repeatCustomers)

export const getTopProducts = (days: number, limit: number) =>
  ask<reports.TopProduct[]>(ofSales('top-products', {days, limit}), reports.topProducts)

export const getTopServices = (days: number, limit: number, sort: string) =>
  ask<reports.TopServices>(ofSales('top-services', {days, limit, sort}), reports.topServices)

export const getProductDeepDive = (days: number) =>
  ask<reports.ProductDeepDive>(ofSales('products', {days}), reports.productDeepDive)

export const getSegments = (days: number) =>
  ask<reports.Segments>(ofSales('segments', {days}), reports.customerSegments)

export const getSearchAnalytics = (days: number) =>
  ask<reports.ShopSearches>(ofSales('search', {days}), reports.shopSearches)

export const getCohorts = (days: number) =>
  ask<reports.Cohorts>(ofSales('cohorts', {days}), reports.customerCohorts)

/** Who is in the shop right now. */
export const getLiveVisitors = () =>
  ask<reports.LiveVisitors>(ofSales('visitors-live', {}), reports.liveVisitors)

export const getAttributionOverview = (days: number, client = getMirvakApiClient()) =>
  ask<reports.AttributionOverview>(
    ofSales('attribution', {days}),
    reports.attributionOverview,
    client,
  )

/** Here and below, a period is a text such as "30d". */
export const getAnalyticsOverview = (period: string) =>
  ask<reports.AnalyticsOverview>(
    withQuery(`${AUDIENCE}/overview`, {period}),
    reports.analyticsOverview,
  )

export const getAudienceInsights = (period: string) =>
  ask<reports.AudienceInsights>(
    withQuery(`${AUDIENCE}/audience`, {period}),
    reports.audienceInsights,
  )

export type ContentSort = 'views' | 'likes' | 'newest'

export const getContentPerformance = (query: {sort: ContentSort; cursor?: string; limit: number}) =>
  ask<reports.ContentPage>(withQuery(`${AUDIENCE}/content`, query), reports.contentPage)

/** Somebody who came to look at one's profile. */
export interface ProfileViewer {
  viewerDid: string
  handle?: string
  displayName?: string
  avatarUrl?: string
  lastViewed?: string
  totalViews: number
}

export interface ProfileViewersPage {
  viewers: ProfileViewer[]
  cursor?: string
  /** Over the whole period. */
  views?: number
  visitors?: number
}

export const getProfileViewers = async (
  options: {period: string; cursor?: string; limit: number},
  client = getMirvakApiClient(),
) => unwrap(await client.get<ProfileViewersPage>(withQuery(`${AUDIENCE}/profile-viewers`, options)))

export const recordProfileView = async (profileDid: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(`${AUDIENCE}/profile-view`, {profileDid}))
