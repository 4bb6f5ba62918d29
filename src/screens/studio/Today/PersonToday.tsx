import {useLingui} from '@lingui/react/macro'
import {saleFromBooking} from '@/lib/orders/sale'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'
import {startBusiness} from '@/state/business/pill/start'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useSaleLine} from './lines'
import {type BodyProps, Coming, NextStep, Section} from './parts'
import type {TodayState} from './today'

type Day = Extract<TodayState, {kind: 'person'}>

/** The day of somebody who sells nothing: what they look forward to. */
export function PersonToday({today, isRTL}: BodyProps<Day>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine()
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
            testID="todayOffer"
            title={t`Offer something of your own`}
            body={t`A room, a craft, a lesson, a meal: a few answers are enough to begin.`}
            action={t`Begin`}
            onPress={() => startBusiness('today')}
            isRTL={isRTL}
            compact={hasAny}
          />
        </>
      )}
    </>
  )
}
