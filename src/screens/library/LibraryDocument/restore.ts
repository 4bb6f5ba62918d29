const MOST_TRIES = 12
const TRY_EVERY = 60
const RESTORE_MS = 1500

interface Options {
  /** Asks the list to go there at once. */
  scroll(): void
  /** Whether the list stands there. */
  isThere(): boolean
  /** It stands there, or can't be brought there. */
  onEnd(): void
}

/**
 * Brings a list to a row that it may not have drawn yet, and whose height it only guesses. It reports no
 * failure: a try has failed when the row is not where it should be a moment later.
 */
export function createRestore({scroll, isThere, onEnd}: Options) {
  const deadline = Date.now() + RESTORE_MS
  let isPending = true
  let tries = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  const cancel = () => {
    isPending = false
    clearTimeout(timer)
  }
  const end = () => {
    if (!isPending) return
    cancel()
    onEnd()
  }
  const attemptRestore = () => {
    if (!isPending) return
    if (tries === MOST_TRIES || Date.now() > deadline) return end()
    tries++
    try {
      scroll()
    } catch {
      return end()
    }
    timer = setTimeout(() => (isThere() ? end() : attemptRestore()), TRY_EVERY)
  }
  return {attemptRestore, end, cancel}
}
