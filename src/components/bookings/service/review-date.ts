import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'

const DAY = 86_400_000

/** "today", "6d ago", "1w ago", then the month. */
export function formatReviewDate(date: string | null | undefined, i18n: I18n): string {
  const time = Date.parse(date ?? '')
  if (Number.isNaN(time)) return ''
  const days = Math.floor((Date.now() - time) / DAY)
  const weeks = Math.floor(days / 7)
  if (days < 1) return i18n._(msg`today`)
  if (days < 7) return i18n._(msg`${days}d ago`)
  if (days < 30) return i18n._(msg`${weeks}w ago`)
  return i18n.date(new Date(time), {month: 'short', year: 'numeric'})
}
