import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {ownWhenOf, whenOf} from '@/components/bookings/booking-row/details'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {TeamClocks} from '@/components/places/TeamClocks'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {bookedHours} from '@/lib/bookings/when'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useBookingOfOrderQuery} from '@/state/bookings/queries/window'
import {useSession} from '@/state/session'

interface Props {
  order: CommerceOrder
  isBuyer: boolean
}

/** The way to the booking that an order belongs to: there it is confirmed, moved and cancelled. */
export function ItsBooking({order: {id, sellerDid}, isBuyer}: Props) {
  const {t, i18n} = useLingui()
  const navigation = useNavigation()
  const did = useSession().currentAccount?.did
  const {data} = useBookingOfOrderQuery(id, {
    role: isBuyer ? 'buyer' : 'seller',
    // Whoever works in the shop sees its bookings.
    sellerDid: isBuyer || sellerDid === did ? undefined : sellerDid,
  })
  const booking = data?.[0]
  if (!booking) return null
  const own = ownWhenOf(booking, i18n)
  const when = isBuyer
    ? [own.when, own.zoneNote].filter(Boolean).join(' · ')
    : whenOf(booking, true, i18n)
  return (
    <View style={a.gap_sm}>
      <Surface>
        <Row
          testID="orderBooking"
          icon={Calendar}
          title={t`Booking`}
          subtitle={when}
          subtitleLines={2}
          accessibilityHint={t`Opens the booking`}
          chevron
          onPress={() => navigation.navigate('MyBookingDetail', {bookingId: booking.id})}
        />
      </Surface>
      {!isBuyer && <TeamClocks sellerDid={sellerDid} at={bookedHours(data)} style={a.px_lg} />}
    </View>
  )
}
