import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {customerOf, ownWhenOf, servedWhenOf} from '@/components/bookings/booking-row/details'
import {circleTint} from '@/components/island/tint'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {saleFromBooking} from '@/lib/orders/sale'
import {lengthOf} from '@/lib/orders/when'
import {matches} from '@/lib/strings/find'
import {ConfirmBooking} from '@/shell/notifications/needs/Confirm'
import type {InboxBooking} from '@/state/messages/inbox-island/rows'
import {openBookingRow} from '../open'
import {useSellersClocks} from '../useSellersClocks'
import type {PageProps} from './InboxPage'
import {Figure, Line} from './Line'
import {useBookingStatusLabel} from './labels'
import {AVATAR, ListState, Page, REST_LINES} from './Page'

/** The times that others have with the user, and those that the user has with others. */
export function BookingsPage({data: {bookings}, query}: PageProps) {
  const {t, i18n} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  // Of all: what is made of the rows stays known only below the last hook.
  const sellers = useSellersClocks(bookings.rows)
  const rows = bookings.rows.filter(({booking, withYou}) =>
    matches(query, booking.serviceTitle, withYou ? customerOf(booking, i18n) : null),
  )
  const lines = rows.map(row => <BookingLine key={row.key} row={row} />)
  const clocks = rows.some(({withYou}) => withYou) && sellers
  const resting = clocks ? REST_LINES - 1 : REST_LINES
  return (
    <Page
      index={3}
      rows={rows}
      rest={
        <>
          <ListState
            {...bookings}
            count={rows.length}
            failed={t`Some bookings could not be loaded.`}
            empty={
              query
                ? t`No booking matches.`
                : t`What you book, or others book with you, appears here.`
            }
          />
          {clocks && (
            <Text style={[a.text_sm, a.leading_snug, textStart, text_contrast_medium]}>
              {clocks}
            </Text>
          )}
          {lines.slice(0, resting)}
        </>
      }
      more={lines.slice(resting)}
    />
  )
}

function BookingLine({row}: {row: InboxBooking}) {
  const {t, i18n} = useLingui()
  const label = useBookingStatusLabel()
  const {booking, withYou, needsYou} = row
  const {serviceTitle} = booking
  const who = customerOf(booking, i18n)
  const service = serviceTitle || t`Service`
  const {day, time, timeZone, zoneNote} = (withYou ? servedWhenOf : ownWhenOf)(booking, i18n)
  const length = lengthOf(saleFromBooking(booking), i18n.locale)
  const second = needsYou ? [time ?? length, service] : [label(row), withYou ? service : zoneNote]
  return (
    <Line
      testID={`inboxBooking-${row.key}`}
      face={<DayTile at={day} timeZone={timeZone} />}
      title={withYou ? who : service}
      second={second}
      strong={needsYou}
      end={!needsYou && !!time && <Figure>{time}</Figure>}
      action={needsYou && <ConfirmBooking booking={booking} who={who} />}
      hint={t`Opens the booking`}
      onPress={() => openBookingRow(row)}
    />
  )
}

/** The day of a booking, as a leaf of a calendar. */
function DayTile({at, timeZone}: {at: string; timeZone?: string}) {
  const {i18n} = useLingui()
  const theme = useTheme()
  return (
    <View style={[styles.tile, {backgroundColor: circleTint(theme)}]}>
      <Text numberOfLines={1} style={[styles.weekday, theme.atoms.text_contrast_medium]}>
        {i18n.date(at, {weekday: 'short', timeZone})}
      </Text>
      <Text style={[a.text_md, a.font_bold, a.tabular, {lineHeight: 17}]}>
        {i18n.date(at, {day: 'numeric', timeZone})}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tile: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  weekday: {fontSize: 10, lineHeight: 12, fontWeight: '600', textTransform: 'uppercase'},
})
