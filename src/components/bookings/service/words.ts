import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {money} from '@/components/trade/money'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'

/** How a service reaches whoever books it. */
export function serviceModeWord(mode: string | null | undefined, i18n: I18n): string {
  switch (mode) {
    case 'remote':
      return i18n._(msg`Online`)
    case 'phone':
      return i18n._(msg`By phone`)
    case 'at_customer':
      return i18n._(msg`At your place`)
    default:
      return i18n._(msg`In person`)
  }
}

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
