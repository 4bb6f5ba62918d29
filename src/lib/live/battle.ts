/** As little as a side has, it can be seen. */
const LEAST = 0.12

/** How much of the bar is this room's. */
export function shareOf({mine, theirs}: {mine: number; theirs: number}): number {
  const share = mine + theirs > 0 ? mine / (mine + theirs) : 0.5
  return Math.min(1 - LEAST, Math.max(LEAST, share))
}
