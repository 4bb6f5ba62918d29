import {date, list, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {readRows, withId} from '@/lib/api/mirvak/rows'
import {amount, currency, type PageQuery} from '@/lib/shop/api/products'
import {COMMERCE, formQuery, idInPath, ifSet, unwrapPaginated} from '@/lib/trade/api/request'
import type {CommerceOrder, OrderStatus, ShippingAddress} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/orders`
const place = (id: string) => `${PATH}/${idInPath(id)}`

const order = record<CommerceOrder>(
  {
    id: text,
    orderNumber: value => (typeof value === 'number' ? String(value) : text(value)),
    status: text,
    sellerDid: text,
    sellerStoreName: text,
    sellerDisplayName: text,
    sellerHandle: text,
    productId: text,
    productTitle: text,
    productImage: text,
    quantity: amount,
    total: amount,
    currency,
    paymentMethod: text,
    paidAt: text,
    confirmedAt: text,
    deliveredAt: text,
    completedAt: text,
    createdAt: date,
    buyerDid: text,
    buyerHandle: text,
    buyerDisplayName: text,
    buyerAvatar: text,
    guestEmail: text,
    shippingAddress: record<ShippingAddress>({
      name: text,
      line1: text,
      line2: text,
      city: text,
      state: text,
      postalCode: text,
      country: text,
      phone: text,
    }),
    buyerNotes: text,
    sellerNotes: text,
    fulfillmentType: text,
    projectId: text,
    serviceTitle: text,
    deliveryMethod: text,
    source: text,
    serviceStartsAt: text,
    serviceTimezone: text,
    trackingNumber: text,
  },
  ['id', 'status', 'createdAt'],
)

export const readOrders = (rows: unknown) =>
  readRows<CommerceOrder>(list(withId(order))(rows ?? []), ['id'])

export function readOrder(value: unknown): CommerceOrder {
  const [known] = readOrders([value])
  if (!known) throw new MirvakApiError('Not an order', 0, 'NETWORK_ERROR')
  return known
}

export interface OrdersQuery extends PageQuery {
  /** Several are joined by commas. */
  status?: string
}

export async function getSellerOrders(
  {status, cursor, limit, projectId}: OrdersQuery & {projectId?: string} = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(`${PATH}/seller`, ifSet({status, cursor, limit, projectId}))
  return unwrapPaginated(await client.get(path), 'orders', readOrders)
}

export async function getBuyerOrders(
  {status, cursor, limit}: OrdersQuery = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(`${PATH}/buyer`, ifSet({status, cursor, limit}))
  return unwrapPaginated(await client.get(path), 'orders', readOrders)
}

export async function getOrder(id: string, client = getMirvakApiClient()) {
  return readOrder(unwrap(await client.get(place(id))))
}

export interface OrderMove {
  status: OrderStatus
  sellerNotes?: string
  trackingNumber?: string
}

export async function updateOrderStatus(
  id: string,
  move: OrderMove,
  client = getMirvakApiClient(),
) {
  return readOrder(unwrap(await client.patch(`${place(id)}/status`, move)))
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
  return readOrder(unwrap(await client.post(`${place(orderId)}/refund`, refund)))
}

/** By its buyer. */
export async function cancelOrder(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/cancel`))
}

/** Food is being cooked as soon as it is confirmed. */
export const buyerCanCancel = (status: OrderStatus, isFood = false) =>
  status === 'pending' ||
  (isFood ? status === 'received' : status === 'paid' || status === 'confirmed')

export interface OrderNote {
  id: string
  text: string
  createdAt: string
}

export async function getOrderTimeline(id: string, client = getMirvakApiClient()) {
  return readRows<OrderNote>(unwrap(await client.get(`${place(id)}/timeline`)) ?? [], ['id'])
}

export async function addOrderNote(id: string, note: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<OrderNote>(`${place(id)}/notes`, {text: note}))
}

export interface SalesSummary {
  todayRevenue?: number
  escrow?: {availableAmount?: number}
  /** How many orders wait for a step of the seller's. */
  pending_orders?: number
  month_revenue?: number
  /** Since the shop opened. */
  total_revenue?: number
  currency?: string
}

const summary = record<SalesSummary>({
  todayRevenue: amount,
  pending_orders: amount,
  month_revenue: amount,
  total_revenue: amount,
  currency,
  escrow: record<NonNullable<SalesSummary['escrow']>>({availableAmount: amount}),
})

export async function getSalesSummary(client = getMirvakApiClient()) {
  return (summary(unwrap(await client.get(`${COMMERCE}/sales-summary`))) ?? {}) as SalesSummary
}
