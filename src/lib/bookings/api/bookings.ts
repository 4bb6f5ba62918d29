import {anything, having, id, need, orNone} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, MirvakApiError, succeeded, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {numberOf, readWire, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'
import type {Presentment} from '@/lib/trade/api/types'
import {readPresentment} from '@/lib/trade/api/types'
import type {BookingAddress} from './address'
import {bookingExtrasOf, clearBookingExtras} from './holds'
import {
  type Booking,
  type BookingStatus,
  type BookingUnit,
  bookingToCamel,
  readBookings,
} from './record'

const PATH = `${COMMERCE}/bookings`
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** From a hold, or from a service and its time. */
export interface BookingInput {
  holdId?: string
  serviceId?: string
  startsAt?: string
  endsAt?: string
  resourceIds?: string[]
  customerNote?: string | null
  note?: string | null
  partySize?: number
  capacityUsed?: number
  address?: BookingAddress | null
  details?: Wire | null
  bookingUnit?: BookingUnit
  dateFrom?: string
  dateTo?: string
  timezone?: string
}

/** The request of a new booking. What it doesn't name comes from what was entered for its hold. */
function bookingBody(input: BookingInput): Wire {
  const kept = (input.holdId && bookingExtrasOf(input.holdId)) || {}
  const partySize = input.partySize ?? kept.partySize ?? input.capacityUsed
  // An input that names a field empties it, also with nothing in it.
  const named = <Name extends 'address' | 'note' | 'details'>(name: Name) =>
    (name in input && input[name] !== undefined ? input[name] : kept[name]) ?? undefined
  const note = named('note')
  return {
    ...ifSet({hold_id: input.holdId}),
    ...ifSet({service_id: input.serviceId, starts_at: input.startsAt, ends_at: input.endsAt}),
    resource_ids: input.resourceIds,
    customer_note: input.customerNote !== undefined ? input.customerNote : note,
    note,
    capacity_used: partySize,
    party_size: partySize,
    address: named('address'),
    details: named('details'),
    ...ifSet({
      booking_unit: input.bookingUnit ?? kept.bookingUnit,
      date_from: input.dateFrom ?? kept.dateFrom,
      date_to: input.dateTo ?? kept.dateTo,
      timezone: input.timezone,
    }),
  }
}

/** The bookings of whose making this phone was told. */
export const knownBookings = new Set<string>()

export async function createBooking(
  input: BookingInput,
  client = getMirvakApiClient(),
): Promise<Booking> {
  const booking = bookingToCamel(unwrap(await client.post(PATH, bookingBody(input))))
  knownBookings.add(booking.id)
  // After a failure they stay: the next try on the hold carries the same.
  if (input.holdId) clearBookingExtras(input.holdId)
  return booking
}

/** For somebody who stands at the counter. */
export interface WalkInInput {
  serviceId: string
  startsAt: string
  customerName: string
  endsAt?: string
  resourceIds?: string[]
  customerPhone?: string
  note?: string
  timezone?: string
}

export async function createWalkInBooking(
  {serviceId, startsAt, customerName, resourceIds = [], ...more}: WalkInInput,
  client = getMirvakApiClient(),
): Promise<Booking> {
  const {endsAt, customerPhone, note, timezone} = more
  const body = {
    service_id: serviceId,
    starts_at: startsAt,
    customer_name: customerName,
    ...ifSet({ends_at: endsAt}),
    ...(resourceIds.length && {resource_ids: resourceIds}),
    ...ifSet({customer_phone: customerPhone, note, timezone}),
  }
  const booking = bookingToCamel(unwrap(await client.post(`${PATH}/walk-in`, body)))
  knownBookings.add(booking.id)
  return booking
}

/** Somebody else was first. The other refusals of that kind say that the booking itself stands otherwise by now. */
export const isTimeTaken = (error: unknown) =>
  error instanceof MirvakApiError &&
  error.status === 409 &&
  error.code !== 'INVALID_STATE' &&
  !isTooFar(error)

/** The seller doesn't come there. The time itself is free. */
export const isTooFar = (error: unknown) =>
  error instanceof MirvakApiError && error.code === 'TOO_FAR'

export interface BookingFilters {
  role?: 'buyer' | 'seller'
  /** Several are joined by commas. */
  status?: string
  from?: string
  to?: string
  page?: number
  limit?: number
  sellerDid?: string
  /** For staff: those that are theirs to serve. */
  mine?: boolean
}

export async function listBookings(
  {role, status, from, to, page, limit, sellerDid, mine}: BookingFilters = {},
  client = getMirvakApiClient(),
) {
  const query = ifSet({role, status, from, to, page, limit, sellerDid, mine})
  const {data, cursor, hasMore} = await client.get(formQuery(PATH, query))
  return {bookings: readBookings(data), cursor, hasMore}
}

export async function getBooking(id: string, client = getMirvakApiClient()): Promise<Booking> {
  return bookingToCamel(unwrap(await client.get(place(id))))
}

export interface BookingActionCounts {
  pendingConfirmation: number
  confirmedToday: number
  recentCancellations: number
  recentNoShows: number
}

export async function getBookingActionCounts(
  {from, to, days}: {from?: string; to?: string; days?: number} = {},
  client = getMirvakApiClient(),
): Promise<BookingActionCounts> {
  const path = formQuery(`${PATH}/action-counts`, ifSet({from, to, days}))
  const data = unwrap(await client.get(path), orNone(readWire)) ?? {}
  const count = (name: keyof BookingActionCounts) => numberOf(data[name]) ?? 0
  return {
    pendingConfirmation: count('pendingConfirmation'),
    confirmedToday: count('confirmedToday'),
    recentCancellations: count('recentCancellations'),
    recentNoShows: count('recentNoShows'),
  }
}

const act =
  (action: 'confirm' | 'complete' | 'charge-balance') =>
  async (id: string, client = getMirvakApiClient()): Promise<void> => {
    unwrap(succeeded(await client.post(`${place(id)}/${action}`, {})))
  }

export const confirmBooking = act('confirm')
export const completeBooking = act('complete')
export const chargeBookingBalance = act('charge-balance')

export interface RescheduleOutcome {
  oldBookingId: string
  newBookingId: string
  status: BookingStatus
}

/** A booking was moved once there is another one. */
const readMoved = having({old_booking_id: id, new_booking_id: need(id), status: anything})

export async function rescheduleBooking(
  bookingId: string,
  {startsAt, endsAt, resourceIds}: {startsAt: string; endsAt: string; resourceIds?: string[]},
  client = getMirvakApiClient(),
): Promise<RescheduleOutcome> {
  const times = {starts_at: startsAt, ends_at: endsAt, resource_ids: resourceIds}
  const moved = unwrap(await client.post(`${place(bookingId)}/reschedule`, times), readMoved)
  return {
    oldBookingId: moved.old_booking_id ?? bookingId,
    newBookingId: moved.new_booking_id,
    status: moved.status,
  }
}

const policyOf = ({policy}: Wire): Wire => (isRecord(policy) ? policy : {})
const reasonOf = ({reason}: Wire) => (typeof reason === 'string' ? reason : '')

export interface CancelOutcome {
  status: BookingStatus
  policy: {
    refundCents: number
    retainedCents: number
    reason: string
    /** Cancelling was still free. */
    withinWindow: boolean
  }
}

export async function cancelBooking(
  id: string,
  reason?: string | null,
  client = getMirvakApiClient(),
): Promise<CancelOutcome> {
  const data = unwrap(
    succeeded(await client.post(`${place(id)}/cancel`, {reason: reason ?? null})),
    readWire,
  )
  const policy = policyOf(data)
  return {
    status: data.status as BookingStatus,
    policy: {
      refundCents: numberOf(policy.refund_cents) ?? 0,
      retainedCents: numberOf(policy.retained_cents) ?? 0,
      reason: reasonOf(policy),
      withinWindow: Boolean(policy.within_window),
    },
  }
}

export interface NoShowOutcome {
  status: BookingStatus
  policy: {chargeCents: number; chargeable: boolean; reason: string}
  noShowFeeChargedCents: number
  noShowFeePiId: string | null
  /** Why the fee could not be charged. */
  chargeError: string | null
}

export async function markNoShow(
  id: string,
  client = getMirvakApiClient(),
): Promise<NoShowOutcome> {
  const data = unwrap(succeeded(await client.post(`${place(id)}/no-show`, {})), readWire)
  const policy = policyOf(data)
  return {
    status: data.status as BookingStatus,
    policy: {
      chargeCents: numberOf(policy.charge_cents) ?? 0,
      chargeable: Boolean(policy.chargeable),
      reason: reasonOf(policy),
    },
    noShowFeeChargedCents: numberOf(data.no_show_fee_charged_cents) ?? 0,
    noShowFeePiId: (data.no_show_fee_pi_id as string | undefined) ?? null,
    chargeError: (data.charge_error as string | undefined) ?? null,
  }
}

/** What the card payment of a held time needs. Its secrets go nowhere else. */
export interface BookingPaymentSetup {
  mode?: string
  /** Nothing is due now. */
  noPayment: boolean
  clientSecret?: string
  customerId?: string
  ephemeralKey?: string
  publishableKey?: string
  paymentIntentId?: string
  setupIntentId?: string
  upfrontCents?: number
  totalCents?: number
  currency?: string
  applicationFeeCents?: number
  holdExpiresAt?: string
  cardFallback: boolean
  configuredMode?: string
  presentment?: Presentment
  /** It was paid already. */
  paid?: boolean
}

export async function prepareBookingPayment(
  holdId: string,
  client = getMirvakApiClient(),
): Promise<BookingPaymentSetup> {
  const {no_payment, card_fallback, configured_mode, presentment, paid, ...setup} = unwrap(
    await client.post(`${PATH}/prepare-payment`, {hold_id: holdId}),
    readWire,
  )
  return {
    ...setup,
    presentment: readPresentment(presentment) as Presentment | undefined,
    paid: paid === true,
    noPayment: Boolean(no_payment),
    cardFallback: Boolean(card_fallback),
    configuredMode: configured_mode as string | undefined,
  }
}
