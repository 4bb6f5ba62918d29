/*
 * Covers selling within a live stream: pinned products, flash sales, purchases and the queue of
 * what comes next. Every path hangs below streamPath. Some calls take a client and unwrap its
 * reply, with a reader where the rows are typed; those that take a single object go through
 * apiCall and accept no client.
 */
import {date, id, need, or, price, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {ensureImagesArr} from '@/lib/shop/api/products'
import {COMMERCE} from '@/lib/trade/api/request'

const streamPath = (streamId: string) => `${COMMERCE}/live-shopping/streams/${idInPath(streamId)}`

/** A product that is shown in a live stream. */
export interface LivePin {
  pinId: string
  productId: string
  price: number
  /** While a flash sale runs. */
  flashEndsAt?: string
}

/**
 * The id, the product and the price are marked as needed. The end of a flash sale is not, since a
 * pin without a sale has none.
 */
const readLivePin = row<LivePin>({
  pinId: need(id),
  productId: need(id),
  price: need(price),
  flashEndsAt: date,
})

export async function getLiveShoppingPins(streamId: string, client = getMirvakApiClient()) {
  // Goes through getOpen, where the other reads here use get.
  const reply = await client.getOpen(`${streamPath(streamId)}/pins`)
  return unwrap(reply, rows(readLivePin))
}

export async function pinProduct(
  streamId: string,
  productId: string,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${streamPath(streamId)}/pins`, {productId}))
}

export async function unpinProduct(
  streamId: string,
  pinId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  // The pin's id travels beside the path as the second argument of delete, not as a part of the
  // path. The unwrapped value is dropped, so callers learn nothing beyond success or an error.
  unwrap(await client.delete(`${streamPath(streamId)}/pins`, {pinId}))
}

interface FlashSale {
  streamId: string
  pinId: string
  flashPrice: number
  durationMinutes: number
}

/**
 * Splits the stream's id off for the path and sends the rest as the body: {streamId, pinId,
 * flashPrice: 5, durationMinutes: 10} posts pinId, 5 and 10. A field added to FlashSale therefore
 * reaches the backend without a change here.
 */
export const startFlashSale = ({streamId, ...sale}: FlashSale) =>
  apiCall('POST', `${streamPath(streamId)}/flash-sale`, sale)

export interface LivePurchase {
  /** Tells two purchases of the same thing apart. */
  id?: string
  buyerDid: string
  buyerHandle?: string
  productId: string
}

/**
 * The buyer's DID is needed, but the product falls back to an empty string, so that has to be
 * expected in a purchase that was read.
 */
const readLivePurchase = row<LivePurchase>({
  id,
  buyerDid: need(text),
  buyerHandle: text,
  productId: or(id, ''),
})

export const getLivePurchaseEvents = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${streamPath(streamId)}/purchases`), rows(readLivePurchase))

interface Queued {
  streamId: string
  productId: string
}

export const recordLivePurchaseEvent = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/purchases`, {productId})

/** What the seller will show next. */
export const getProductQueue = async (streamId: string, client = getMirvakApiClient()) =>
  ensureImagesArr(unwrap(await client.get(`${streamPath(streamId)}/queue`)))

/**
 * The queue takes the product's id in the body, and the stream's id stands just in the path.
 */
export const addToProductQueue = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/queue`, {productId})

/**
 * Names the product to reveal; the call doesn't take whichever is next in the queue.
 */
export const revealQueueProduct = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/queue/reveal`, {productId})
