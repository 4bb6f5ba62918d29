import {type I18n, i18n} from '@lingui/core'
import {type DateDiff, formatDateDiff} from '@/lib/strings/time-ago'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** "25 Dec" */
export const MONTH_AND_DAY = {month: 'short', day: 'numeric'} as const

/** How old a message of a channel is. One of this minute, or from a clock that is ahead, has only just gone out. */
export function formatMessageTime(
  createdAt: string,
  now = Date.now(),
  language: I18n = i18n,
): string {
  const age = now - Date.parse(createdAt)
  if (Number.isNaN(age)) return ''
  const days = Math.floor(age / DAY)
  if (days > 7) {
    const year = days > 365 ? ({year: 'numeric'} as const) : {}
    return language.date(createdAt, {...MONTH_AND_DAY, ...year})
  }
  const ages: DateDiff[] = [
    {value: days, unit: 'day'},
    {value: Math.floor(age / HOUR), unit: 'hour'},
    {value: Math.floor(age / MINUTE), unit: 'minute'},
  ]
  const diff = ages.find(({value}) => value >= 1)
  return diff ? formatDateDiff({diff, format: 'short', i18n: language}) : '✓'
}
