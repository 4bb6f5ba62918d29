const MOST = 50
const KEPT_MS = 600_000

/** When each call ended, the oldest first. */
const finished = new Map<string, number>()

/** A call that has ended must not ring when its announcement comes late. */
export function markCallFinished(callSessionId: string, now = Date.now()) {
  const id = callSessionId.toLowerCase()
  if (!id) return
  finished.delete(id)
  finished.set(id, now)
  for (const oldest of finished.keys()) {
    if (finished.size <= MOST) return
    finished.delete(oldest)
  }
}

export function isCallFinished(callSessionId: string, now = Date.now()) {
  const id = callSessionId.toLowerCase()
  const at = finished.get(id)
  if (!id || at === undefined) return false
  if (now - at <= KEPT_MS) return true
  finished.delete(id)
  return false
}

/** For tests, which begin anew within one run. */
export const resetFinishedCalls = () => finished.clear()
