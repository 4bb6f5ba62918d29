import {dateDiff} from '@/lib/strings/time-ago'

/** "25.0K": of a playlist's counts one decimal stands at every size. */
export function formatPlaylistCount(count: number): string {
  if (count < 1000) return String(count)
  return count < 1_000_000 ? `${(count / 1000).toFixed(1)}K` : `${(count / 1_000_000).toFixed(1)}M`
}

/** "5m ago", in the same letters everywhere. */
export function formatPlaylistAge(since: string, now = Date.now()): string {
  const {value, unit} = dateDiff(since, now, {units: ['week']})
  return `${value}${unit === 'now' ? 'm' : unit[0]} ago`
}
