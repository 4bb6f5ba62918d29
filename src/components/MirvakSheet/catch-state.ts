export interface CatchState {
  /** A page below has thrown. */
  failed: boolean
  /** The pages are mounted under this number: a higher one mounts them anew. */
  tries: number
  key: unknown
  open: boolean
}

/** A new key, or a sheet that opens again, gives pages that failed a fresh start. */
export function freshStart(
  {resetKey, open}: {resetKey?: unknown; open: boolean},
  before: CatchState,
): CatchState | null {
  const reopened = open && !before.open
  if (Object.is(resetKey, before.key) && !reopened)
    return open === before.open ? null : {...before, open}
  const tries = before.failed ? before.tries + 1 : before.tries
  return {failed: false, tries, key: resetKey, open}
}
