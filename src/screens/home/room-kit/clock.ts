import {minuteClock} from '@/lib/strings/clock'

/**
 * How long something runs, in minutes and seconds: "62:05". For a room that counts along; the app's own
 * road is `formatTime`. `minutesOf` is for its reading times.
 */
export const clockOf = (seconds = 0) => minuteClock(Math.round(seconds))

/** In whole minutes. Nothing takes none. */
export const minutesOf = (seconds?: number): number => Math.max(1, Math.round((seconds ?? 0) / 60))
