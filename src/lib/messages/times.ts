import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {DAY} from '@/base/time'
import {type DateDiffFormat, dateDiff, formatDateDiff} from '@/lib/strings/time-ago'
import {readHourCycle} from '@/platform/locales'

/** How long ago somebody was there; in as few letters as can be, unless it stands in a sentence. */
export const formatLastSeen = (
  date: Date | string,
  i18n: Pick<I18n, '_'>,
  format: DateDiffFormat = 'short',
  now = Date.now(),
): string => formatDateDiff({diff: dateDiff(date, now), format, i18n})

/** A key for the day where the phone is; its months begin with 0. */
export const localDateString = (date: Date): string =>
  [date.getFullYear(), date.getMonth(), date.getDate()].join('-')

const JUST_NOW_MS = 30_000

/** When a message was sent, as it stands under it. `now` comes from the minute's tick. */
export function messageTime(i18n: I18n, sentAt: string, now: number): string {
  if (now - Date.parse(sentAt) < JUST_NOW_MS) {
    return i18n._(msg({message: 'Now', context: 'Under a message that was sent a moment ago'}))
  }
  return i18n.date(sentAt, {hour: 'numeric', minute: 'numeric', hourCycle: readHourCycle()})
}

/** The day that the messages below it were written on. */
export function dayName(i18n: I18n, sentAt: string, now: number): string {
  const date = new Date(sentAt)
  const today = new Date(now)
  const day = localDateString(date)
  if (day === localDateString(today)) return i18n._(msg`Today`)
  if (day === localDateString(new Date(now - DAY))) return i18n._(msg`Yesterday`)
  if (now - date.getTime() < 6 * DAY) return i18n.date(date, {weekday: 'long'})
  const year = date.getFullYear() === today.getFullYear() ? undefined : 'numeric'
  return i18n.date(date, {weekday: 'short', day: 'numeric', month: 'long', year})
}
