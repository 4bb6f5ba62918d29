import {getMirvakApiClient, promised, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import {readCommerceOrder} from '@/lib/trade/api/types'
import {readOrders} from './orders'

const DRAFTS = `${COMMERCE}/draft-orders`

export const getDraftOrders = async (client = getMirvakApiClient()) =>
  readOrders(unwrap(await client.get(DRAFTS)))

export const createDraftOrder = (draft: {
  productId: string
  /** Of a product that comes in several forms. */
  variantId?: string
  quantity: number
  buyerName?: string
  buyerEmail?: string
  notes?: string
  /** Above 0. */
  discountAmount?: number
}) => apiCall('POST', DRAFTS, draft).then(promised(readCommerceOrder))

/** Makes it a real order. */
export const completeDraftOrder = (id: string) =>
  apiCall('POST', `${DRAFTS}/${idInPath(id)}/complete`).then(promised(readCommerceOrder))

export const deleteDraftOrder = (id: string) => apiCall('DELETE', `${DRAFTS}/${idInPath(id)}`)
