import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {ScrollView, View} from 'react-native'
import {MINUTE} from '@/base/time'
import {BookingRow} from '@/components/bookings/booking-row/BookingRow'
import {useBookingMenu} from '@/components/bookings/booking-row/useBookingMenu'
import {useDialogControl} from '@/components/Dialog'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {AtRest} from '@/components/layer/Layer'
import {TeamClocks} from '@/components/places/TeamClocks'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  bookingsByDay,
  buffersOf,
  computeGridRange,
  mondayOf,
  placeBookings,
} from '@/lib/bookings/calendar'
import {MOST_DAYS} from '@/lib/bookings/limits'
import {dateFromKey, localDateKey, parseLocalDate, shiftKey} from '@/lib/days'
import {useStoreAvailabilityQuery} from '@/state/bookings/queries/services/hours'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useScopedBookingsQuery} from '@/state/bookings/useOfProject'
import {useServedStore} from '@/state/bookings/useServedStore'
import {useCurrentZone} from '@/state/device/current-zone'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useInFront} from '@/state/studio/rooms/tab-focus'
import {DayGrid} from './DayGrid'
import {DAYS_SHOWN, DayStrip} from './DayStrip'
import {WalkInBookingSheet} from './WalkInBookingSheet'

/** A stay can have begun long before the first day, and the clocks of a booking be a day from the phone's. */
const between = (first: string) => () => ({
  from: midnight(shiftKey(first, -1 - MOST_DAYS)),
  to: midnight(shiftKey(first, DAYS_SHOWN + 1)),
})
const midnight = (day: string) => (parseLocalDate(day) ?? new Date()).toISOString()

/** However much bookings tell, their day stays in sight above them. */
const HALF = {flexGrow: 0, maxHeight: '50%'} as const

/** Who comes to the store, day by day. */
export const CalendarScreen = () => <Calendar key={useCurrentZone()} />

function Calendar() {
  const {t} = useLingui()
  const {text_contrast_medium, border_contrast_low} = useTheme().atoms
  const {sellerDid, mine, isKnown, canServe, failure} = useServedStore()
  const now = useMinute()
  const today = localDateKey(now)
  // Until a day is tapped, the page shows today, also on the next morning.
  const [first = mondayOf(now), setFirst] = useState<string>()
  const [day = today, setDay] = useState<string>()
  const [pickedKey, pick] = useState<string | null>(null)
  const {open, menu} = useBookingMenu()
  const writing = useDialogControl()
  const [startsAt, setStartsAt] = useState<Date>()
  const bottom = useBottomBarOffset(16)

  const {data, isError, refetch} = useScopedBookingsQuery({
    role: 'seller',
    sellerDid,
    mine,
    name: first,
    between: between(first),
    enabled: isKnown,
  })
  // Without them the grid shows the usual hours, and no pauses.
  const {data: hours = []} = useStoreAvailabilityQuery(sellerDid)
  const {data: services = []} = useServicesQuery({sellerDid})
  const timeZone = useTeamZone({sellerDid})
  const buffers = buffersOf(services)
  const byDay = bookingsByDay(data ?? [])
  const bookings = byDay.get(day) ?? []
  const range = computeGridRange(hours, day, bookings, buffers, timeZone)
  const hasHours = day > today || (day === today && now.getHours() < range.hourEnd)
  const canWrite = canServe && hasHours
  const placed = placeBookings(bookings, day)
  const picked = placed.find(({key}) => key === pickedKey)
  const failed = failure ?? (isError && !data ? refetch : undefined)

  const show = (chosen: string, from = first) => {
    pick(null)
    // Today moves on, and its weeks with it.
    const isToday = chosen === today
    setFirst(isToday ? undefined : from)
    setDay(isToday ? undefined : chosen)
  }
  return (
    <StudioScreen testID="calendar">
      <Layout.ViewHeader title={t`Calendar`} />
      <DayStrip
        first={first}
        today={today}
        chosen={day}
        counts={new Map([...byDay].map(([key, {length}]) => [key, length]))}
        onChoose={chosen => show(chosen)}
        onMove={weeks => show(shiftKey(day, 7 * weeks), shiftKey(first, 7 * weeks))}
        onToday={() => show(today)}
      />
      {failed ? (
        <LoadError
          variant="page"
          sentence={t`The bookings could not be loaded.`}
          onRetry={() => void failed()}
        />
      ) : !data ? (
        <View style={[a.align_center, {paddingTop: 72}]}>
          <Loader size="xl" />
        </View>
      ) : (
        <>
          <View style={a.align_center}>
            <TeamClocks sellerDid={sellerDid} at={[dateFromKey(day).toISOString()]} />
          </View>
          {!bookings.length && (
            <Text style={[a.text_sm, a.text_center, a.px_lg, a.pb_sm, text_contrast_medium]}>
              {canWrite
                ? t`Nobody has booked on this day. Tap an hour to write a booking down.`
                : t`Nobody has booked on this day.`}
            </Text>
          )}
          <DayGrid
            {...range}
            day={day}
            placed={placed}
            buffers={buffers}
            now={day === today ? now : undefined}
            pickedKey={picked?.key}
            bottom={picked ? 16 : bottom}
            onPick={key => pick(key === pickedKey ? null : key)}
            onHour={
              canWrite
                ? at => {
                    setStartsAt(at)
                    writing.open()
                  }
                : undefined
            }
          />
          {picked && (
            <ScrollView
              key={picked.key}
              style={[a.border_t, border_contrast_low, HALF]}
              contentContainerStyle={{paddingBottom: bottom}}
            >
              <AtRest of={picked.bookings.map(({id, status}) => id + status)}>
                {picked.bookings.map(one => (
                  <BookingRow
                    key={one.id}
                    booking={one}
                    showDate={false}
                    onMore={canServe ? open : undefined}
                  />
                ))}
              </AtRest>
            </ScrollView>
          )}
        </>
      )}
      {menu}
      <WalkInBookingSheet control={writing} sellerDid={sellerDid} defaultStartsAt={startsAt} />
    </StudioScreen>
  )
}

/** The time, which moves on with each minute while the page is in front. */
function useMinute(): Date {
  const [now, setNow] = useState(() => new Date())
  const isInFront = useInFront()
  useEffect(() => {
    if (!isInFront) return
    let timer: ReturnType<typeof setTimeout>
    const tick = () => {
      setNow(new Date())
      timer = setTimeout(tick, MINUTE - (Date.now() % MINUTE))
    }
    tick()
    return () => clearTimeout(timer)
  }, [isInFront])
  return now
}
