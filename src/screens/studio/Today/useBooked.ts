import {useLingui} from '@lingui/react/macro'
import type {Booking} from '@/lib/bookings/api/record'
import {saleFromBooking} from '@/lib/orders/sale'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useSaleLine} from './lines'
import type {SectionProps} from './parts'

/** What somebody has booked for themselves. */
export function useBooked(bookings: Booking[] | null | undefined, isRTL: boolean): SectionProps {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine({isMine: true})
  return {
    testID: 'todayBooked',
    title: t`Your bookings`,
    lines: (bookings ?? []).map(booking => lineOf(saleFromBooking(booking))),
    isRTL,
    onOpen: ({id}) =>
      navigation.navigate('MyBookingDetail', {bookingId: id.slice(id.indexOf(':') + 1)}),
    onMore: () => navigation.navigate('MyPurchases', {tab: 'bookings'}),
  }
}
