import {useAllSellerBookings} from '@/state/orders/queries/sales/lists'

/** What the shop has taken on already for that moment, which the backend doesn't mind. */
export function useBusyAt(at?: string) {
  const {data = []} = useAllSellerBookings('confirmed,in_progress', !!at)
  const time = Date.parse(at ?? '')
  return data.find(
    ({bookingUnit, startsAt, endsAt}) =>
      bookingUnit === 'slot' && Date.parse(startsAt) <= time && time < Date.parse(endsAt),
  )
}
