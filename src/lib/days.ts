/**
 * Calendar days as keys ("2025-03-07") in the phone's time zone. As texts they are in the order of
 * their days.
 */

const DAY_KEY = /^(\d{4})-(\d{2})-(\d{2})$/

const padded = (value: number, length: number) => String(value).padStart(length, '0')

export const localDateKey = (date: Date): string =>
  `${padded(date.getFullYear(), 4)}-${padded(date.getMonth() + 1, 2)}-${padded(date.getDate(), 2)}`

/** The same by the names that a date's field and a sentence's nights have for it. */
export const dateInputValue = localDateKey
export const ymdLocal = localDateKey

function dateOf(key: string, hour: number): Date | null {
  const [, year, month, day] = DAY_KEY.exec(key)?.map(Number) ?? []
  if (day === undefined) return null
  const date = new Date(year, month - 1, day, hour)
  date.setFullYear(year)
  // 30 February would roll on into March.
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null
}

/** Midday, which is the same day whenever clocks change. An "Invalid Date" for what names no day. */
export const dateFromKey = (key: string): Date => dateOf(key, 12) ?? new Date(Number.NaN)

/** Midnight at the beginning of a typed day; null for what names no day. */
export const parseLocalDate = (text: string): Date | null => dateOf(text, 0)

/** The same time of the day, so many days on. */
export function addDays(date: Date, days: number): Date {
  const later = new Date(date)
  later.setDate(later.getDate() + days)
  return later
}

export const shiftKey = (key: string, days: number): string =>
  localDateKey(addDays(dateFromKey(key), days))

/** Below 0 when `to` comes first. */
export function daysBetween(from: string, to: string): number {
  const utc = (key: string) => Date.parse(`${key}T00:00:00Z`)
  return Math.round((utc(to) - utc(from)) / (24 * 3600_000))
}

/** Every day from one to the other, both included. */
export const keysBetween = (from: string, to: string): string[] =>
  Array.from({length: Math.max(0, daysBetween(from, to) + 1) || 0}, (_, at) => shiftKey(from, at))
