import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, COMMERCE, idInPath} from '@/lib/trade/api/request'
import type {CommerceOrder} from '@/lib/trade/api/types'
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
}) => apiCall<CommerceOrder>('POST', DRAFTS, draft)

/** Makes it a real order. */
export const completeDraftOrder = (id: string) =>
  apiCall<CommerceOrder>('POST', `${DRAFTS}/${idInPath(id)}/complete`)

export const deleteDraftOrder = (id: string) => apiCall('DELETE', `${DRAFTS}/${idInPath(id)}`)
