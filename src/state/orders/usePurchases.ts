import {useState} from 'react'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'

/** All that somebody has bought, booked and asked a price for, to be read anew by one pull. */
export function usePurchases() {
  const [isRefreshing, setRefreshing] = useState(false)
  const orders = useBuyerOrdersFlat()
  const bookings = useMyBookingsQuery()
  const quotes = useQuoteRequestsQuery({role: 'customer'})
  const shelf = useShelfPurchases().query
  return {
    orders,
    bookings,
    quotes,
    /** It isn't known yet how much there is. */
    isLoading: orders.isLoading || shelf.isLoading,
    isRefreshing,
    async refresh() {
      setRefreshing(true)
      await Promise.allSettled([orders, bookings, quotes, shelf].map(({refetch}) => refetch()))
      setRefreshing(false)
    },
  }
}
