import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {nameOf} from '@/components/studio-kit/names'
import type {Booking} from '@/lib/bookings/api/record'
import {paidCents} from '@/lib/bookings/due'
import {durationLabel, formatBookingDate, formatBookingTime} from '@/lib/bookings/when'
import {writePrice} from '@/lib/currency/currency'
import {dateFromKey} from '@/lib/days'
import {isolated} from '@/lib/strings/text'

/** Who comes: the name they gave, else that of their account. */
export const customerOf = (
  {customerName, buyerDisplayName, buyerHandle}: Booking,
  i18n: I18n,
): string => customerName?.trim() || nameOf(buyerDisplayName, buyerHandle) || i18n._(msg`Customer`)

type When = Pick<Booking, 'startsAt' | 'endsAt' | 'bookingUnit' | 'dateFrom' | 'dateTo'>

/** The days of a stay; otherwise a time, after its day where that isn't known. */
export function whenOf(booking: When, showDate: boolean, i18n: I18n): string {
  const {locale} = i18n
  const {startsAt, endsAt, bookingUnit, dateFrom, dateTo} = booking
  if (bookingUnit !== null && bookingUnit !== 'slot' && dateFrom) {
    const days = [...new Set([dateFrom, dateTo ?? dateFrom])].map(dateFromKey)
    return days
      .filter(day => !Number.isNaN(day.getTime()))
      .map(day => isolated(formatBookingDate(day.toISOString(), locale)))
      .join(' – ')
  }
  const time = formatBookingTime(startsAt, locale)
  const day = showDate && formatBookingDate(startsAt, locale)
  const parts = [day, time, endsAt > startsAt && durationLabel(startsAt, endsAt, i18n)]
  // A line may break between them, and not within.
  return parts.flatMap(part => (part ? part.replaceAll(' ', '\u00A0') : [])).join(' · ')
}

/** What was paid of what it costs, in words. Nothing while nothing was. */
export function paidOf(booking: Booking, i18n: I18n): string | undefined {
  const {refundedCents, totalCents, currency} = booking
  const paid = paidCents(booking) - refundedCents
  if (paid <= 0 || !currency) return
  const [some, total] = [paid, totalCents].map(cents => writePrice(cents / 100, currency))
  return paid < totalCents ? i18n._(msg`${some} of ${total}`) : some
}
