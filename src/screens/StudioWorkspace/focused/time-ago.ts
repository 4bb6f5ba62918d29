/*
 * Turns a moment into a short age text: `timeAgo` parses it, `ageOf` picks the unit, and
 * `formatDateDiff` words the result.
 */
import {i18n as appI18n, type I18n} from '@lingui/core'
import {type DateDiff, formatDateDiff} from '@/lib/strings/time-ago'

interface Clock {
  now?: number
  i18n?: Pick<I18n, '_'>
}

/** How old something is, in whole minutes, hours or days, however many days that makes. */
export function timeAgo(
  time: string | number | Date | null | undefined,
  {now = Date.now(), i18n = appI18n}: Clock = {},
): string {
  // Zero counts as missing, just like null.
  const since = time ? new Date(time).getTime() : Number.NaN
  if (Number.isNaN(since)) return ''
  return formatDateDiff({diff: ageOf(now - since), format: 'short', i18n})
}

/**
 * Rounds down at each step: 49 hours give 2 days. A future time gives 'now'.
 */
function ageOf(ms: number): DateDiff {
  const minutes = Math.floor(ms / 60_000)
  if (minutes < 1) return {value: 0, unit: 'now'}
  if (minutes < 60) return {value: minutes, unit: 'minute'}
  const hours = Math.floor(minutes / 60)
  if (hours < 24) return {value: hours, unit: 'hour'}
  return {value: Math.floor(hours / 24), unit: 'day'}
}
