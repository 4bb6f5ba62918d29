import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ymdInTz} from '@/lib/bookings/calendar'
import {DAYS_AHEAD, lastDayAhead} from '@/lib/bookings/limits'
import {dateFromKey, shiftKey} from '@/lib/days'
import {readTimeZone} from '@/platform/time-zone'
import {useWeeklyAvailabilityQuery} from '@/state/bookings/queries/services/availability'
import {useTickEveryMinute} from '@/state/device/tick'
import {Calendar} from './Calendar'

interface Props {
  serviceId: string
  resourceId?: string
  day?: string
  /** Of the place. */
  timeZone?: string
  /** By nights or whole days, which can be booked further ahead. */
  byDays?: boolean
  /** Somebody else is there. */
  isTaken?: (day: string) => boolean
  /** False while a time is held and paid for. */
  enabled?: boolean
  onPick: (day: string) => void
}

/** The days on which a service is open; its other days are faint. */
export function OpenDayPicker({
  serviceId,
  resourceId,
  day,
  timeZone,
  byDays = false,
  isTaken,
  enabled,
  onPick,
}: Props) {
  const asked = {serviceId, resourceId, tz: timeZone ?? readTimeZone(), enabled}
  const {data: week} = useWeeklyAvailabilityQuery(asked)
  // From far in the east, it is still yesterday there, and somebody can come tonight.
  const today = ymdInTz(new Date(useTickEveryMinute()).toISOString(), timeZone)
  if (week && !week.openWeekdays.length && !byDays) return <NoTimes />
  const isClosed = (one: string) =>
    isTaken?.(one) ||
    (!!week &&
      (!week.openWeekdays.includes(dateFromKey(one).getDay()) || week.closedDates.includes(one)))
  return (
    <Calendar
      first={today}
      last={byDays ? lastDayAhead(today) : shiftKey(today, DAYS_AHEAD)}
      from={day}
      isClosed={isClosed}
      onPick={onPick}
    />
  )
}

/** A calendar without an open day would only look broken. */
function NoTimes() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
      {t`There are no times to book yet.`}
    </Text>
  )
}
