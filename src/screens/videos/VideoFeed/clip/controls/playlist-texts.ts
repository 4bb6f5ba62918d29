const MINUTE = 60_000

/** "25.0K": of a playlist's counts one decimal stands at every size. */
export function formatPlaylistCount(count: number): string {
  if (count < 1000) return String(count)
  return count < 1_000_000 ? `${(count / 1000).toFixed(1)}K` : `${(count / 1_000_000).toFixed(1)}M`
}

/** "5m ago", in the same letters everywhere. */
export function formatPlaylistAge(since: string, now = Date.now()): string {
  const minutes = Math.floor((now - Date.parse(since)) / MINUTE)
  const steps: [most: number, length: number, unit: string][] = [
    [60, 1, 'm'],
    [24, 60, 'h'],
    [7, 60 * 24, 'd'],
    [Number.POSITIVE_INFINITY, 60 * 24 * 7, 'w'],
  ]
  for (const [most, length, unit] of steps) {
    const count = Math.floor(minutes / length)
    if (count < most) return `${count}${unit} ago`
  }
  return ''
}
