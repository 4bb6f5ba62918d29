import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {formatBookingDay, formatBookingTime} from '@/lib/bookings/when'
import {dateFromKey} from '@/lib/days'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {askedFor, stayOf} from '@/lib/quotes/offer'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {isolated} from '@/lib/strings/text'

const SHORT = {weekday: 'short', day: 'numeric', month: 'short'} as const

export function useInstant() {
  const {listed} = useReading()
  const {i18n} = useLingui()
  return (at: string) =>
    listed([formatBookingDay(at, i18n.locale), isolated(formatBookingTime(at, i18n.locale))])
}

/** When the buyer wants it: a stay, a time, a day, or nothing said. */
export function useWhenAsked() {
  const {i18n} = useLingui()
  const instant = useInstant()
  return (request: QuoteRequest): string | undefined => {
    const stay = stayOf(request)
    if (stay) {
      const ends = new Set([stay.from, stay.to])
      const days = [...ends].map(day => i18n.date(dateFromKey(day), SHORT))
      return inReadingOrder(days.join(' – '))
    }
    const {at, day} = askedFor(request)
    if (at) return instant(at)
    return day && formatBookingDay(dateFromKey(day).toISOString(), i18n.locale)
  }
}
