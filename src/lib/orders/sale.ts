import {DAY} from '@/base/time'
import type {Booking} from '@/lib/bookings/api/record'
import {keptCents} from '@/lib/bookings/cancellation'
import {dateFromKey, daysBetween} from '@/lib/days'
import {foodOrderExtras, isFoodOrder} from '@/lib/food/order'
import {addressLine} from '@/lib/strings/text'
import type {AnyOrderStatus, CommerceOrder} from '@/lib/trade/api/types'
import {hidesContact, hidesCustomer, readable, receiverOf} from './buyer'
import {isBookingOrder, isFetchedOrder, isFileOrder} from './goods'
import {BOOKING_RELEASE_DAYS, ORDER_RELEASE_DAYS} from './limits'
import {isByCard, isPrepaid, isSale} from './paid'
import {REFUSED_REASON} from './refused'
import {ORDER_STATUSES, type OrderStep, statusesOf, TO_DO} from './statuses'

/** How the money of a sale reaches the seller. */
export type SalePay = 'delivery' | 'visit' | 'prepaid' | 'card'

export type SaleState = 'to_confirm' | 'open' | 'paid' | 'no_show' | 'cancelled' | 'refused'

/** One thing sold: an order, or a booking. */
export interface Sale {
  kind: 'order' | 'booking'
  id: string
  /** Of a booking: the order that it belongs to. */
  orderId: string | null
  bookingId: string | null
  /** The order's number. */
  number: string | null
  title: string
  /** Of the thing itself. */
  image?: string
  quantity: number
  /** Whose shop it was sold in. Staff see the sales of others. */
  sellerDid?: string
  buyerName?: string
  /** Of a booking: whose account it was made with. */
  buyerDid?: string
  /** As the buyer wrote it. */
  buyerPhone?: string
  total: number
  /** Money taken by card so far: all of it, a deposit, or nothing. */
  captured: number
  /** Of that, what stays with the seller although the buyer cancelled or didn’t come. */
  kept?: number
  /** Of a meal’s cash, what its courier keeps for bringing it. */
  couriers?: number
  /** Taken from the card of a buyer who didn’t come. */
  noShowFee?: number
  /** What their card would be charged for that; missing where the booking doesn’t tell it. */
  agreedFee?: number
  currency: string
  pay: SalePay
  cardPaid: boolean
  /** When money that was paid by card becomes the seller's. */
  cardReleaseAt: string | null
  /** Of the order or the booking itself. */
  status: string
  food: boolean
  /** The buyer comes for the goods. */
  isFetched?: boolean
  state: SaleState
  /** When an order was made, or when a booking starts. */
  at: string
  /** Of a meal that was ordered for later. */
  scheduledFor?: string
  /** Where a booking's buyer was when they chose the time. Sellers go by their own clocks. */
  timezone: string | null
  unit: string | null
  unitCount: number | null
  /** Of nights and whole days: the first, which is the same wherever its buyer is now. */
  day?: string | null
  address: string | null
  /** Of a booking: where its seller goes. */
  visits?: string
  /** Where an order is sent to. */
  country?: string
  note?: string
}

const {confirm: TO_CONFIRM_STATUSES, done: PAID_STATUSES} = ORDER_STATUSES
const OPEN_STATUSES = statusesOf(['send', 'way'])

const amountOf = (value: unknown) => {
  const amount = Number(value)
  return Number.isFinite(amount) ? amount : 0
}

/** So many days after the first time, but not before the second. */
function releaseOf(time = '', days: number, notBefore = time): string | null {
  const at = new Date(Math.max(Date.parse(time) + days * DAY, Date.parse(notBefore)))
  return Number.isNaN(at.getTime()) ? null : at.toISOString()
}

type Standing = Pick<CommerceOrder, 'status' | 'confirmedAt' | 'deliveredAt' | 'sellerNotes'>

function orderState({status, confirmedAt, deliveredAt, sellerNotes}: Standing): SaleState {
  if (TO_CONFIRM_STATUSES.includes(status)) return 'to_confirm'
  if (status === 'confirmed' && !confirmedAt) return 'to_confirm'
  if (OPEN_STATUSES.includes(status)) return 'open'
  if (PAID_STATUSES.includes(status)) return 'paid'
  // Who complains has it, and the seller has the money until that is settled.
  if (status === 'disputed' && deliveredAt) return 'paid'
  return status === 'cancelled' && sellerNotes === REFUSED_REASON ? 'refused' : 'cancelled'
}

/** The status that its seller reads: what is new waits for their yes, also once it is paid. */
export const sellerStatusOf = (
  order: Standing & Pick<CommerceOrder, 'fulfillmentType'>,
): AnyOrderStatus =>
  orderState(order) === 'to_confirm' && order.status !== 'received' && !isBookingOrder(order)
    ? 'pending'
    : order.status

const STEPS = Object.keys(ORDER_STATUSES) as OrderStep[]

/** Where it stands for its seller. A visit waits among the bookings, and what a card still has to pay for nowhere. */
export function stepOf(order: CommerceOrder): OrderStep | undefined {
  const status = sellerStatusOf(order)
  const step = STEPS.find(one => ORDER_STATUSES[one].includes(status))
  const isOver = step === 'done' || step === 'off'
  return isOver || (isSale(order) && !isBookingOrder(order)) ? step : undefined
}

/** It waits for its seller: for their yes, or to be sent. */
export function isToDo(order: CommerceOrder) {
  const step = stepOf(order)
  return !!step && TO_DO.includes(step)
}

function bookingState({status, cancelledReason}: Booking): SaleState {
  switch (status) {
    case 'pending_confirmation':
      return 'to_confirm'
    case 'confirmed':
    case 'in_progress':
      return 'open'
    case 'completed':
      return 'paid'
    case 'no_show':
      return 'no_show'
    case 'cancelled_seller':
      return cancelledReason === REFUSED_REASON ? 'refused' : 'cancelled'
    default:
      return 'cancelled'
  }
}

/** The other side can still bring it on. */
export const isUnderWay = (order: CommerceOrder) =>
  ['to_confirm', 'open'].includes(orderState(order))

function couriersPart(order: CommerceOrder, total: number) {
  if (!isFoodOrder(order)) return 0
  const {settle, dispatch} = foodOrderExtras(order)
  const isTheirs = dispatch === 'with_courier' || dispatch === 'delivered'
  return order.paymentMethod === 'cod' && isTheirs && settle !== null ? total - settle : 0
}

export function saleFromOrder(order: CommerceOrder): Sale {
  const {id, status} = order
  const to = hidesContact(order) ? undefined : order.shippingAddress
  const isCard = isByCard(order)
  const cardPaid = isCard && isPrepaid(order)
  const isOver = cardPaid && PAID_STATUSES.includes(status)
  const total = amountOf(order.total)
  const isFetched = isFetchedOrder(order)
  const couriers = couriersPart(order, total)
  // A saved address can stand on what nobody sends anywhere.
  const door = isFetched || isFileOrder(order) ? undefined : to
  return {
    kind: 'order',
    id,
    orderId: id,
    bookingId: null,
    number: order.orderNumber ?? null,
    title: readable(order.productTitle, order.serviceTitle) ?? '',
    image: readable(order.productImage),
    quantity: Math.max(1, amountOf(order.quantity)),
    sellerDid: readable(order.sellerDid),
    buyerName: receiverOf(order),
    buyerPhone: readable(to?.phone),
    total,
    captured: cardPaid ? total : 0,
    ...(couriers > 0 && {couriers}),
    currency: order.currency || 'USD',
    pay: order.paymentMethod === 'cod' ? 'delivery' : isCard ? 'card' : 'prepaid',
    cardPaid,
    cardReleaseAt: isOver
      ? releaseOf(order.deliveredAt || order.completedAt, ORDER_RELEASE_DAYS)
      : null,
    status,
    food: isFoodOrder(order),
    ...(isFetched && {isFetched}),
    state: orderState(order),
    at: order.createdAt,
    scheduledFor: foodOrderExtras(order).scheduledFor ?? undefined,
    timezone: null,
    unit: null,
    unitCount: null,
    address: addressLine([door?.line1, door?.line2].map(line => readable(line))) || null,
    country: readable(to?.country),
    note: readable(order.buyerNotes),
  }
}

/** How many nights, or how many days with the last one. */
function unitCountOf({bookingUnit, dateFrom, dateTo}: Booking): number | null {
  if ((bookingUnit !== 'night' && bookingUnit !== 'day') || !dateFrom || !dateTo) return null
  const count = daysBetween(dateFrom, dateTo) + (bookingUnit === 'day' ? 1 : 0)
  return Number.isFinite(count) ? Math.max(1, count) : null
}

function agreedFeeOf({paymentMode, noShowFeeCents, customerDid}: Booking): number | undefined {
  // Nobody has asked them for a card, nor those whom the seller wrote down.
  if (!paymentMode || paymentMode === 'on_arrival' || !customerDid) return 0
  return noShowFeeCents === undefined ? undefined : noShowFeeCents / 100
}

export function saleFromBooking(booking: Booking): Sale {
  const {id, status, completedAt} = booking
  const captured = amountOf(booking.depositCapturedCents) + amountOf(booking.balanceCapturedCents)
  const total = amountOf(booking.totalCents)
  const cardPaid = captured > 0 && captured >= total
  const isOver = cardPaid && status === 'completed'
  return {
    kind: 'booking',
    id,
    orderId: booking.orderId || null,
    bookingId: id,
    number: null,
    title: readable(booking.serviceTitle) ?? '',
    quantity: 1,
    sellerDid: readable(booking.sellerDid),
    buyerName: readable(booking.customerName, booking.buyerDisplayName, booking.buyerHandle),
    buyerDid: readable(booking.customerDid),
    buyerPhone: hidesCustomer(booking) ? undefined : readable(booking.customerPhone),
    total: total / 100,
    captured: captured / 100,
    kept: amountOf(keptCents(booking)) / 100,
    noShowFee: amountOf(booking.noShowChargedCents) / 100,
    agreedFee: agreedFeeOf(booking),
    currency: booking.currency || 'USD',
    pay: cardPaid ? 'card' : 'visit',
    cardPaid,
    cardReleaseAt: isOver
      ? releaseOf(booking.endsAt, BOOKING_RELEASE_DAYS, completedAt ?? '')
      : null,
    status,
    food: false,
    state: bookingState(booking),
    at: booking.startsAt,
    timezone: booking.timezone ?? null,
    unit: booking.bookingUnit ?? null,
    unitCount: unitCountOf(booking),
    ...(unitCountOf(booking) !== null && {day: booking.dateFrom}),
    address: null,
    visits: hidesCustomer(booking) ? undefined : readable(booking.address?.text),
    note: readable(booking.note),
  }
}

/** When it begins, for whoever reads its day: a whole one is the same by all clocks. */
export const beginsAt = ({at, day}: Pick<Sale, 'at' | 'day'>): string =>
  day ? dateFromKey(day).toISOString() : at

/** The hours that a list of sales tells: of visits, and of meals for later. */
export const soldHours = (sales: readonly Sale[]): string[] =>
  sales.flatMap(({kind, at, unitCount, scheduledFor = []}) =>
    kind === 'order' ? scheduledFor : unitCount === null ? at : [],
  )

/** The money came by card. */
export const paidByCard = ({pay, cardPaid}: Sale) => pay === 'card' && cardPaid

/** Parameters of the screen of one sale. */
export const saleDetailParams = ({kind, id, orderId}: Sale) =>
  kind === 'booking' ? {orderId: orderId ?? '', bookingId: id} : {orderId: id}

/** The sale of each order as it was read: the bar, the pages and their doors all count the same ones again and again. */
const sales = new WeakMap<CommerceOrder, Sale>()

function knownSale(order: CommerceOrder): Sale {
  const sale = sales.get(order) ?? saleFromOrder(order)
  sales.set(order, sale)
  return sale
}

/**
 * Orders and bookings as one list of sales. What stands in two lists counts once, an order that belongs
 * to a booking is that booking, and a card checkout that nobody finished is no sale.
 */
export function mergeSales(orders: CommerceOrder[], bookings: Booking[]): Sale[] {
  const visits = bookings.filter(({status}) => status !== 'rescheduled')
  const booked = new Set(visits.flatMap(({orderId}) => orderId || []))
  const seen = new Set<string>()
  const isNew = (key: string) => !seen.has(key) && Boolean(seen.add(key))
  const goods = orders
    .filter(order => !isBookingOrder(order) && !booked.has(order.id) && isNew(`o:${order.id}`))
    .filter(isSale)
    .map(knownSale)
  return [...goods, ...visits.filter(({id}) => isNew(`b:${id}`)).map(saleFromBooking)]
}
