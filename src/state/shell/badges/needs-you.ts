import {useQuery} from '@tanstack/react-query'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import type {SellerBooking, SellerOrder} from './sales'

const getSellerOrders = async (status: string) =>
  unwrap(
    await getMirvakApiClient().get<{orders: SellerOrder[]}>(
      withQuery('/api/v1/commerce/orders/seller', {status, limit: 20}),
    ),
  ).orders

const getWaitingBookings = async () =>
  unwrap(
    await getMirvakApiClient().get<SellerBooking[]>(
      withQuery('/api/v1/commerce/bookings', {
        role: 'seller',
        status: 'pending_confirmation',
        limit: 20,
      }),
    ),
  )

export async function gatherNeedsYou() {
  const [bookings, ...orders] = await Promise.all([
    getWaitingBookings(),
    ...['pending', 'paid', 'confirmed'].map(getSellerOrders),
  ])
  return {orders: orders.flat(), bookings}
}

/** What waits for the seller: open orders, and bookings that ask for a yes. Nothing for other people. */
export const useNeedsYou = () =>
  useQuery({
    queryKey: ['needs-you'],
    queryFn: gatherNeedsYou,
    enabled: useSession().hasSession,
    staleTime: STALE.MINUTES.ONE,
    refetchOnWindowFocus: true,
  })
