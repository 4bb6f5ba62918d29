import {useLingui} from '@lingui/react'
import {useNavigation} from '@react-navigation/native'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {openEatOrder} from '@/state/food/food-page'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useBuyerOrdersFlat, useBuyerOrdersQuery} from '@/state/orders/queries/orders'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {yourThings} from './your-things'

/** Whether they are still on their way. It draws nobody for anything else. */
export function useYourThingsPending(): boolean {
  const {isPending} = useBuyerOrdersQuery()
  const {isLoading} = useMyBookingsQuery()
  const {isLoading: isMealLate} = useMyOpenFoodOrdersQuery(false)
  return isPending || isLoading || isMealLate
}

/** The user's own orders and bookings that are still open. */
export function useYourThings() {
  const {i18n} = useLingui()
  const navigation = useNavigation()
  const {orders} = useBuyerOrdersFlat()
  const {data = []} = useMyBookingsQuery()
  const foodOrders = useOpenMeals(useIsInFront())
  const now = new Date(useTickEveryMinute())
  const bookings = data
    .filter(({status}) => isOpenForBuyer(status))
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
  return yourThings(
    {foodOrders, orders, bookings},
    {
      now,
      translate: message => i18n._(message),
      openOrder: orderId => navigation.navigate('OrderDetail', {orderId}),
      openMeal: openEatOrder,
      openBooking: bookingId => navigation.navigate('MyBookingDetail', {bookingId}),
    },
  )
}
