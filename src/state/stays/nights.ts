import {backendDate} from '@/lib/api/mirvak/clock'
import type {BookingExtras, HoldInput} from '@/lib/bookings/api/holds'
import type {HeldBooking} from '@/lib/bookings/made'
import type {Stay} from '@/lib/stays/stay'
import {readTimeZone} from '@/platform/locales'
import type {StayAsk} from './paid-stay'

/** What the backend is told of the nights that somebody wants: to hold them, and then to book them. */
export function nightsOf({id: serviceId}: Stay, {from, to, guests, note}: StayAsk) {
  const customerNote = note?.trim() || undefined
  const timezone = readTimeZone()
  const nights = {bookingUnit: 'night', dateFrom: from, dateTo: to} as const
  const terms: BookingExtras = {partySize: guests, details: {guests}, ...nights}
  const hold: HoldInput = {serviceId, startsAt: from, endsAt: to, partySize: guests, ...nights}
  return {
    customerNote,
    timezone,
    terms,
    hold,
    booking: (holdId: string): HeldBooking => ({
      ...terms,
      holdId,
      serviceId,
      startsAt: from,
      heldAt: backendDate(),
      timezone,
      customerNote: customerNote ?? null,
    }),
  }
}
