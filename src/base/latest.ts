/**
 * Late answers: what was asked for one thing is dropped when another is open by the time it comes.
 *
 *     const ask = createLatest()
 *     const current = ask.start()
 *     const answer = await load(id)
 *     if (!current()) return
 */
export function createLatest() {
  let turn = 0
  return {
    start() {
      const mine = ++turn
      return () => mine === turn
    },
    /** Nothing asked so far is wanted any more. */
    cancel() {
      turn++
    },
  }
}
