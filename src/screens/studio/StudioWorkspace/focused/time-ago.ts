import {i18n as appI18n} from '@lingui/core'
import {dateDiff, formatDateDiff} from '@/lib/strings/time-ago'
import type {Clock} from '../duties/relative'

/** How old something is, in whole minutes, hours or days, however many days that makes. */
export function timeAgo(
  time: string | number | Date | null | undefined,
  {now = Date.now(), i18n = appI18n}: Clock = {},
): string {
  const since = time ? new Date(time).getTime() : Number.NaN
  if (Number.isNaN(since)) return ''
  return formatDateDiff({diff: dateDiff(since, now, {units: []}), format: 'short', i18n})
}
