import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {
  bookedZoneOf,
  dayAndTime,
  durationLabel,
  formatBookingDay,
  formatBookingTime,
} from '@/lib/bookings/when'
import {daysBetween} from '@/lib/days'
import {stayFromService} from '@/lib/stays/stay'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {isolated} from '@/lib/strings/text'
import type {PlaceZone} from '@/state/bookings/queries/services/place-zone'

interface Props {
  booking: Booking
  service?: Service
  /** Of the place: a visit has the hour that clocks show there. */
  zone: PlaceZone
}

/** Whoever comes to people for a whole day agrees on the hour with them: it isn't that at which their shop opens. */
const hasHours = ({bookingUnit, address}: Booking, service?: Service) =>
  bookingUnit === 'night' ? !!service : bookingUnit !== 'day' || !address

/**
 * From when to when. A stay has the hours of its house, whatever the clock where the guest is now: its days alone, where
 * the house isn't known.
 */
function spanOf(booking: Booking, service?: Service) {
  const {bookingUnit, startsAt, endsAt, dateFrom, dateTo} = booking
  if (!hasHours(booking, service)) return [`${dateFrom}T12:00`, `${dateTo}T12:00`]
  if (bookingUnit !== 'night' || !service) return [startsAt, endsAt]
  const {checkInTime, checkOutTime} = stayFromService(service)
  return [`${dateFrom}T${checkInTime}`, `${dateTo}T${checkOutTime}`]
}

/** The day and the hours, or the days of a stay. */
export function When({booking, service, zone: place}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {startsAt, endsAt, bookingUnit, dateFrom, dateTo} = booking
  const {locale} = i18n
  const isTimed = hasHours(booking, service)
  // The hours of a house stand without a zone, and are read as they are. So are days alone.
  const zone = bookingUnit === 'night' || !isTimed ? undefined : place.timeZone
  const day = (iso: string) => formatBookingDay(iso, locale, zone)
  const time = (iso: string) => formatBookingTime(iso, locale, zone)
  const days = dateFrom && dateTo ? daysBetween(dateFrom, dateTo) : 0
  const small = [a.text_md, a.leading_snug, a.tabular, atoms.text_contrast_medium]
  const isByDays = bookingUnit === 'night' || (bookingUnit === 'day' && days > 0)
  const length =
    bookingUnit === 'night'
      ? t`${plural(days, {one: '# night', other: '# nights'})}`
      : bookingUnit === 'day'
        ? t`${plural(days + 1, {one: '# day', other: '# days'})}`
        : durationLabel(startsAt, endsAt, i18n)
  const span = spanOf(booking, service)
  const [from, to] = span.map(iso =>
    isolated(isTimed ? dayAndTime(day(iso), time(iso), locale) : day(iso)),
  )
  const hours = isTimed && inReadingOrder(`${time(startsAt)} – ${time(endsAt)}`)
  // Lists name the clocks that it was booked by, where the phone's tell another hour: then this page names its own.
  const isNamed = place.isPhones || !!bookedZoneOf(booking)
  return (
    <View testID="bookingWhen" style={a.gap_2xs}>
      {isByDays ? (
        <>
          <Text style={BIG}>{t({message: `From ${from}`, comment: 'A day and a time'})}</Text>
          <Text style={BIG}>{t({message: `to ${to}`, comment: 'A day and a time'})}</Text>
          <Text style={small}>{length}</Text>
        </>
      ) : (
        <>
          <Text style={BIG}>{day(span[0]!)}</Text>
          <Text style={small}>{[hours, length].filter(Boolean).join(' · ')}</Text>
        </>
      )}
      {/* Until when a stay can be cancelled goes by the place's clocks, too. The phone's say nothing of a house. */}
      {(zone || !place.isPhones) && (
        <ZoneNote timeZone={place.timeZone} isPhones={isNamed} at={[startsAt, endsAt]} />
      )}
    </View>
  )
}

const BIG = [a.text_lg, a.font_semi_bold, a.leading_snug, a.tabular]
