import {localDateKey} from '@/lib/days'
import {readTimeZone} from '@/platform/time-zone'

export function deviceTimeZone(): string {
  try {
    return readTimeZone()
  } catch {
    return 'UTC'
  }
}

/** Today's date there. */
export function todayIn(timeZone: string): string {
  const now = new Date()
  try {
    const format = new Intl.DateTimeFormat('en-US', {
      timeZone,
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
    })
    const parts = Object.fromEntries(format.formatToParts(now).map(one => [one.type, one.value]))
    if (parts.year && parts.month && parts.day) return `${parts.year}-${parts.month}-${parts.day}`
  } catch {
    // Not every phone knows every zone.
  }
  return localDateKey(now)
}
