import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {RefreshControl, View} from 'react-native'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {usePull} from '@/components/List/usePull'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {useMyBookingQuery} from '@/state/bookings/queries/buyer'
import {useBookedServiceQuery} from '@/state/bookings/queries/services/services'
import {useSession} from '@/state/session'
import {giveWay} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {BookingBody} from './BookingBody'

/** One visit or stay that the account has booked. */
export function MyBookingDetailScreen({route, navigation}: ScreenProps<'MyBookingDetail'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const booking = useMyBookingQuery(route.params.bookingId)
  const {id: bookingId, serviceId, sellerDid = '', customerDid, orderId = ''} = booking.data ?? {}
  const did = useSession().currentAccount?.did
  // News and links of a booking don’t say on which side of it somebody is.
  const isSold = customerDid ? customerDid !== did : !!sellerDid && sellerDid === did
  useEffect(() => {
    if (isSold) giveWay(navigation, 'SaleDetail', {orderId, bookingId})
  }, [isSold, navigation, orderId, bookingId])
  const service = useBookedServiceQuery(serviceId)
  const store = useStoreProfileQuery(sellerDid)

  const pull = usePull(() => {
    const asked = [booking, ...(serviceId ? [service] : []), ...(sellerDid ? [store] : [])]
    return Promise.all(asked.map(({refetch}) => refetch()))
  })
  return (
    <MoneyShell
      testID="myBookingScreen"
      title={t`Your booking`}
      hasFields
      refreshControl={
        <RefreshControl
          {...pull}
          tintColor={atoms.text.color}
          colors={[atoms.text.color]}
          progressViewOffset={head}
        />
      }
    >
      {booking.data && !isSold ? (
        <BookingBody
          booking={booking.data}
          service={service.data}
          // One that nobody offers any more doesn't come.
          isServiceOpen={!!serviceId && service.isPending}
          store={store.data}
        />
      ) : isSold || booking.isLoading || (booking.isError && booking.isFetching) ? (
        <View style={[a.px_lg, a.pt_sm]}>
          <Loading rows={5} subtitle />
        </View>
      ) : (
        <NotShown
          error={booking.error}
          gone={{
            icon: Calendar,
            title: t`This booking does not exist`,
            message: t`It may belong to another account.`,
            children: <OpenAsOther about={route.params.bookingId} />,
          }}
          sentence={t`This booking could not be loaded.`}
          onRetry={booking.refetch}
        />
      )}
    </MoneyShell>
  )
}
