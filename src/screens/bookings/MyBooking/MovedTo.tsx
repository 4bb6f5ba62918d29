import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {whenOf} from '@/components/bookings/booking-row/details'
import {CalendarDays_Stroke2_Corner0_Rounded as Day} from '@/components/icons/CalendarDays'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {movedTo} from '@/lib/bookings/bookings'
import {dayAndTime, formatBookingDay, formatBookingTime, isByDays} from '@/lib/bookings/when'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  booking: Booking
  timeZone: string
}

/** The time that took the place of this one. */
export function MovedTo({booking, timeZone}: Props) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {data = []} = useMyBookingsQuery()
  const next = movedTo(booking, data)
  if (!next) return null
  const {id, startsAt} = next
  const {locale} = i18n
  const day = formatBookingDay(startsAt, locale, timeZone)
  const time = formatBookingTime(startsAt, locale, timeZone)
  return (
    <View style={a.px_lg}>
      <Surface>
        <Row
          testID="movedTo"
          icon={Day}
          title={isByDays(next) ? whenOf(next, true, i18n) : dayAndTime(day, time, locale)}
          titleLines={2}
          subtitle={t`The new time`}
          accessibilityHint={t`Opens the booking`}
          chevron
          onPress={() => navigation.push('MyBookingDetail', {bookingId: id})}
        />
      </Surface>
    </View>
  )
}
