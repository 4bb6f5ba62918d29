import type {Diary} from './diary'
import type {Booking, Service} from './rows'
import {coveredDays} from './times'

const HOUR = 3600_000

type Span = {date_from: string | null; date_to: string | null; quote_amount_cents: number | null}

/** The price of a booking: one for each day or night, or what was agreed. */
export function totalOf(service: Service, {date_from, date_to, quote_amount_cents}: Span): number {
  if (quote_amount_cents !== null) return quote_amount_cents
  const isByDays = service.booking_unit !== 'slot' && date_from && date_to
  const times = isByDays ? coveredDays(service.booking_unit, date_from, date_to).length : 1
  return Math.round((service.price ?? 0) * 100) * times
}

export function depositOf({deposit_type, deposit_value}: Service, total: number): number {
  const share = deposit_type === 'percent' ? total / 100 : 100
  return Math.min(total, Math.round((deposit_value ?? 0) * share))
}

/** What is due when a hold becomes a booking. */
export function dueNow(diary: Diary, service: Service, span: Span) {
  const total = totalOf(service, span)
  const {payment_mode: configured, seller_did} = service
  const isFree = configured === 'on_arrival' || total === 0 || !diary.takesCards(seller_did)
  const mode = isFree ? 'on_arrival' : configured
  const upfront = mode === 'full' ? total : mode === 'deposit' ? depositOf(service, total) : 0
  return {mode, total, upfront, needsCard: !isFree}
}

/** What comes back when somebody cancels now, and what the seller keeps. */
export function refundOf(booking: Booking, bySeller: boolean) {
  const {deposit_captured_cents, balance_captured_cents, deposit_cents, starts_at} = booking
  const {payment_mode, non_refundable_deposit, cancellation_deadline_at} = booking
  const {reschedule_root_id} = booking
  const captured = deposit_captured_cents + balance_captured_cents
  const start = Date.parse(starts_at)
  // Whom another time doesn't suit cancels for free until it starts.
  const deadline = reschedule_root_id ? start : Date.parse(cancellation_deadline_at)
  const withinWindow = (!!reschedule_root_id || deadline < start) && Date.now() <= deadline
  const deposit = payment_mode === 'deposit' ? deposit_cents : captured
  const isKept = payment_mode === 'deposit' && non_refundable_deposit && !reschedule_root_id
  const retained = bySeller || (withinWindow && !isKept) ? 0 : Math.min(captured, deposit)
  return {
    refund_cents: captured - retained,
    retained_cents: retained,
    reason: bySeller ? 'seller' : withinWindow ? 'in_time' : 'late',
    within_window: withinWindow,
  }
}

/** Until when cancelling is free. Without a free window that is the start itself. */
export const deadlineOf = ({cancellation_window_hours}: Service, startsAt: string) =>
  new Date(Date.parse(startsAt) - cancellation_window_hours * HOUR).toISOString()
