import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import {MINUTE, WEEK} from '@/base/time'

type Time = Date | number | string

/** In days, the largest first. */
const LONG_UNITS = [
  ['year', 365],
  ['month', 30],
  ['week', 7],
] as const
type LongUnit = (typeof LONG_UNITS)[number][0]

export interface DateDiff<Long extends LongUnit = LongUnit> {
  value: number
  unit: 'now' | 'minute' | 'hour' | 'day' | Long
}

interface Measure {
  /** What many days are told in; without any of these they stay days. */
  units?: readonly LongUnit[]
  /** Makes whole units of parts. Each unit comes from the whole ones of the unit below. */
  whole?: (parts: number) => number
}

/**
 * How much later the second time is, in the largest unit that fits. A clock that is ahead counts as now.
 * Every text that tells how long ago something was takes its figure here, and its words from `formatDateDiff`.
 */
export function dateDiff(earlier: Time, later: Time): DateDiff<'month' | 'year'>
export function dateDiff(earlier: Time, later: Time, measure: Measure): DateDiff
export function dateDiff(
  earlier: Time,
  later: Time,
  {units = ['month', 'year'], whole = Math.floor}: Measure = {},
): DateDiff {
  const minutes = whole((new Date(later).getTime() - new Date(earlier).getTime()) / MINUTE)
  if (!(minutes >= 1)) return {value: 0, unit: 'now'}
  if (minutes < 60) return {value: minutes, unit: 'minute'}
  const hours = whole(minutes / 60)
  if (hours < 24) return {value: hours, unit: 'hour'}
  const days = whole(hours / 24)
  const long = LONG_UNITS.find(([unit, size]) => units.includes(unit) && days >= size)
  return long ? {value: whole(days / long[1]), unit: long[0]} : {value: days, unit: 'day'}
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
    case 'week':
      return msg({message: `${value}w`, comment: 'Weeks, in as few letters as can be'})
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
    case 'week':
      return msg({message: plural(value, {one: '#w ago', other: '#w ago'})})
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

/** The short age of a conversation; its date from a week on. Nothing for no date. */
export function formatDate(time: string, i18n: I18n, now = Date.now()): string {
  const date = new Date(time)
  if (Number.isNaN(date.getTime())) return ''
  return now - date.getTime() < WEEK
    ? formatDateDiff({diff: dateDiff(date, now), format: 'short', i18n})
    : i18n.date(date)
}

/** Gives `getTimeAgo(since, now, {format})`, which says how long ago something was. Nothing for no date. */
export function useGetTimeAgo() {
  // `_` is a new function after a change of language, so that what was drawn with it is drawn again.
  const {_} = useLingui()
  return (earlier: Time, later: Time, {format}: {format?: DateDiffFormat} = {}) => {
    if (Number.isNaN(new Date(earlier).getTime())) return ''
    // A line breaks before or after it, and not between a number and its unit.
    return formatDateDiff({diff: dateDiff(earlier, later), format, i18n: {_}}).replaceAll(
      ' ',
      '\u00A0',
    )
  }
}
