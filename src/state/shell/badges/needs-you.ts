import {useQuery} from '@tanstack/react-query'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import type {SellerBooking, SellerOrder} from './sales'

async function getSellerOrders(status: string) {
  const {orders} = unwrap(
    await getMirvakApiClient().get<{orders: unknown}>(
      withQuery('/api/v1/commerce/orders/seller', {status, limit: 20}),
    ),
  )
  return readRows<SellerOrder>(orders, ['id', 'status', 'createdAt'])
}

const getWaitingBookings = async () =>
  readRows<SellerBooking>(
    unwrap(
      await getMirvakApiClient().get(
        withQuery('/api/v1/commerce/bookings', {
          role: 'seller',
          status: 'pending_confirmation',
          limit: 20,
        }),
      ),
    ),
    ['id', 'status', 'starts_at', 'total_cents'],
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
