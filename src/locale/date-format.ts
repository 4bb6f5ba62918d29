import {onAppStateChange} from '@/platform/app-state'
import {readTimeZone} from '@/platform/time-zone'

/** Making one is slow on a phone, and each keeps the time zone in which it was made. */
const formats = new Map<string, Intl.DateTimeFormat>()
// Whoever comes back to the app may have crossed a border.
onAppStateChange(() => formats.clear())

/** The first of a month has a form of its own in French: "1er janvier". */
const FIRST = /\b1(?=\s[a-zéû]{3})/

/**
 * Morocco keeps GMT since September 2026, and older phones still add an hour. Whoever has put the phone right by another
 * zone reads the hour there by UTC.
 */
function currentZone(timeZone?: string) {
  if (!/^Africa\/(?:Casablanca|El_Aaiun)$/.test(timeZone ?? '') || timeZone === readTimeZone())
    return timeZone
  const hours = new Intl.DateTimeFormat('en', {timeZone, hour: 'numeric', hourCycle: 'h23'})
  return hours.format(Date.UTC(2026, 11, 1, 12)) === '12' ? timeZone : 'UTC'
}

function makeFormat(locale: string | undefined, parts: Intl.DateTimeFormatOptions) {
  const format = new Intl.DateTimeFormat(locale, {...parts, timeZone: currentZone(parts.timeZone)})
  if (!parts.day || !locale?.startsWith('fr')) return format
  const write = format.format
  return Object.defineProperty(format, 'format', {
    value: (date?: Date | number) => write(date).replace(FIRST, '1er'),
  })
}

/** Writes times by the clocks of the phone, or of the zone that `parts` name. */
export function dateFormat(locale: string | undefined, parts: Intl.DateTimeFormatOptions) {
  const key = JSON.stringify([locale, parts])
  let format = formats.get(key)
  if (!format) {
    format = makeFormat(locale, parts)
    formats.set(key, format)
  }
  return format
}

/** Zones get new names now and then, and an older phone knows none of those. */
export function isKnownZone(timeZone: string): boolean {
  try {
    return !!dateFormat('en', {timeZone})
  } catch {
    return false
  }
}

/** By the clocks of a zone. Without one, or with one that this phone doesn't know, its own will do. */
export function dateFormatIn(
  timeZone: string | null | undefined,
  locale: string,
  parts: Intl.DateTimeFormatOptions,
) {
  if (!timeZone) return dateFormat(locale, parts)
  try {
    return dateFormat(locale, {...parts, timeZone})
  } catch {
    return dateFormat(locale, parts)
  }
}
