/** A part of a time or a date: "05". */
export const twoDigits = (part: number | string) => String(part).padStart(2, '0')

/** What is no length, or less than none, lasts no second. */
const wholeSeconds = (seconds: number) =>
  Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0

/** A length whose minutes have no end: "1:05", "62:05". */
export function minuteClock(seconds: number): string {
  const whole = wholeSeconds(seconds)
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`
}

/** A length with its hours, if it has any: "1:05", "1:02:05". */
export function hourClock(seconds: number): string {
  const whole = wholeSeconds(seconds)
  const hours = Math.floor(whole / 3600)
  if (!hours) return minuteClock(whole)
  return `${hours}:${minuteClock(whole % 3600).padStart(5, '0')}`
}

/** The phone's own time of the day: "06:05". */
export const dayClock = (time: Date) =>
  `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
