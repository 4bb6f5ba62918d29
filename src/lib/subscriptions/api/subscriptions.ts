import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import type {StoreReceipt} from '@/lib/money/api/gifts'
import {plainIdInPath} from '@/lib/trade/api/request'

/** What people pay creators each month. Things that come again and again are `commerce/subscriptions`. */
const SUBSCRIPTIONS = '/api/v1/subscriptions'

export interface SubscriptionTier {
  id: string
  name: string
  /** Names its product in the app store. */
  tier?: string
  priceUsd: number
  /** "#RRGGBB" */
  badgeColor?: string
  features?: string[]
}

export interface CreatorSubscription {
  id: string
}

export interface SubscriptionCheck {
  subscribed: boolean
  tier: SubscriptionTier | null
  subscription: CreatorSubscription | null
}

export interface SubscribeInput {
  creatorDid: string
  tierId: string
  platform: StoreReceipt['platform']
  storeTransactionId: string
  storeOriginalTransactionId?: string
  receiptData: string
}

export const getSubscriptionTiers = (creatorDid: string, client = getMirvakApiClient()) =>
  client.get<{tiers?: SubscriptionTier[]}>(`${SUBSCRIPTIONS}/tiers/${plainIdInPath(creatorDid)}`)

export const setupSubscriptionTiers = (client = getMirvakApiClient()) =>
  client.post<SubscriptionTier[]>(`${SUBSCRIPTIONS}/tiers/setup`, {})

export const updateSubscriptionTier = (
  tierId: string,
  data: Partial<SubscriptionTier>,
  client = getMirvakApiClient(),
) => client.put<SubscriptionTier>(`${SUBSCRIPTIONS}/tiers/${plainIdInPath(tierId)}`, data)

export const subscribeTo = (input: SubscribeInput, client = getMirvakApiClient()) =>
  client.post<{subscription?: CreatorSubscription}>(`${SUBSCRIPTIONS}/subscribe`, input)

export const checkSubscription = (creatorDid: string, client = getMirvakApiClient()) =>
  client.get<SubscriptionCheck>(`${SUBSCRIPTIONS}/check/${plainIdInPath(creatorDid)}`)

export const getMySubscriptions = (client = getMirvakApiClient()) =>
  client.get<{subscriptions?: CreatorSubscription[]}>(`${SUBSCRIPTIONS}/my-subscriptions`)

export const getSubscribers = (client = getMirvakApiClient()) =>
  client.get<{did: string; tier: string}[]>(`${SUBSCRIPTIONS}/subscribers`)

export const cancelSubscription = (subscriptionId: string, client = getMirvakApiClient()) =>
  client.post(`${SUBSCRIPTIONS}/cancel`, {subscriptionId})

export const getSubscriptionRevenue = (client = getMirvakApiClient()) =>
  client.get<{monthUsd: number}>(`${SUBSCRIPTIONS}/revenue`)
