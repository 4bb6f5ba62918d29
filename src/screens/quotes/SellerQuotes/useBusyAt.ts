import {MINUTE} from '@/base/time'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {askedFor, matchesFilter} from '@/lib/quotes/offer'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useAllSellerBookings} from '@/state/orders/queries/sales/lists'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'

/** What the shop has taken on, or offered somebody else, for that moment: the backend minds neither. */
export function useBusyAt(at: string | undefined, {id, sellerDid}: QuoteRequest) {
  const enabled = !!at
  const {data: bookings = []} = useAllSellerBookings('confirmed,in_progress', enabled)
  const {data: requests = []} = useQuoteRequestsQuery({role: 'seller', enabled})
  const {data: services = []} = useServicesQuery({enabled})
  const time = Date.parse(at ?? '')
  const booked = bookings.find(
    ({bookingUnit, startsAt, endsAt}) =>
      bookingUnit !== 'night' &&
      bookingUnit !== 'day' &&
      Date.parse(startsAt) <= time &&
      time < Date.parse(endsAt),
  )
  const isThen = (one: QuoteRequest) => {
    const start = Date.parse(one.proposedAt ?? askedFor(one).at ?? '')
    const {durationMinutes = 60} = services.find(service => service.id === one.serviceId) ?? {}
    return start <= time && time < start + durationMinutes * MINUTE
  }
  const offered = requests.find(
    one =>
      one.id !== id && one.sellerDid === sellerDid && matchesFilter(one, 'quoted') && isThen(one),
  )
  return booked ?? offered
}
