import {currency as readCurrency} from '@/atproto/lexicon/read'
import {isInstant, isRecord} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {firstOf, idOf, numberOf, objectOf, type Wire} from '@/lib/api/mirvak/wire'
import {localDateKey, parseLocalDate} from '@/lib/days'
import {type BookingAddress, parseAddress, withPoint} from './address'
import type {PaymentMode} from './services/record'

export type BookingStatus =
  | 'pending_confirmation'
  | 'confirmed'
  | 'in_progress'
  | 'completed'
  | 'cancelled_customer'
  | 'cancelled_seller'
  | 'no_show'
  | 'rescheduled'

export type BookingUnit = 'slot' | 'day' | 'night'

/** Amounts are in cents, times are ISO texts. */
export interface Booking {
  id: string
  orderId?: string
  serviceId: string
  serviceTitle: string | null
  sellerDid: string
  customerDid?: string
  customerName: string | null
  customerEmail: string | null
  customerPhone: string | null
  buyerHandle: string | null
  buyerDisplayName: string | null
  buyerAvatar: string | null
  status: BookingStatus
  startsAt: string
  endsAt: string
  timezone?: string
  capacityUsed?: number
  /** The same as `note`. */
  customerNote?: string
  sellerNote?: string
  cancellationDeadlineAt?: string
  /** The first booking of those that replaced one another. */
  rescheduleRootId?: string
  confirmedAt?: string
  inProgressAt?: string
  completedAt?: string
  cancelledAt?: string
  noShowAt?: string
  cancelledReason?: string
  createdAt?: string
  updatedAt?: string
  paymentMode: PaymentMode | null
  depositCents: number
  totalCents: number
  currency: string | null
  depositCapturedCents: number
  balanceCapturedCents: number
  balanceCapturedAt: string | null
  /** What was agreed when it was booked; nothing where the answer doesn't tell. */
  noShowFeeCents?: number
  noShowChargedCents: number
  noShowChargedAt: string | null
  refundedCents: number
  refundedAt: string | null
  stripePaymentIntentId: string | null
  stripeSetupIntentId: string | null
  stripePaymentMethodId: string | null
  stripeBalancePiId: string | null
  stripeNoShowPiId: string | null
  stripeRefundId: string | null
  resources?: unknown
  partySize: number | null
  address: BookingAddress | null
  note: string | null
  /** What the service asked for: `guests`, `vehicle`, `meeting_spot`. */
  details: Wire | null
  bookingUnit: BookingUnit | null
  /** Days, for bookings by the day or the night. */
  dateFrom: string | null
  dateTo: string | null
  quoteRequestId: string | null
  quoteAmountCents: number | null
  channel: string | null
}

export function bookingToCamel(wire: unknown): Booking {
  if (!isRecord(wire) || !wire.id || !isInstant(wire.starts_at)) {
    throw new MirvakApiError('Not a booking', 0, 'NETWORK_ERROR')
  }
  const text = (name: string) => (typeof wire[name] === 'string' ? wire[name] : undefined)
  const textOrNull = (name: string) => text(name) ?? null
  const cents = (name: string) => numberOf(wire[name]) ?? 0
  const details = objectOf(wire.details)
  const unit = wire.booking_unit
  const bookingUnit = unit === 'slot' || unit === 'day' || unit === 'night' ? unit : null
  // What belongs to an agreed price, or comes from the counter, has it under one name alone.
  const note = text('note') || text('customer_note')
  const startsAt = wire.starts_at
  const endsAt = isInstant(wire.ends_at) ? wire.ends_at : startsAt
  const dayOf = (name: string, time: string, earlier = 0) => {
    if (bookingUnit !== 'night' && bookingUnit !== 'day') return textOrNull(name)
    // A bare day is a day here too, not its midnight in UTC.
    const at = parseLocalDate(time) ?? new Date(Date.parse(time) - earlier)
    return text(name) ?? localDateKey(at)
  }
  // A whole day that ends at midnight has nothing of the next one.
  const beforeEnd = bookingUnit === 'day' && endsAt !== startsAt ? 1 : 0
  return {
    id: String(wire.id),
    orderId: idOf(wire.order_id),
    serviceId: idOf(wire.service_id) ?? '',
    serviceTitle: textOrNull('service_title'),
    sellerDid: text('seller_did') ?? '',
    customerDid: text('customer_did'),
    customerName: textOrNull('customer_name'),
    customerEmail: textOrNull('customer_email'),
    customerPhone: textOrNull('customer_phone'),
    buyerHandle: textOrNull('buyer_handle'),
    buyerDisplayName: textOrNull('buyer_display_name'),
    buyerAvatar: textOrNull('buyer_avatar'),
    status: (text('status') ?? '') as BookingStatus,
    startsAt,
    endsAt,
    timezone: text('timezone'),
    capacityUsed: numberOf(wire.capacity_used) ?? undefined,
    customerNote: note,
    sellerNote: text('seller_note'),
    cancellationDeadlineAt: text('cancellation_deadline_at'),
    rescheduleRootId: idOf(wire.reschedule_root_id),
    confirmedAt: text('confirmed_at'),
    inProgressAt: text('in_progress_at'),
    completedAt: text('completed_at'),
    cancelledAt: text('cancelled_at'),
    noShowAt: text('no_show_at'),
    cancelledReason: text('cancelled_reason'),
    createdAt: text('created_at'),
    updatedAt: text('updated_at'),
    paymentMode: textOrNull('payment_mode') as PaymentMode | null,
    depositCents: cents('deposit_cents'),
    totalCents: cents('total_cents'),
    currency: (readCurrency(wire.currency) as string | undefined) ?? null,
    depositCapturedCents: cents('deposit_captured_cents'),
    balanceCapturedCents: cents('balance_captured_cents'),
    balanceCapturedAt: textOrNull('balance_captured_at'),
    noShowFeeCents: numberOf(wire.no_show_fee_cents) ?? undefined,
    noShowChargedCents: cents('no_show_charged_cents'),
    noShowChargedAt: textOrNull('no_show_charged_at'),
    refundedCents: cents('refunded_cents'),
    refundedAt: textOrNull('refunded_at'),
    stripePaymentIntentId: textOrNull('stripe_payment_intent_id'),
    stripeSetupIntentId: textOrNull('stripe_setup_intent_id'),
    stripePaymentMethodId: textOrNull('stripe_payment_method_id'),
    stripeBalancePiId: textOrNull('stripe_balance_pi_id'),
    stripeNoShowPiId: textOrNull('stripe_no_show_pi_id'),
    stripeRefundId: textOrNull('stripe_refund_id'),
    resources: wire.resources,
    partySize: numberOf(
      firstOf(wire, 'party_size') ?? firstOf(details ?? {}, 'party_size', 'guests'),
    ),
    address: withPoint(parseAddress(wire.address), wire, [['address_lat'], ['address_lng']]),
    note: note ?? null,
    details,
    bookingUnit,
    dateFrom: dayOf('date_from', startsAt),
    dateTo: dayOf('date_to', endsAt, beforeEnd),
    quoteRequestId: idOf(firstOf(wire, 'quote_request_id', 'quote_id')) ?? null,
    quoteAmountCents: numberOf(wire.quote_amount_cents),
    channel: textOrNull('channel'),
  }
}

/** One that can't be read is left out. */
export function readBookings(rows: unknown): Booking[] {
  if (!Array.isArray(rows)) return []
  return rows.flatMap(row => {
    try {
      return [bookingToCamel(row)]
    } catch {
      return []
    }
  })
}
