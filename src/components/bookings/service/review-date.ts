import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {DAY} from '@/base/time'
import {dateDiff, formatDateDiff} from '@/lib/strings/time-ago'

/** "today", "6d ago", "1w ago", then the month. */
export function formatReviewDate(date: string | null | undefined, i18n: I18n): string {
  const time = Date.parse(date ?? '')
  const now = Date.now()
  if (Number.isNaN(time)) return ''
  if (now - time < DAY) return i18n._(msg`today`)
  if (now - time >= 30 * DAY) return i18n.date(new Date(time), {month: 'short', year: 'numeric'})
  return formatDateDiff({diff: dateDiff(time, now, {units: ['week']}), i18n})
}
