import {type I18n, i18n} from '@lingui/core'
import {DAY} from '@/base/time'
import {dateDiff, formatDateDiff} from '@/lib/strings/time-ago'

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
  const diff = dateDiff(createdAt, now, {units: []})
  return diff.unit === 'now' ? '✓' : formatDateDiff({diff, format: 'short', i18n: language})
}
