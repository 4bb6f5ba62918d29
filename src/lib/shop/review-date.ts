import type {MessageDescriptor} from '@lingui/core'
import {MINUTE} from '@/base/time'
import {type DateDiff, dateDiff, formatDateDiff} from '@/lib/strings/time-ago'

const NOW: DateDiff = {value: 0, unit: 'now'}

/** How long ago something was written. Each step rounds what the one before has rounded. */
export function formatReviewDate(
  date: string | undefined,
  translate: (message: MessageDescriptor) => string,
): string {
  const time = Date.parse(date ?? '')
  const now = Date.now()
  if (Number.isNaN(time)) return ''
  const rounded = dateDiff(time, now, {units: ['week', 'month', 'year'], whole: Math.round})
  return formatDateDiff({diff: now - time < MINUTE ? NOW : rounded, i18n: {_: translate}})
}
