import {hourClock} from '@/lib/strings/clock'

/** How long a live has run: "1:05", "1:02:05". */
export const clockOf = (ms: number) => hourClock(ms / 1000)

/** With one decimal, but never "2.0". */
const short = (count: number) => count.toFixed(1).replace(/\.0$/, '')

/** How many there are, in few letters: 980, 1.5K, 12K, 1.3M. */
export function countOf(count: number): string {
  if (count < 1000) return String(count)
  if (count < 10_000) return `${short(count / 1000)}K`
  if (count < 1_000_000) return `${Math.round(count / 1000)}K`
  return `${short(count / 1_000_000)}M`
}
