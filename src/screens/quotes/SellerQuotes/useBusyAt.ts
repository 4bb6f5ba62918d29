import {MINUTE} from '@/base/time'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {askedFor, matchesFilter} from '@/lib/quotes/offer'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useAllSellerBookings} from '@/state/orders/queries/sales/lists'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import {useSession} from '@/state/session'

/**
 * What the shop has taken on, or offered somebody else, for that moment. Where nobody else is free to do it, only the first
 * who accepts is booked.
 */
export function useBusyAt(at: string | undefined, {id, sellerDid, serviceId}: QuoteRequest) {
  const enabled = !!at
  // An administrator answers for somebody else's shop.
  const shop = sellerDid === useSession().currentAccount?.did ? undefined : sellerDid
  const {data: bookings = []} = useAllSellerBookings('confirmed,in_progress', enabled, shop)
  const {data: unconfirmed = []} = useAllSellerBookings('pending_confirmation', enabled, shop)
  const {data: requests = []} = useQuoteRequestsQuery({role: 'seller', enabled})
  const {data: services = []} = useServicesQuery({sellerDid: shop, enabled})
  const endOf = (start: number, ofService: string) => {
    const {durationMinutes = 60} = services.find(service => service.id === ofService) ?? {}
    return start + durationMinutes * MINUTE
  }
  const from = Date.parse(at ?? '')
  const to = endOf(from, serviceId)
  const booked = [...bookings, ...unconfirmed].find(
    ({bookingUnit, startsAt, endsAt}) =>
      bookingUnit !== 'night' &&
      bookingUnit !== 'day' &&
      Date.parse(startsAt) < to &&
      from < Date.parse(endsAt),
  )
  const isThen = (one: QuoteRequest) => {
    const start = Date.parse(one.proposedAt ?? askedFor(one).at ?? '')
    return start < to && from < endOf(start, one.serviceId)
  }
  const offered = requests.find(
    one =>
      one.id !== id && one.sellerDid === sellerDid && matchesFilter(one, 'quoted') && isThen(one),
  )
  return booked ?? offered
}
