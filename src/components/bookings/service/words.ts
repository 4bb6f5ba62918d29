import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {money} from '@/components/trade/money'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {formatBookingTime} from '@/lib/bookings/when'
import type {Stay} from '@/lib/stays/stay'

/** What it costs; services that name no price answer with one. */
export function servicePriceWords(
  service: Pick<Service, 'price' | 'currency'>,
  i18n: I18n,
  unit: BookingUnit = 'slot',
): string {
  const price = fixedPriceOf(service)
  if (price === null) return i18n._(msg`On request`)
  if (price === 0) return i18n._(msg`Free`)
  const amount = money(price, service.currency)
  if (unit === 'night') return i18n._(msg`${amount} a night`)
  return unit === 'day' ? i18n._(msg`${amount} a day`) : amount
}

/** From when a guest can come, and when they have to go. */
export function stayHours({checkInTime, checkOutTime}: Hours, i18n: I18n): string {
  const [arrival, leaving] = [checkInTime, checkOutTime].map(time =>
    formatBookingTime(new Date(`2024-01-01T${time}:00`).toISOString(), i18n.locale),
  )
  return i18n._(msg`You can arrive from ${arrival} and have to leave by ${leaving}.`)
}

type Hours = Pick<Stay, 'checkInTime' | 'checkOutTime'>
