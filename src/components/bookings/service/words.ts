import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {money} from '@/components/trade/money'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'

/** What it costs; services that name no price answer with one. */
export function servicePriceWords(
  service: Pick<Service, 'price' | 'currency'>,
  i18n: I18n,
  unit: BookingUnit = 'slot',
): string {
  const price = fixedPriceOf(service)
  if (price === null) return i18n._(msg`On request`)
  const amount = money(price, service.currency)
  if (unit === 'night') return i18n._(msg`${amount} a night`)
  return unit === 'day' ? i18n._(msg`${amount} a day`) : amount
}
