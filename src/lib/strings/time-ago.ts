import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'

type Time = Date | number | string

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR
const MONTH = 30 * DAY
const YEAR = 365 * DAY

export interface DateDiff {
  value: number
  unit: 'now' | 'minute' | 'hour' | 'day' | 'month' | 'year'
}

const UNITS = [
  [YEAR, 'year'],
  [MONTH, 'month'],
  [DAY, 'day'],
  [HOUR, 'hour'],
  [MINUTE, 'minute'],
] as const

/** How much later the second time is, in the largest unit that fits. A clock that is ahead counts as now. */
export function dateDiff(earlier: Time, later: Time): DateDiff {
  const ms = new Date(later).getTime() - new Date(earlier).getTime()
  const [size, unit] = UNITS.find(([size]) => ms >= size) ?? [1, 'now' as const]
  return {value: unit === 'now' ? 0 : Math.floor(ms / size), unit}
}

function short({value, unit}: DateDiff) {
  switch (unit) {
    case 'now':
      return msg({message: 'now', comment: 'Less than a minute ago, in as few letters as can be'})
    case 'minute':
      return msg({message: `${value}m`, comment: 'Minutes, in as few letters as can be'})
    case 'hour':
      return msg({message: `${value}h`, comment: 'Hours, in as few letters as can be'})
    case 'day':
      return msg({message: `${value}d`, comment: 'Days, in as few letters as can be'})
    case 'month':
      return msg({message: `${value}mo`, comment: 'Months, in as few letters as can be'})
    case 'year':
      return msg({message: `${value}y`, comment: 'Years, in as few letters as can be'})
  }
}

function long({value, unit}: DateDiff) {
  switch (unit) {
    case 'now':
      return msg`just now`
    case 'minute':
      return msg({message: plural(value, {one: '#m ago', other: '#m ago'})})
    case 'hour':
      return msg({message: plural(value, {one: '#h ago', other: '#h ago'})})
    case 'day':
      return msg({message: plural(value, {one: '#d ago', other: '#d ago'})})
    case 'month':
      return msg({message: plural(value, {one: '#mo ago', other: '#mo ago'})})
    case 'year':
      return msg({message: plural(value, {one: '#y ago', other: '#y ago'})})
  }
}

export type DateDiffFormat = 'long' | 'short'

export function formatDateDiff({
  diff,
  format = 'long',
  i18n,
}: {
  diff: DateDiff
  format?: DateDiffFormat
  i18n: {_: (message: MessageDescriptor) => string}
}): string {
  return i18n._(format === 'short' ? short(diff) : long(diff))
}

/** Gives `getTimeAgo(since, now, {format})`, which says how long ago something was. */
export function useGetTimeAgo() {
  // `_` is a new function after a change of language, so that what was drawn with it is drawn again.
  const {_} = useLingui()
  return (earlier: Time, later: Time, {format}: {format?: DateDiffFormat} = {}) =>
    // A line breaks before or after it, and not between a number and its unit.
    formatDateDiff({diff: dateDiff(earlier, later), format, i18n: {_}}).replaceAll(' ', '\u00A0')
}
