/*
 * Turns the user's orders into the items that `yourThings` makes of them, with texts translated
 * and a way to open each order.
 */
import {useLingui} from '@lingui/react'
import {useNavigation} from '@react-navigation/native'
import {useBuyerOrdersFlat} from '@/state/queries/commerce/orders'
import {yourThings} from './your-things'

/** The user's own orders that are still open. */
export function useYourThings() {
  const {i18n} = useLingui()
  const navigation = useNavigation()
  const {orders, isPending} = useBuyerOrdersFlat()
  // Orders are the only source here: the other two lists go in empty.
  const items = yourThings(
    {foodOrders: [], orders, bookings: []},
    {
      translate: message => i18n._(message),
      openOrder: orderId => navigation.navigate('OrderDetail', {orderId}),
      openBooking: bookingId => navigation.navigate('MyBookingDetail', {bookingId}),
    },
  )
  return {items, isPending}
}
