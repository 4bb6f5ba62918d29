/*
 * Fetches one page of purchases and brings its entries to a single shape, whichever spelling their
 * fields have. getDigitalPurchases finds the list in the answer, passes each entry through
 * normalizeDigitalPurchase and drops those that come back null. Cursor and hasMore are looked for
 * on the envelope first and then inside the data. A 404 becomes an empty page marked as
 * unsupported, and other errors go on to the caller.
 */
import {flag, number, type Read, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, MirvakApiError, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {firstOf, type Wire} from '@/lib/api/mirvak/wire'
import {givenName} from '@/lib/trade/shop-name'
import type {DigitalPurchase, PurchasesPage} from './types'

const PATH = '/api/v1/library/purchases'

/** A purchase in either spelling. Without a download or an order it is none. */
export function normalizeDigitalPurchase(raw: unknown): DigitalPurchase | null {
  if (!isRecord(raw)) return null
  const download = firstOf(raw, 'downloadId', 'download_id', 'id')
  const order = firstOf(raw, 'orderId', 'order_id')
  // The test is for falsy values, so an id of 0 or an empty string drops the entry just as a
  // missing one does.
  if (!download || !order) return null
  // Takes the value found under these names and passes it through the given reader; a result of
  // undefined becomes null, so these fields are present in the purchase even when the answer lacks
  // them.
  const read = <Value>(as: Read<Value>, ...names: string[]) => as(firstOf(raw, ...names)) ?? null
  return {
    downloadId: String(download),
    assetId: firstOf(raw, 'assetId', 'asset_id') ?? null,
    orderId: String(order),
    orderNumber: firstOf(raw, 'orderNumber', 'order_number') ?? null,
    productId: firstOf(raw, 'productId', 'product_id') ?? null,
    productTitle: read(text, 'productTitle', 'product_title') ?? '',
    productImage: read(text, 'productImage', 'product_image'),
    sellerDid: read(text, 'sellerDid', 'seller_did'),
    sellerHandle: read(text, 'sellerHandle', 'seller_handle'),
    sellerDisplayName: read(text, 'sellerDisplayName', 'seller_display_name'),
    sellerStoreName: givenName(read(text, 'sellerStoreName', 'seller_store_name')) ?? null,
    fileName: read(text, 'fileName', 'file_name'),
    fileType: read(text, 'fileType', 'file_type'),
    fileSizeBytes: read(number, 'fileSizeBytes', 'file_size_bytes'),
    downloadUrl: read(text, 'downloadUrl', 'download_url'),
    downloadCount: read(number, 'downloadCount', 'download_count') ?? 0,
    maxDownloads: read(number, 'maxDownloads', 'max_downloads'),
    expiresAt: read(text, 'expiresAt', 'expires_at'),
    purchasedAt: read(text, 'purchasedAt', 'purchased_at', 'createdAt', 'created_at'),
  }
}

export async function getDigitalPurchases(
  cursor?: string,
  client = getMirvakApiClient(),
): Promise<PurchasesPage> {
  try {
    const reply = await client.get(withQuery(PATH, {cursor}))
    const data = unwrap(reply)
    // When data is itself the list there is no record to search, and the empty one lets the
    // lookups of cursor and hasMore below run without a case of their own.
    const inside: Wire = isRecord(data) ? data : {}
    const list = Array.isArray(data) ? data : firstOf(inside, 'items', 'purchases', 'data')
    return {
      items: (Array.isArray(list) ? list : [])
        .map(normalizeDigitalPurchase)
        .filter(purchase => purchase !== null),
      cursor: reply.cursor ?? text(inside.cursor) ?? null,
      hasMore: reply.hasMore ?? flag(inside.hasMore) ?? false,
      supported: true,
    }
  } catch (error) {
    // The class is tested first because only this error is known to carry a status. A network
    // failure or a 500 must not pass for an empty shelf.
    if (!(error instanceof MirvakApiError) || error.status !== 404) throw error
    return {items: [], cursor: null, hasMore: false, supported: false}
  }
}
