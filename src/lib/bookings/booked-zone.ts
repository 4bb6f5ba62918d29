import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type BookedTime, bookedZoneOf, cityOfZone} from '@/lib/bookings/when'

/** By whose clocks lists tell somebody a time that they have booked, and the words that say so. */
export function bookedZone(booking: BookedTime, i18n: I18n) {
  const timeZone = bookedZoneOf(booking)
  if (!timeZone) return {}
  const city = cityOfZone(timeZone)
  return {timeZone, zoneNote: i18n._(msg`Local time in ${city}`)}
}
