import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {readProducts} from '@/lib/shop/api/products'
import {apiCall, COMMERCE, idInPath} from '@/lib/trade/api/request'

export const streamPath = (streamId: string) =>
  `${COMMERCE}/live-shopping/streams/${idInPath(streamId)}`

/** A product that is shown in a live stream. */
export interface LivePin {
  pinId: string
  productId: string
  price: number
  /** While a flash sale runs. */
  flashEndsAt?: string
}

export async function getLiveShoppingPins(streamId: string, client = getMirvakApiClient()) {
  const reply = await client.getOpen(`${streamPath(streamId)}/pins`)
  return readRows<LivePin>(unwrap(reply) ?? [], ['pinId', 'productId', 'price'])
}

export async function pinProduct(
  streamId: string,
  productId: string,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post<LivePin>(`${streamPath(streamId)}/pins`, {productId}))
}

export async function unpinProduct(
  streamId: string,
  pinId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${streamPath(streamId)}/pins`, {pinId}))
}

export interface FlashSale {
  streamId: string
  pinId: string
  flashPrice: number
  durationMinutes: number
}

export const startFlashSale = ({streamId, ...sale}: FlashSale) =>
  apiCall('POST', `${streamPath(streamId)}/flash-sale`, sale)

export interface LivePurchase {
  /** Tells two purchases of the same thing apart. */
  id?: string
  buyerDid: string
  buyerHandle?: string
  productId: string
}

export const getLivePurchaseEvents = async (streamId: string, client = getMirvakApiClient()) =>
  readRows<LivePurchase>(unwrap(await client.get(`${streamPath(streamId)}/purchases`)), [
    'buyerDid',
    'productId',
  ])

interface Queued {
  streamId: string
  productId: string
}

export const recordLivePurchaseEvent = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/purchases`, {productId})

/** What the seller will show next. */
export const getProductQueue = async (streamId: string, client = getMirvakApiClient()) =>
  readProducts(unwrap(await client.get(`${streamPath(streamId)}/queue`)))

export const addToProductQueue = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/queue`, {productId})

export const revealQueueProduct = ({streamId, productId}: Queued) =>
  apiCall('POST', `${streamPath(streamId)}/queue/reveal`, {productId})
