import {useLingui} from '@lingui/react/macro'
import {type Times, toHHMM, type WEEK} from '@/lib/bookings/hours'
import {daysOf} from '@/lib/bookings/time-off'
import {dateFromKey} from '@/lib/days'
import {inReadingOrder} from '@/lib/strings/reading-order'

/** 7 January 2024 was a Sunday. */
const A_SUNDAY = 7

/** Long names of the days, by their number. */
export function useDayNames(): string[] {
  const {i18n} = useLingui()
  return [0, 1, 2, 3, 4, 5, 6].map(weekday =>
    i18n.date(new Date(2024, 0, A_SUNDAY + weekday, 12), {weekday: 'long'}),
  )
}

/** The grid's own "MON" in English; other languages have theirs. */
export function useShortDays() {
  const {i18n} = useLingui()
  return ({weekday, short}: (typeof WEEK)[number]) =>
    i18n.locale.startsWith('en')
      ? short
      : i18n.date(new Date(2024, 0, A_SUNDAY + weekday, 12), {weekday: 'short'})
}

/** "09:00–17:00" */
export const spanText = ({startTime, endTime}: Times) =>
  inReadingOrder(`${toHHMM(startTime)}–${toHHMM(endTime)}`)

/** Puts the first and the last day into one text. */
export type Join = (first: string, last: string) => string

/** "24 Dec", or the first and the last day. */
export function useFormatRange(join: Join, timeZone: string) {
  const {i18n} = useLingui()
  const write = (day: string) => i18n.date(dateFromKey(day), {month: 'short', day: 'numeric'})
  return function formatRange(startsAt: string, endsAt: string) {
    const {from, to} = daysOf({startsAt, endsAt}, timeZone)
    return from === to ? write(from) : join(write(from), write(to))
  }
}
