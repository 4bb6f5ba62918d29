const two = (part: number) => String(part).padStart(2, '0')

/** How long a live has run: "1:05", "1:02:05". */
export function clockOf(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor((seconds % 3600) / 60)
  const rest = two(seconds % 60)
  return hours > 0 ? `${hours}:${two(minutes)}:${rest}` : `${minutes}:${rest}`
}

/** With one decimal, but never "2.0". */
const short = (count: number) => count.toFixed(1).replace(/\.0$/, '')

/** How many there are, in few letters: 980, 1.5K, 12K, 1.3M. */
export function countOf(count: number): string {
  if (count < 1000) return String(count)
  if (count < 10_000) return `${short(count / 1000)}K`
  if (count < 1_000_000) return `${Math.round(count / 1000)}K`
  return `${short(count / 1_000_000)}M`
}
