import {getMirvakApiClient, unwrap, withQuery} from './client'
import {COMMERCE, formQuery} from './commerce/request'

const ANALYTICS = `${COMMERCE}/analytics`
const VIEWS = '/api/v1/analytics'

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

/** From the pages looked at to what was bought, in a fixed order. */
export interface ConversionFunnel {
  funnel: {name?: string; count?: number; overallRate?: number}[]
}

export const getConversionFunnel = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get<ConversionFunnel>(formQuery(`${ANALYTICS}/funnel`, {days})))

export interface RevenueAnalytics {
  /** Such as "30d". */
  period?: string
  /** `total` in whole units of money. */
  totals?: {total?: number; orders?: number}
  daily?: {date?: string; revenue?: number}[]
}

/** A period, and the one before it. */
export interface RevenueComparison {
  current?: {totalRevenue?: number | string}
  previous?: {totalRevenue?: number | string}
}

export const getRevenueComparison = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get<RevenueComparison>(formQuery(`${ANALYTICS}/revenue-compare`, {days})))

export const getRevenueAnalytics = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get<RevenueAnalytics>(formQuery(`${ANALYTICS}/revenue`, {days})))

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

/** The period is a text such as "30d". */
export const getProfileViewers = async (
  options: {period: string; cursor?: string; limit: number},
  client = getMirvakApiClient(),
) => unwrap(await client.get<ProfileViewersPage>(withQuery(`${VIEWS}/profile-viewers`, options)))

export const recordProfileView = async (profileDid: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(`${VIEWS}/profile-view`, {profileDid}))
