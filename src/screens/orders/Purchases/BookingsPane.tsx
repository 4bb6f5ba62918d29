import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {ownWhenOf} from '@/components/bookings/booking-row/details'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {LoadError} from '@/components/List/LoadError'
import {Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {NothingYet} from '@/components/trade/NothingYet'
import {groupMyBookings, type MyBooking} from '@/lib/bookings/bookings'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {givenName} from '@/lib/trade/shop-name'
import type {ListQuery} from '@/state/bookings/queries/buyer'
import {useShopsOfQuery} from '@/state/shop/queries/shops/shops'
import {useStoreProfilesQuery} from '@/state/shop/queries/store'

/** The visits and stays that somebody has booked. */
export function BookingsPane({query}: {query: ListQuery<MyBooking>}) {
  const {t} = useLingui()
  const {data = [], isLoading, isError, refetch} = query
  const stores = useStoreProfilesQuery([...new Set(data.flatMap(({sellerDid}) => sellerDid ?? []))])
  if (isLoading) {
    return (
      <Surface>
        <Loading rows={4} subtitle />
      </Surface>
    )
  }
  if (isError && !data.length) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your bookings could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  const {upcoming, past} = groupMyBookings(data)
  if (!upcoming.length && !past.length) {
    return (
      <NothingYet
        icon={Calendar}
        sentence={t`Nothing booked yet. Your visits and stays will appear here.`}
      />
    )
  }
  const rows = (bookings: MyBooking[]) =>
    bookings.map(booking => (
      <BookingRow
        key={booking.id}
        booking={booking}
        storeName={givenName(stores[booking.sellerDid ?? '']?.storeName)}
      />
    ))
  return (
    <View style={a.gap_xl}>
      {upcoming.length > 0 && (
        <Surface title={t({message: 'Upcoming', context: 'Bookings'})}>{rows(upcoming)}</Surface>
      )}
      {past.length > 0 && (
        <Surface title={t({message: 'Past', context: 'Bookings'})}>{rows(past)}</Surface>
      )}
    </View>
  )
}

/** What goes without saying of a booking that is to come, or is over. */
const USUAL = ['confirmed', 'completed']

export function BookingRow({booking, storeName}: {booking: MyBooking; storeName?: string}) {
  const {t, i18n} = useLingui()
  const navigation = useNavigation()
  const {id, serviceTitle, status, sellerDid} = booking
  // Nobody tells which of several shops it was.
  const {data: shops = [], isPending} = useShopsOfQuery((storeName && sellerDid) || undefined)
  const place = !isPending && shops.length < 2 && storeName
  const {when, zoneNote} = ownWhenOf(booking, i18n)
  const {label} = buyerBookingStatus(status, message => i18n._(message))
  return (
    <Row
      testID={`myBooking-${id}`}
      leading={<Icon icon={Calendar} size="lg" />}
      title={serviceTitle || t`Booking`}
      titleLines={2}
      subtitle={[when, zoneNote, place, !USUAL.includes(status) && label]
        .filter(Boolean)
        .join(' · ')}
      subtitleLines={2}
      accessibilityHint={t`Opens the booking`}
      chevron
      onPress={() => navigation.navigate('MyBookingDetail', {bookingId: id})}
    />
  )
}
