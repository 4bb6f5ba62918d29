import {onAppStateChange} from '@/platform/app-state'

/** Making one is slow on a phone, and each keeps the time zone in which it was made. */
const formats = new Map<string, Intl.DateTimeFormat>()
// Whoever comes back to the app may have crossed a border.
onAppStateChange(() => formats.clear())

/** Writes times by the clocks of the phone, or of the zone that `parts` name. */
export function dateFormat(locale: string | undefined, parts: Intl.DateTimeFormatOptions) {
  const key = JSON.stringify([locale, parts])
  let format = formats.get(key)
  if (!format) {
    format = new Intl.DateTimeFormat(locale, parts)
    formats.set(key, format)
  }
  return format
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
