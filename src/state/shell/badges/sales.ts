import type {Booking} from '@/lib/api/mirvak/bookings/record'
import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'

type Told = 'fulfillmentType' | 'confirmedAt' | 'paymentMethod' | 'paidAt' | 'total' | 'currency'

/** What the badges look at in an order. */
export type SellerOrder = Pick<
  CommerceOrder,
  'id' | 'status' | 'createdAt' | 'quantity' | 'productTitle' | Told
>

/** What they look at in a booking. */
export type SellerBooking = Pick<Booking, 'id' | 'status' | 'startsAt' | 'totalCents'> &
  Partial<Pick<Booking, 'orderId' | 'currency' | 'serviceTitle'>>

/** One thing sold, a product or a visit. */
export interface Sale {
  kind: 'order' | 'booking'
  id: string
  title: string
  quantity: number
  total: number
  currency: string
  /** When an order was made, or when a booking starts. */
  at: string
}

const CARD_METHODS: (string | undefined)[] = ['stripe', 'card']

const waits = ({status, confirmedAt}: SellerOrder) =>
  status === 'pending' || status === 'paid' || (status === 'confirmed' && !confirmedAt)

const isPaidFor = ({paymentMethod, paidAt, status}: SellerOrder) =>
  !CARD_METHODS.includes(paymentMethod) || Boolean(paidAt) || status !== 'pending'

const saleOfOrder = (order: SellerOrder): Sale => ({
  kind: 'order',
  id: order.id,
  title: order.productTitle ?? '',
  quantity: Math.max(1, Number(order.quantity) || 1),
  total: Number(order.total) || 0,
  currency: order.currency || 'USD',
  at: order.createdAt,
})

const saleOfBooking = (booking: SellerBooking): Sale => ({
  kind: 'booking',
  id: booking.id,
  title: booking.serviceTitle ?? '',
  quantity: 1,
  total: booking.totalCents / 100,
  currency: booking.currency || 'USD',
  at: booking.startsAt,
})

/**
 * What waits for the seller's yes, the oldest first. An order that stands in two lists counts once, and
 * one that belongs to a booking is that booking.
 */
export function salesToConfirm(orders: SellerOrder[], bookings: SellerBooking[]): Sale[] {
  const booked = new Set(bookings.map(({orderId}) => orderId))
  const unique = [...new Map(orders.map(order => [order.id, order])).values()]
  const goods = unique.filter(
    order =>
      order.fulfillmentType !== 'service' &&
      !booked.has(order.id) &&
      isPaidFor(order) &&
      waits(order),
  )
  const visits = bookings.filter(({status}) => status === 'pending_confirmation')
  return [...goods.map(saleOfOrder), ...visits.map(saleOfBooking)].sort(
    (a, b) => Date.parse(a.at) - Date.parse(b.at),
  )
}

export const toConfirmCount = (orders: SellerOrder[], bookings: SellerBooking[]) =>
  salesToConfirm(orders, bookings).length
