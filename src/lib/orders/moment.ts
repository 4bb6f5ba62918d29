import type {I18n} from '@lingui/core'
import {readHourCycle} from '@/platform/locales'

const PARTS = {month: 'short', day: 'numeric', hour: 'numeric', minute: 'numeric'} as const

/** "Dec 3, 14:30", in a zone of its own or in the phone's; nothing for what is no time. */
export function momentText(
  iso: string | undefined,
  i18n: I18n,
  timeZone?: string,
): string | undefined {
  if (!iso || Number.isNaN(Date.parse(iso))) return
  try {
    return i18n.date(iso, {...PARTS, hourCycle: readHourCycle(), timeZone})
  } catch {
    // A zone that this phone doesn't know.
    return
  }
}
