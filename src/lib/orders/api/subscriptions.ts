import {date, list, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {amount, currency} from '@/lib/shop/api/products'
import {apiCall, COMMERCE, formQuery, idInPath, ifSet} from '@/lib/trade/api/request'

/** Something that a buyer receives again and again. */
export interface ProductSubscription {
  id: string
  productId?: string
  productTitle?: string
  productImage?: string
  sellerName?: string
  price?: number
  currency?: string
  /** "week", "month" and the like. */
  interval?: string
  nextAt?: string
  /** "active", "trialing", "past_due", "cancelled", "paused". */
  status: string
  /** Where the payment is put right, for one that is past due. */
  url?: string
}

const SUBSCRIPTIONS = `${COMMERCE}/subscriptions`

const subscription = record<ProductSubscription>({
  id: text,
  productId: text,
  productTitle: text,
  productImage: text,
  sellerName: text,
  price: amount,
  currency,
  interval: text,
  nextAt: date,
  status: text,
  url: text,
})

const readSubscriptions = (rows: unknown) =>
  readRows<ProductSubscription>(list(subscription)(rows ?? []), ['id', 'status'])

export const getMySubscriptions = async (status?: string, client = getMirvakApiClient()) =>
  readSubscriptions(unwrap(await client.get(formQuery(`${SUBSCRIPTIONS}/buyer`, ifSet({status})))))

export const getSellerSubscriptions = async (client = getMirvakApiClient()) =>
  readSubscriptions(unwrap(await client.get(`${SUBSCRIPTIONS}/seller`)))

export const subscribeToProduct = (subscription: {productId: string}) =>
  apiCall<ProductSubscription>('POST', SUBSCRIPTIONS, subscription)

const act = (action: 'cancel' | 'pause' | 'unpause' | 'resume') => (id: string) =>
  apiCall<ProductSubscription>('POST', `${SUBSCRIPTIONS}/${idInPath(id)}/${action}`)

export const cancelSubscription = act('cancel')
/** Holds the deliveries back, until they go on. */
export const pauseSubscription = act('pause')
export const unpauseSubscription = act('unpause')
/** Takes a cancellation back. */
export const resumeSubscription = act('resume')

export const updateSubscription = ({id, ...changes}: Partial<ProductSubscription> & {id: string}) =>
  apiCall<ProductSubscription>('PATCH', `${SUBSCRIPTIONS}/${idInPath(id)}`, changes)
