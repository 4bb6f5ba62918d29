const QUARTER = 15 * 60_000
const MORNING = 8

/**
 * Times for which a ride can be booked: within the next hours, and the morning after those. What was
 * `chosen` before stays among them while it lies ahead.
 */
export function laterTimes(now: Date, chosen = ''): Date[] {
  const first = Math.ceil((now.getTime() + 2 * QUARTER) / QUARTER) * QUARTER
  const soon = [0, 2, 4, 8].map(quarters => new Date(first + quarters * QUARTER))
  const morning = new Date(now)
  morning.setHours(MORNING, 0, 0, 0)
  if (morning <= soon.at(-1)!) morning.setDate(morning.getDate() + 1)
  const times = new Set([...soon, morning, new Date(chosen)].map(Number))
  return [...times]
    .filter(time => time > now.getTime())
    .toSorted((a, b) => a - b)
    .map(time => new Date(time))
}
