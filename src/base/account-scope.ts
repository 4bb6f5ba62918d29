/**
 * Whatever holds an account's data (a store, a cache, a queue, a saved file, a socket) registers its
 * reset here. The session runs them all when the current account changes, so nothing of one account
 * is ever shown or sent as another.
 */
const resets = new Map<string, () => void>()

export function registerAccountReset(name: string, reset: () => void) {
  resets.set(name, reset)
  return () => {
    if (resets.get(name) === reset) resets.delete(name)
  }
}

/** Runs every reset, whatever one of them throws, and returns the names of those that failed. */
export function resetAccountData(): string[] {
  const failed: string[] = []
  for (const [name, reset] of resets) {
    try {
      reset()
    } catch {
      failed.push(name)
    }
  }
  return failed
}
