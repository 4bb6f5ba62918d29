import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {nameOf} from '@/components/studio-kit/names'
import type {Booking} from '@/lib/bookings/api/record'
import {bookedZone} from '@/lib/bookings/booked-zone'
import {paidCents} from '@/lib/bookings/due'
import {
  type BookedTime,
  dayAndTime,
  durationLabel,
  formatBookingDate,
  formatBookingTime,
} from '@/lib/bookings/when'
import {writePrice} from '@/lib/currency/currency'
import {dateFromKey} from '@/lib/days'
import {inReadingOrder} from '@/lib/strings/reading-order'

/** Who comes: the name they gave, else that of their account. */
export const customerOf = (
  {customerName, buyerDisplayName, buyerHandle}: Booking,
  i18n: I18n,
): string => customerName?.trim() || nameOf(buyerDisplayName, buyerHandle) || i18n._(msg`Customer`)

type When = BookedTime & Pick<Booking, 'endsAt'> & Partial<Pick<Booking, 'dateFrom' | 'dateTo'>>

/** The days of a stay; otherwise a time, after its day where that isn't known. */
export function whenOf(booking: When, showDate: boolean, i18n: I18n): string {
  const {locale} = i18n
  const {startsAt, endsAt, bookingUnit, dateFrom, dateTo} = booking
  if (bookingUnit && bookingUnit !== 'slot' && dateFrom) {
    const days = [...new Set([dateFrom, dateTo ?? dateFrom])].map(dateFromKey)
    return inReadingOrder(
      days
        .filter(day => !Number.isNaN(day.getTime()))
        .map(day => formatBookingDate(day.toISOString(), locale))
        .join(' – '),
    )
  }
  const time = formatBookingTime(startsAt, locale)
  const day = showDate && formatBookingDate(startsAt, locale)
  const parts = [day, time, endsAt > startsAt && durationLabel(startsAt, endsAt, i18n)]
  // A line may break between them, and not within.
  return parts.flatMap(part => (part ? part.replaceAll(' ', '\u00A0') : [])).join(' · ')
}

/**
 * When a booking of one's own is. Stays and whole days have those of the place, wherever their guest is now; the hours of a stay stand on its
 * page. A visit has the clocks by which it was booked.
 */
export function ownWhenOf(booking: When, i18n: I18n) {
  const {locale} = i18n
  const {startsAt, bookingUnit, dateFrom} = booking
  if (bookingUnit && bookingUnit !== 'slot' && dateFrom) {
    return {when: whenOf(booking, true, i18n), day: dateFromKey(dateFrom).toISOString()}
  }
  const {timeZone, zoneNote} = bookedZone(booking, i18n)
  const time = formatBookingTime(startsAt, locale, timeZone)
  const when = dayAndTime(formatBookingDate(startsAt, locale, timeZone), time, locale)
  return {when, day: startsAt, time, timeZone, zoneNote}
}

/** The same of one that others have with the reader: by the phone's clocks, as each seller's list says once. */
export const servedWhenOf = (booking: When, i18n: I18n) =>
  ownWhenOf({...booking, timezone: null}, i18n)

/** What was paid of what it costs, in words. Nothing while nothing was. */
export function paidOf(booking: Booking, i18n: I18n): string | undefined {
  const {refundedCents, totalCents, currency} = booking
  const paid = paidCents(booking) - refundedCents
  if (paid <= 0 || !currency) return
  const [some, total] = [paid, totalCents].map(cents => writePrice(cents / 100, currency))
  return paid < totalCents ? i18n._(msg`${some} of ${total}`) : some
}
