import {currency, date, having, id, need, number, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised, succeeded, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'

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

const readProductSubscription = row<ProductSubscription>({
  id: need(id),
  productId: id,
  productTitle: text,
  productImage: text,
  sellerName: text,
  price: number,
  currency,
  interval: text,
  nextAt: date,
  status: or(text, 'active'),
  url: text,
})

export const getMySubscriptions = async (status?: string, client = getMirvakApiClient()) =>
  unwrap(
    await client.get(formQuery(`${SUBSCRIPTIONS}/buyer`, ifSet({status}))),
    rows(readProductSubscription),
  )

export const subscribeToProduct = (subscription: {productId: string}) =>
  apiCall('POST', SUBSCRIPTIONS, subscription).then(promised(readProductSubscription))

/** Some steps need the buyer, on a page of the processor's. */
const readStep = having({url: text})

const act = (action: 'cancel' | 'pause' | 'unpause' | 'resume') => async (id: string) => {
  const path = `${SUBSCRIPTIONS}/${idInPath(id)}/${action}`
  return unwrap(succeeded(await getMirvakApiClient().post(path)), readStep)
}

export const cancelSubscription = act('cancel')
/** Holds the deliveries back, until they go on. */
export const pauseSubscription = act('pause')
export const unpauseSubscription = act('unpause')
/** Takes a cancellation back. */
export const resumeSubscription = act('resume')

export const updateSubscription = ({id, ...changes}: Partial<ProductSubscription> & {id: string}) =>
  apiCall('PATCH', `${SUBSCRIPTIONS}/${idInPath(id)}`, changes)
