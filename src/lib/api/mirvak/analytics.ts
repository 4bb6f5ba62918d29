import {getMirvakApiClient, unwrap} from './client'
import {COMMERCE, formQuery} from './commerce/request'

const ANALYTICS = `${COMMERCE}/analytics`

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
  daily?: object[]
}

export const getRevenueAnalytics = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get<RevenueAnalytics>(formQuery(`${ANALYTICS}/revenue`, {days})))
