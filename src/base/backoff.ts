/** Lets attempts through ever more rarely while they keep coming, so that no service is flooded. */
export function createBackoff(first = 1000, longest = 300_000) {
  let pause = 0
  let last = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const backoff = {
    isReady() {
      const now = Date.now()
      const since = now - last
      // A phone that sets its clock back doesn't wait until that hour comes again.
      if (since >= 0 && since < pause) return false
      // What was quiet for so long has nothing to do with the trouble before.
      if (since > longest * 2) pause = 0
      last = now
      pause = Math.min(pause * 2 || first, longest)
      return true
    },
    /** Runs an attempt now, or when the pause is over. Attempts that come meanwhile are one. */
    run(attempt: () => void) {
      if (timer) return
      if (backoff.isReady()) return attempt()
      timer = setTimeout(
        () => {
          timer = undefined
          backoff.run(attempt)
        },
        Math.max(0, last + pause - Date.now()),
      )
    },
    reset() {
      backoff.stop()
      pause = 0
    },
    /** Nothing that waits is run any more. */
    stop() {
      clearTimeout(timer)
      timer = undefined
    },
  }
  return backoff
}
