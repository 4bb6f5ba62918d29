import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import {refused} from '../commerce/requests'
import type {Diary} from './diary'
import {deadlineOf, depositOf, dueNow} from './money'
import {type Booking, type Hold, newId, now, type Service, type Taken} from './rows'
import {coveredDays, daysOf, minutesOf, slotsOn} from './times'
import {dayIn, isDay, timeIn} from './zones'

const HOLD_MS = 10 * 60_000
const MOST_DAYS = 30

export const taken = (message: string) => new BackendError(409, message, 'UNAVAILABLE')

type Wanted = {
  customer: string | null
  service: Service
  body: Fields
  /** An own hold or booking that makes room. */
  without?: string
}

/** What a request wants to take, when it is free. */
export function takenBy(diary: Diary, {service, customer, body, without}: Wanted): Taken {
  if (customer === service.seller_did) throw refused('Sellers can’t book their own service')
  if (service.status !== 'active') throw taken('This can’t be booked at the moment')
  const party_size = body.number('party_size', 1)
  if (!Number.isInteger(party_size) || party_size < 1) throw refused('Say how many people come')
  const asked = body.texts('resource_ids')
  const span =
    service.booking_unit === 'slot'
      ? slotOf(diary, service, body, {party_size, asked, without})
      : daysOfStay(diary, service, body, {party_size, asked, without})
  return {
    id: newId('hold'),
    service_id: service.id,
    customer_did: customer,
    party_size,
    customer_name: body.textOr('customer_name', null),
    customer_email: body.textOr('customer_email', null),
    customer_phone: body.textOr('customer_phone', null),
    booking_unit: service.booking_unit,
    quote_request_id: null,
    quote_amount_cents: null,
    ...span,
  }
}

type Room = {party_size: number; asked: string[]; without?: string}
export type Span = Pick<Taken, 'starts_at' | 'ends_at' | 'resource_ids' | 'date_from' | 'date_to'>

function slotOf(diary: Diary, service: Service, body: Fields, room: Room): Span {
  const {party_size, asked, without} = room
  const at = Date.parse(body.text('starts_at'))
  if (Number.isNaN(at)) throw refused('"starts_at" must be a time')
  const day = dayIn(at, 'UTC')
  const find = (resourceId?: string) =>
    slotsOn(diary, service, day, 'UTC', {resourceId, without}).find(
      ({starts_at}) => Date.parse(starts_at) === at,
    )
  const slot = find(asked[0])
  if (!slot) throw taken('This time was just taken')
  if (slot.capacity_remaining < party_size) {
    throw taken(`Only ${slot.capacity_remaining} places are left`)
  }
  const {starts_at, ends_at, available_resource_ids} = slot
  const resource_ids = available_resource_ids.slice(0, 1)
  return {starts_at, ends_at, resource_ids, date_from: null, date_to: null}
}

export function daysOfStay(diary: Diary, service: Service, body: Fields, room: Room): Span {
  const {party_size, asked, without} = room
  const {booking_unit: unit, seller_did, capacity} = service
  const zone = diary.zoneOf(seller_did)
  // Times can be bare days; what counts are the days.
  const dayOf = (name: string, time: string) => {
    const text = body.textOr(name, '') || body.text(time)
    if (isDay(text)) return text
    if (Number.isNaN(Date.parse(text))) throw refused(`"${name}" must be a day`)
    return dayIn(Date.parse(text), zone)
  }
  const date_from = dayOf('date_from', 'starts_at')
  const date_to = dayOf('date_to', 'ends_at')
  const days = coveredDays(unit, date_from, date_to)
  if (!days.length) throw refused('The last day must come after the first')
  if (days.length > MOST_DAYS) throw refused(`Book ${MOST_DAYS} days at most`)
  if (party_size > capacity) throw taken(`There is room for ${capacity}`)
  const free = daysOf(diary, service, days, {resourceId: asked[0], without})
  const full = free.find(({available}) => !available)
  if (full) throw taken(`${full.date} is taken`)
  // Nobody moves to another room at midnight.
  const resource_ids = free[0].available_resource_ids.filter(id =>
    free.every(({available_resource_ids}) => available_resource_ids.includes(id)),
  )
  if (!resource_ids.length && free[0].available_resource_ids.length) {
    throw taken('No room is free for all of these nights')
  }
  const time = (day: string, clock: string | null, otherwise: string) =>
    new Date(timeIn(day, minutesOf(clock ?? otherwise), zone)).toISOString()
  return {
    starts_at: time(date_from, service.check_in_time, unit === 'night' ? '15:00' : '09:00'),
    ends_at: time(date_to, service.check_out_time, unit === 'night' ? '11:00' : '18:00'),
    resource_ids: resource_ids.slice(0, 1),
    date_from,
    date_to,
  }
}

export function holdOf(diary: Diary, taken: Taken): Hold {
  const expires_at = new Date(Date.now() + HOLD_MS).toISOString()
  const hold = {...taken, expires_at, paid: false}
  diary.holds.set(hold.id, hold)
  return hold
}

type Told = Partial<
  Pick<Booking, 'timezone' | 'customer_note' | 'note' | 'address' | 'details' | 'channel'>
>

/** Writes down a booking with the terms of today. */
export function book(diary: Diary, taken: Taken, told: Told = {}, isPaid = false): Booking {
  const service = diary.service(taken.service_id)
  const {mode, total, upfront} = dueNow(diary, service, taken)
  // Who stands at the counter needs no confirmation, and neither does a price that both agreed on.
  const isSure =
    service.confirmation_mode === 'auto' || told.channel === 'walk_in' || taken.quote_request_id
  const booking: Booking = {
    ...taken,
    id: newId('booking'),
    order_id: null,
    seller_did: service.seller_did,
    service_title: service.title,
    status: isSure ? 'confirmed' : 'pending_confirmation',
    customer_note: null,
    seller_note: null,
    note: null,
    address: null,
    details: null,
    cancellation_deadline_at: deadlineOf(service, taken.starts_at),
    reschedule_root_id: null,
    confirmed_at: isSure ? now() : null,
    in_progress_at: null,
    completed_at: null,
    cancelled_at: null,
    no_show_at: null,
    cancelled_reason: null,
    created_at: now(),
    updated_at: now(),
    payment_mode: mode,
    non_refundable_deposit: service.non_refundable_deposit,
    no_show_fee_cents: service.no_show_fee_cents,
    deposit_cents: mode === 'deposit' ? depositOf(service, total) : 0,
    total_cents: total,
    currency: service.currency,
    deposit_captured_cents: isPaid ? upfront : 0,
    balance_captured_cents: 0,
    balance_captured_at: null,
    no_show_charged_cents: 0,
    no_show_charged_at: null,
    refunded_cents: 0,
    refunded_at: null,
    channel: 'app',
    ...told,
    timezone: told.timezone ?? diary.zoneOf(service.seller_did),
  }
  diary.bookings.set(booking.id, booking)
  return booking
}
