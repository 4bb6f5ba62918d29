const MINUTE = 60_000

/** How long ago a game was played, to the nearest minute, hour or day. */
export function agoOf(last: number | undefined, now: number) {
  if (!last) return
  const minutes = Math.round((now - last) / MINUTE)
  if (minutes < 60) return {unit: 'minutes', count: Math.max(1, minutes)} as const
  const hours = Math.round(minutes / 60)
  if (hours < 24) return {unit: 'hours', count: hours} as const
  return {unit: 'days', count: Math.round(hours / 24)} as const
}
