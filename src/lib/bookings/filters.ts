import type {Booking, BookingStatus} from '@/lib/bookings/api/record'
import {addDays} from '@/lib/days'
import {latinDigits} from '@/lib/numbers/read'
import {matches} from '@/lib/strings/find'

/** So far back and so far ahead the list looks. */
export const WINDOW_DAYS = 60

const ADMITTED = {
  upcoming: ['pending_confirmation', 'confirmed', 'in_progress'],
  all: 'every',
  completed: ['completed'],
  cancelled: ['cancelled_customer', 'cancelled_seller'],
  no_show: ['no_show'],
  rescheduled: ['rescheduled'],
} satisfies Record<string, readonly BookingStatus[] | 'every'>

export type BookingFilter = keyof typeof ADMITTED

export const BOOKING_FILTERS = Object.keys(ADMITTED) as BookingFilter[]

/** A text from outside can be none of the filters: it admits nothing. */
const admittedBy = (filter: string): readonly string[] | 'every' =>
  Object.hasOwn(ADMITTED, filter) ? ADMITTED[filter as BookingFilter] : []

export function matchesFilter({status}: Pick<Booking, 'status'>, filter: string): boolean {
  const admitted = admittedBy(filter)
  return admitted === 'every' || admitted.includes(status)
}

const PAST: readonly string[] = ['completed', 'cancelled', 'no_show', 'rescheduled']

/** Filters that look at the same stretch of time share what was read of it. */
export const stretchOf = (filter: string) =>
  filter === 'upcoming' ? 'ahead' : PAST.includes(filter) ? 'past' : 'both'

/** The times between which a filter's bookings lie. */
export function bookingsWindow(filter: string, now: Date): {from: string; to: string} {
  const stretch = stretchOf(filter)
  const inDays = (days: number) => addDays(now, days).toISOString()
  return {
    from: inDays(stretch === 'ahead' ? 0 : -WINDOW_DAYS),
    to: inDays(stretch === 'past' ? 0 : WINDOW_DAYS),
  }
}

export function thisMinute(): Date {
  const now = new Date()
  now.setSeconds(0, 0)
  return now
}

const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '')
const FEWEST_DIGITS = 3

export function matchesSearch(booking: Booking, query: string): boolean {
  const {customerName, customerPhone, buyerDisplayName, buyerHandle} = booking
  const {customerNote, serviceTitle, customerDid} = booking
  const texts = [customerName, customerPhone, buyerDisplayName, buyerHandle]
  if (matches(query, ...texts, customerNote, serviceTitle, customerDid)) return true
  const digits = digitsOf(query)
  return digits.length >= FEWEST_DIGITS && digitsOf(customerPhone ?? '').includes(digits)
}

const STEP = 5

/** The next five minutes, at which a customer who stands at the counter can begin. */
export function nextSlot(date = new Date()): Date {
  const next = new Date(date)
  next.setSeconds(0, 0)
  next.setMinutes(Math.ceil(next.getMinutes() / STEP) * STEP)
  return next
}
