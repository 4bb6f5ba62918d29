/**
 * How long something runs, in minutes and seconds: "62:05". For a room that counts along; the app's own
 * road is `formatTime`. `minutesOf` is for its reading times.
 */
export function clockOf(seconds?: number): string {
  const whole = Math.max(0, Math.round(seconds ?? 0))
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}

/** In whole minutes. Nothing takes none. */
export const minutesOf = (seconds?: number): number => Math.max(1, Math.round((seconds ?? 0) / 60))
