import {useQuery} from '@tanstack/react-query'
import {anything, date, list, type Read, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import type {SellerBooking, SellerOrder} from './sales'

/** The backend gives some numbers as texts. */
const amount: Read = value =>
  (typeof value === 'number' || typeof value === 'string') && Number.isFinite(Number(value))
    ? value
    : undefined
const currency: Read = value =>
  typeof value === 'string' && /^[a-z]{3}$/i.test(value) ? value : undefined

const readOrders = list(
  record<SellerOrder>({
    id: anything,
    status: text,
    fulfillmentType: text,
    createdAt: date,
    confirmedAt: text,
    paymentMethod: text,
    paidAt: text,
    total: amount,
    currency,
    quantity: amount,
    productTitle: text,
  }),
)
const readBookings = list(
  record<SellerBooking>({
    id: anything,
    order_id: anything,
    status: text,
    starts_at: date,
    total_cents: amount,
    currency,
    service_title: text,
  }),
)

async function getSellerOrders(status: string) {
  const {orders} = unwrap(
    await getMirvakApiClient().get<{orders: unknown}>(
      withQuery('/api/v1/commerce/orders/seller', {status, limit: 20}),
    ),
  )
  return readRows<SellerOrder>(readOrders(orders), ['id', 'status', 'createdAt'])
}

const getWaitingBookings = async () =>
  readRows<SellerBooking>(
    readBookings(
      unwrap(
        await getMirvakApiClient().get(
          withQuery('/api/v1/commerce/bookings', {
            role: 'seller',
            status: 'pending_confirmation',
            limit: 20,
          }),
        ),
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
