import {hourClock} from '@/lib/strings/clock'

/** "1:05", "1:02:05"; "0:00" for what is no time. */
export const formatTime = hourClock

/**
 * "1h 2min", "1h", "10 min", "< 1 min"; nothing for what has no length. For lists that say lengths in
 * words; the app's own road is `formatTime`.
 */
export function formatDurationHuman(length: number): string {
  if (!Number.isFinite(length) || length <= 0) return ''
  const hours = Math.floor(length / 3600)
  const minutes = Math.floor((length % 3600) / 60)
  if (hours) return minutes ? `${hours}h ${minutes}min` : `${hours}h`
  return minutes ? `${minutes} min` : '< 1 min'
}

/** The seconds of "4:05" or "1:02:03"; 0 for any other text. */
export function parseDuration(text: string | null | undefined): number {
  const parts = (text ?? '').split(':').map(part => Number.parseInt(part, 10))
  if (parts.length !== 2 && parts.length !== 3) return 0
  const seconds = parts.reduce((sum, part) => sum * 60 + part, 0)
  return Math.max(0, seconds) || 0
}
