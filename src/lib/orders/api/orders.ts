import {currency, date, id, need, number, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, succeeded, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {isSale} from '@/lib/orders/paid'
import type {PageQuery} from '@/lib/shop/api/products'
import {COMMERCE, unwrapPaginated} from '@/lib/trade/api/request'
import {type CommerceOrder, type OrderStatus, readCommerceOrder} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/orders`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export const readOrders = (rows: unknown) => readRows(rows ?? [], readCommerceOrder)

interface OrdersQuery extends PageQuery {
  /** Several are joined by commas. */
  status?: string
}

export async function getSellerOrders(
  {status, cursor, limit, projectId}: OrdersQuery & {projectId?: string} = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(`${PATH}/seller`, ifSet({status, cursor, limit, projectId}))
  return unwrapPaginated(await client.get(path), 'orders', rows => readOrders(rows).filter(isSale))
}

export async function getBuyerOrders(
  {status, cursor, limit}: OrdersQuery = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(`${PATH}/buyer`, ifSet({status, cursor, limit}))
  return unwrapPaginated(await client.get(path), 'orders', readOrders)
}

export async function getOrder(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place(id)), readCommerceOrder)
}

export interface OrderMove {
  status: OrderStatus
  sellerNotes?: string
  trackingNumber?: string
}

/** The order as it is now, where the answer tells it. */
export async function updateOrderStatus(
  id: string,
  move: OrderMove,
  client = getMirvakApiClient(),
) {
  return readCommerceOrder(unwrap(await client.patch(`${place(id)}/status`, move)))
}

export interface Refund {
  orderId: string
  reason: string
  /** The same for one intent: see `createKeyed`. */
  requestKey?: string
}

export async function refundOrder(
  {orderId, ...refund}: Refund,
  client = getMirvakApiClient(),
): Promise<CommerceOrder> {
  return unwrap(await client.post(`${place(orderId)}/refund`, refund), readCommerceOrder)
}

/** By its buyer. */
export async function cancelOrder(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(succeeded(await client.post(`${place(id)}/cancel`)))
}

interface OrderNote {
  id: string
  text: string
  createdAt: string
}

const readOrderNote = row<OrderNote>({
  id: need(id),
  text: or(text, ''),
  createdAt: or(date, ''),
})

export async function getOrderTimeline(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(`${place(id)}/timeline`), rows(readOrderNote))
}

export async function addOrderNote(id: string, note: string, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${place(id)}/notes`, {text: note}))
}

interface SalesSummary {
  todayRevenue?: number
  /** How many orders wait for a step of the seller's. */
  pending_orders?: number
  month_revenue?: number
  /** Since the shop opened. */
  total_revenue?: number
  currency?: string
}

const readSalesSummary = row<SalesSummary>({
  todayRevenue: number,
  pending_orders: number,
  month_revenue: number,
  total_revenue: number,
  currency,
})

export async function getSalesSummary(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${COMMERCE}/sales-summary`), or(readSalesSummary, {}))
}
