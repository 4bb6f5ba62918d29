import {getMirvakApiClient, MirvakApiError, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {firstOf, isRecord, type Wire} from '@/lib/api/mirvak/wire'
import type {DigitalPurchase, PurchasesPage} from './types'

const PATH = '/api/v1/library/purchases'

/** A purchase in either spelling. Without a download or an order it is none. */
export function normalizeDigitalPurchase(raw: unknown): DigitalPurchase | null {
  if (!isRecord(raw)) return null
  const download = firstOf(raw, 'downloadId', 'download_id', 'id')
  const order = firstOf(raw, 'orderId', 'order_id')
  if (!download || !order) return null
  const read = <Value>(...names: string[]) => (firstOf(raw, ...names) ?? null) as Value | null
  return {
    downloadId: String(download),
    assetId: read('assetId', 'asset_id'),
    orderId: String(order),
    orderNumber: read('orderNumber', 'order_number'),
    productId: read('productId', 'product_id'),
    productTitle: read<string>('productTitle', 'product_title') ?? '',
    productImage: read('productImage', 'product_image'),
    sellerDid: read('sellerDid', 'seller_did'),
    sellerHandle: read('sellerHandle', 'seller_handle'),
    sellerDisplayName: read('sellerDisplayName', 'seller_display_name'),
    sellerStoreName: read('sellerStoreName', 'seller_store_name'),
    fileName: read('fileName', 'file_name'),
    fileType: read('fileType', 'file_type'),
    fileSizeBytes: read('fileSizeBytes', 'file_size_bytes'),
    downloadUrl: read('downloadUrl', 'download_url'),
    downloadCount: read<number>('downloadCount', 'download_count') ?? 0,
    maxDownloads: read('maxDownloads', 'max_downloads'),
    expiresAt: read('expiresAt', 'expires_at'),
    purchasedAt: read('purchasedAt', 'purchased_at', 'createdAt', 'created_at'),
  }
}

export async function getDigitalPurchases(
  cursor?: string,
  client = getMirvakApiClient(),
): Promise<PurchasesPage> {
  try {
    const reply = await client.get(withQuery(PATH, {cursor}))
    const data = unwrap(reply)
    const inside: Wire = isRecord(data) ? data : {}
    const list = Array.isArray(data) ? data : firstOf(inside, 'items', 'purchases', 'data')
    return {
      items: (Array.isArray(list) ? list : [])
        .map(normalizeDigitalPurchase)
        .filter(purchase => purchase !== null),
      cursor: reply.cursor ?? (inside.cursor as string | undefined) ?? null,
      hasMore: reply.hasMore ?? (inside.hasMore as boolean | undefined) ?? false,
      supported: true,
    }
  } catch (error) {
    if (!(error instanceof MirvakApiError) || error.status !== 404) throw error
    return {items: [], cursor: null, hasMore: false, supported: false}
  }
}
