import {type I18n, i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MINUTE} from '@/base/time'
import type {ScheduledPost} from '@/lib/composer/api/plans'
import {localDateKey} from '@/lib/days'
import {type DateDiff, formatDateDiff} from '@/lib/strings/time-ago'
import {readHourCycle} from '@/platform/locales'

/** What the list of planned posts can be narrowed to. */
export const SCHEDULED_POST_FILTERS = ['all', 'draft', 'scheduled', 'published', 'failed'] as const

const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** How long it is until a post goes out; the date itself once that has passed. */
export function formatScheduledDate(
  when: string | null | undefined,
  now = Date.now(),
  language: I18n = i18n,
): string {
  const left = Date.parse(when ?? '') - now
  if (Number.isNaN(left)) return '—'
  if (left < 0) return dateWithTime(when!, language)
  const days = Math.floor(left / DAY)
  const hours = Math.floor((left % DAY) / HOUR)
  if (days) return language._(msg({message: `${days}d ${hours}h`, comment: 'Days and hours'}))
  const diff: DateDiff = hours
    ? {value: hours, unit: 'hour'}
    : {value: Math.floor(left / MINUTE), unit: 'minute'}
  return formatDateDiff({diff, format: 'short', i18n: language})
}

/** "26 Dec, 09:00" */
export const dateWithTime = (when: string, language: I18n) =>
  language.date(when, {
    ...({month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit'} as const),
    hourCycle: readHourCycle(),
  })

type MonthCell = {date: number; isCurrentMonth: true} | null

/** The days of a month, with nothing before the first one until its weekday: weeks begin on Sunday. */
export function getMonthDays(year: number, month: number): MonthCell[] {
  const before = new Date(year, month, 1).getDay()
  const count = new Date(year, month + 1, 0).getDate()
  return [
    ...Array<null>(before).fill(null),
    ...Array.from({length: count}, (_, at) => ({date: at + 1, isCurrentMonth: true as const})),
  ]
}

/** A month on this phone, from its first instant to that of the next one. */
export const monthSpan = (year: number, month: number) => ({
  start: new Date(year, month, 1).toISOString(),
  end: new Date(year, month + 1, 1).toISOString(),
})

/** The posts of each day on this phone, by its key, in the order in which they go out. */
export function plansByDay(posts: readonly ScheduledPost[]): Map<string, ScheduledPost[]> {
  const timed = posts.flatMap(post => {
    const at = Date.parse(post.scheduled_at ?? '')
    return Number.isNaN(at) ? [] : [{post, at}]
  })
  const days = new Map<string, ScheduledPost[]>()
  for (const {post, at} of timed.sort((one, other) => one.at - other.at)) {
    const day = localDateKey(new Date(at))
    days.set(day, [...(days.get(day) ?? []), post])
  }
  return days
}

/** What is out, or on its way, can no longer be changed. */
export const canChange = ({status}: Pick<ScheduledPost, 'status'>) =>
  status === 'draft' || status === 'scheduled' || status === 'failed'
