import {useLingui} from '@lingui/react'
import {useNavigation} from '@react-navigation/native'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {openEatOrder} from '@/state/food/food-page'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {yourThings} from './your-things'

/** The user's own orders and bookings that are still open. */
export function useYourThings() {
  const {i18n} = useLingui()
  const navigation = useNavigation()
  const {orders, isPending} = useBuyerOrdersFlat()
  const {data = [], isLoading} = useMyBookingsQuery()
  const bookings = data
    .filter(({status}) => isOpenForBuyer(status))
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
  const foodOrders = useOpenMeals(useIsInFront())
  const meals = useMyOpenFoodOrdersQuery(false)
  const now = new Date(useTickEveryMinute())
  const items = yourThings(
    {foodOrders, orders, bookings},
    {
      now,
      translate: message => i18n._(message),
      openOrder: orderId => navigation.navigate('OrderDetail', {orderId}),
      openMeal: openEatOrder,
      openBooking: bookingId => navigation.navigate('MyBookingDetail', {bookingId}),
    },
  )
  return {items, isPending: isPending || isLoading || meals.isLoading}
}
