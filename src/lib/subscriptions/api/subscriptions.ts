import {
  did,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  price,
  row,
  rows,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, succeeded} from '@/lib/api/mirvak/client'
import {plainIdInPath} from '@/lib/api/mirvak/request'
import type {StoreReceipt} from '@/lib/money/api/gifts'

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

const readSubscriptionTier = row<SubscriptionTier>({
  id: need(id),
  name: or(text, ''),
  tier: text,
  priceUsd: need(price),
  badgeColor: text,
  features: list(text),
})

export interface CreatorSubscription {
  id: string
  /** Not every backend tells it. */
  creatorDid?: string
}

const readCreatorSubscription = row<CreatorSubscription>({id: need(id), creatorDid: did})

export interface SubscriptionCheck {
  subscribed: boolean
  tier: SubscriptionTier | null
  subscription: CreatorSubscription | null
}

const readSubscriptionCheck = row<SubscriptionCheck>({
  subscribed: or(flag, false),
  tier: or(readSubscriptionTier, null),
  subscription: or(readCreatorSubscription, null),
})

export interface SubscribeInput {
  creatorDid: string
  tierId: string
  platform: StoreReceipt['platform']
  storeTransactionId: string
  storeOriginalTransactionId?: string
  receiptData: string
}

export const getSubscriptionTiers = (creatorDid: string, client = getMirvakApiClient()) =>
  client
    .get(`${SUBSCRIPTIONS}/tiers/${plainIdInPath(creatorDid)}`)
    .then(replyOf(having({tiers: list(readSubscriptionTier)})))

export const setupSubscriptionTiers = (client = getMirvakApiClient()) =>
  client.post(`${SUBSCRIPTIONS}/tiers/setup`, {})

export const updateSubscriptionTier = (
  tierId: string,
  data: Partial<SubscriptionTier>,
  client = getMirvakApiClient(),
) => client.put(`${SUBSCRIPTIONS}/tiers/${plainIdInPath(tierId)}`, data)

export const subscribeTo = (input: SubscribeInput, client = getMirvakApiClient()) =>
  client
    .post(`${SUBSCRIPTIONS}/subscribe`, input)
    .then(succeeded)
    .then(replyOf(having({subscription: readCreatorSubscription})))

export const checkSubscription = (creatorDid: string, client = getMirvakApiClient()) =>
  client
    .get(`${SUBSCRIPTIONS}/check/${plainIdInPath(creatorDid)}`)
    .then(replyOf(readSubscriptionCheck))

export const getMySubscriptions = (client = getMirvakApiClient()) =>
  client
    .get(`${SUBSCRIPTIONS}/my-subscriptions`)
    .then(replyOf(having({subscriptions: list(readCreatorSubscription)})))

export const getSubscribers = (client = getMirvakApiClient()) =>
  client
    .get(`${SUBSCRIPTIONS}/subscribers`)
    .then(replyOf(rows(having({did: need(text), tier: or(text, '')}))))

export const cancelSubscription = (subscriptionId: string, client = getMirvakApiClient()) =>
  client.post(`${SUBSCRIPTIONS}/cancel`, {subscriptionId}).then(succeeded)

export const getSubscriptionRevenue = (client = getMirvakApiClient()) =>
  client.get(`${SUBSCRIPTIONS}/revenue`).then(replyOf(having({monthUsd: number})))
