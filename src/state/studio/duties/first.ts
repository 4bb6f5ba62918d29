/** The first kind of work that waits; nothing as long as one before it is still being counted. */
export function firstWaiting(counts: readonly (number | undefined)[]): number | undefined {
  const at = counts.findIndex(count => count !== 0)
  if (at < 0) return 0
  return counts[at] === undefined ? undefined : at
}
