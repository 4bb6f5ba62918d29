import {useLingui} from '@lingui/react/macro'
import {saleFromBooking} from '@/lib/orders/sale'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {TodayState} from '@/state/studio/today'
import {useSaleLine} from './lines'
import {type BodyProps, Coming, NextStep, Section} from './parts'

type Day = Extract<TodayState, {kind: 'person'}>

/** The day of somebody who sells nothing: what they look forward to. */
export function PersonToday({today, isRTL}: BodyProps<Day>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine({isMine: true})
  const {bookings, orders} = today
  if (bookings === undefined) return <Coming />
  const hasAny = !!bookings?.length || !!orders?.length
  return (
    <>
      <Section
        testID="todayBooked"
        title={t`Your bookings`}
        lines={(bookings ?? []).map(booking => lineOf(saleFromBooking(booking)))}
        isRTL={isRTL}
        onOpen={({id}) =>
          navigation.navigate('MyBookingDetail', {bookingId: id.slice(id.indexOf(':') + 1)})
        }
        onMore={() => navigation.navigate('MyPurchases', {tab: 'bookings'})}
      />
      {orders === undefined ? (
        <Coming />
      ) : (
        <>
          <Section
            testID="todayOrdered"
            title={t`Your orders`}
            lines={(orders ?? []).map(order => {
              const line = lineOf(order)
              const {status} = order
              const known = Object.hasOwn(ORDER_LABELS, status) && status in ORDER_LABELS
              return known
                ? {...line, detail: t(ORDER_LABELS[status as keyof typeof ORDER_LABELS])}
                : line
            })}
            isRTL={isRTL}
            onOpen={({id}) =>
              navigation.navigate('OrderDetail', {orderId: id.slice(id.indexOf(':') + 1)})
            }
            onMore={() => navigation.navigate('MyPurchases')}
          />
          <NextStep
            testID="todayFind"
            title={t`See what there is`}
            body={t`Bowls made by hand, bread from next door, a lesson by the sea: all shops in one street.`}
            action={t`Go to the market`}
            onPress={() => navigation.navigate('Market')}
            isRTL={isRTL}
            compact={hasAny}
          />
        </>
      )}
    </>
  )
}
