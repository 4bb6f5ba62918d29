import {i18n as appI18n} from '@lingui/core'
import {formatDateDiff} from '@/lib/strings/time-ago'
import {type Clock, diffIn} from '../duties/relative'

/** How old something is, in whole minutes, hours or days, however many days that makes. */
export function timeAgo(
  time: string | number | Date | null | undefined,
  {now = Date.now(), i18n = appI18n}: Clock = {},
): string {
  const since = time ? new Date(time).getTime() : Number.NaN
  if (Number.isNaN(since)) return ''
  return formatDateDiff({diff: diffIn(now - since, Math.floor), format: 'short', i18n})
}
