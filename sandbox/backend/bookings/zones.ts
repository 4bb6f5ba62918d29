const formatters = new Map<string, Intl.DateTimeFormat>()

function formatterOf(tz: string) {
  const made =
    formatters.get(tz) ??
    new Intl.DateTimeFormat('en', {
      timeZone: tz,
      hourCycle: 'h23',
      era: undefined,
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    })
  formatters.set(tz, made)
  return made
}

/** The sellers are at home in Morocco, wherever the phone is. */
export const SHOPS_ZONE = 'Africa/Casablanca'

export function isZone(tz: string) {
  try {
    formatterOf(tz)
    return true
  } catch {
    return false
  }
}

/** What clocks and calendars show there, as if it were UTC. */
function clockIn(at: number, tz: string): number {
  const parts = formatterOf(tz).formatToParts(at)
  const part = (type: string) => Number(parts.find(one => one.type === type)?.value)
  const year = part('year')
  const month = part('month') - 1
  const day = part('day')
  return Date.UTC(year, month, day, part('hour'), part('minute'), part('second'))
}

/** The day there, as a key. */
export const dayIn = (at: number, tz: string) =>
  new Date(clockIn(at, tz)).toISOString().slice(0, 10)

/** When it is so many minutes after midnight there. */
export function timeIn(key: string, minutes: number, tz: string): number {
  const wanted = Date.parse(`${key}T00:00:00Z`) + minutes * 60_000
  const near = wanted - (clockIn(wanted, tz) - wanted)
  return near + wanted - clockIn(near, tz)
}

export const shiftDay = (key: string, days: number) =>
  new Date(Date.parse(`${key}T00:00:00Z`) + days * 24 * 3600_000).toISOString().slice(0, 10)

/** The days from one to the other, both included. */
export function daysFrom(from: string, to: string): string[] {
  const days: string[] = []
  for (let day = from; day <= to; day = shiftDay(day, 1)) days.push(day)
  return days
}

export const weekdayOf = (key: string) => new Date(`${key}T00:00:00Z`).getUTCDay()

export const isDay = (text: string) =>
  /^\d{4}-\d{2}-\d{2}$/.test(text) &&
  !Number.isNaN(Date.parse(`${text}T00:00:00Z`)) &&
  shiftDay(text, 0) === text
