/*
 * Turns a date into a short age or a short time ahead, measured against a clock the caller may
 * supply.
 */
import {i18n as appI18n, type I18n, type MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {type DateDiff, dateDiff, formatDateDiff} from '@/lib/strings/time-ago'

export interface Clock {
  now?: number
  i18n?: Pick<I18n, '_'>
}

/** How long ago something was, as everywhere, or in how long it will be, to the nearest whole unit. */
export function formatRelative(
  date: string | number | Date | null | undefined,
  mode?: 'until',
  {now = Date.now(), i18n = appI18n}: Clock = {},
): string {
  // Null, an empty text and the number 0 count as no date, and an unreadable text ends the same
  // way, as an empty string.
  const time = date ? new Date(date).getTime() : Number.NaN
  if (Number.isNaN(time)) return ''
  if (!mode) return formatDateDiff({diff: dateDiff(time, now), i18n})
  // The two times are swapped so that a future date gives a positive distance. It is rounded, so
  // 90 seconds ahead is "in 2m" where 90 seconds ago is "1m ago".
  return i18n._(ahead(dateDiff(now, time, {units: [], whole: Math.round})))
}

/**
 * Days are the largest unit ahead: 400 days stay "in 400d".
 */
function ahead({value, unit}: DateDiff): MessageDescriptor {
  switch (unit) {
    case 'now':
      return msg({message: 'now', comment: 'Less than a minute ago, in as few letters as can be'})
    case 'minute':
      return msg({message: plural(value, {one: 'in #m', other: 'in #m'})})
    case 'hour':
      return msg({message: plural(value, {one: 'in #h', other: 'in #h'})})
    default:
      return msg({message: plural(value, {one: 'in #d', other: 'in #d'})})
  }
}
