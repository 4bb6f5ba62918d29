/** Lets attempts through ever more rarely while they keep failing, so that no service is flooded. */
export function createBackoff(first = 1000, longest = 300_000) {
  let pause = 0
  let last = 0
  return {
    isReady() {
      const now = Date.now()
      if (now - last < pause) return false
      last = now
      pause = Math.min(pause * 2 || first, longest)
      return true
    },
    reset() {
      pause = 0
    },
  }
}
