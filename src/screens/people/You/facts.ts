import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {type Sale, saleFromBooking} from '@/lib/orders/sale'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'
import {useSaleLine} from '@/screens/studio/Today/lines'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ORDERS_LIST} from '@/state/shell/navigation/orders-list'
import {onTheirWay} from '@/state/studio/today'
import type {Fact} from './sections'

const isKnown = (status: string): status is keyof typeof ORDER_LABELS =>
  Object.hasOwn(ORDER_LABELS, status)

/** The next booking, and the purchase that is under way. */
export function useLivingFacts(): Fact[] {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine({isMine: true})
  const {data: bookings = []} = useMyBookingsQuery()
  const {orders} = useBuyerOrdersFlat()
  const [booking] = groupMyBookings(bookings, useTickEveryMinute()).upcoming
  const order: Sale | undefined = onTheirWay(orders)[0]
  const facts: Fact[] = []
  if (booking) {
    const {title, detail} = lineOf(saleFromBooking(booking))
    const open = () => navigation.navigate('MyBookingDetail', {bookingId: booking.id})
    facts.push({key: 'booking', title, what: detail, open})
  }
  if (order) {
    const {title, detail} = lineOf(order)
    const open = () => navigation.navigate('OrderDetail', {orderId: order.id})
    const what = isKnown(order.status) ? t(ORDER_LABELS[order.status]) : detail
    facts.push({key: 'order', title, what, open})
  }
  return facts
}

/** What waits for the seller's yes. */
export function useWorkFacts(): Fact[] {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine()
  const {sales} = toConfirmOf(useNeedsYou())
  const [first] = sales
  if (!first) return []
  const title = t`${plural(sales.length, {one: '# sale to confirm', other: '# sales to confirm'})}`
  const open = () => navigation.navigate(...ORDERS_LIST)
  return [{key: 'confirm', title, what: lineOf(first).title, open}]
}
