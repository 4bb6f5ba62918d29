import {list, or, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import type {ProductStatus} from '@/lib/trade/api/types'

const PRODUCTS = `${COMMERCE}/products`

/** The words by which sellers sort their products. */
export const getProductLabels = async (productId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${PRODUCTS}/${idInPath(productId)}/labels`), or(list(text), []))

export const setProductLabels = ({productId, labels}: {productId: string; labels: string[]}) =>
  apiCall('PUT', `${PRODUCTS}/${idInPath(productId)}/labels`, {labels})

export const suggestLabels = async (typed: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(formQuery(`${COMMERCE}/labels/suggest`, {q: typed})), or(list(text), []))

/** One new value for several products at once. */
const bulk =
  <Change extends object>(what: 'status' | 'prices' | 'stock' | 'category' | 'labels') =>
  (change: Change & {productIds: string[]}) =>
    apiCall('POST', `${PRODUCTS}/bulk/${what}`, change)

export const bulkUpdateStatus = bulk<{status: ProductStatus}>('status')
export const bulkUpdatePrices = bulk<{price?: number; percent?: number}>('prices')
export const bulkUpdateStock = bulk<{stock: number}>('stock')
export const bulkUpdateCategory = bulk<{category: string}>('category')
export const bulkUpdateLabels = bulk<{labels: string[]}>('labels')
