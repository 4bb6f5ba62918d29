import type {I18n} from '@lingui/core'
import {WEEK} from '@/base/time'
import {dateDiff, formatDateDiff} from '@/lib/strings/time-ago'

/** The short age of a conversation; its date from a week on. */
export function formatRelative(time: string, i18n: I18n, now = Date.now()): string {
  const date = new Date(time)
  if (Number.isNaN(date.getTime())) return ''
  return now - date.getTime() < WEEK
    ? formatDateDiff({diff: dateDiff(date, now), format: 'short', i18n})
    : i18n.date(date)
}
