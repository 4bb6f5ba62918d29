/**
 * Runs a task once the next frame is on the glass. A press shows in that frame, however long it takes to
 * draw what it opens. Gives a way to take it back until then.
 */
export function afterFrame(task: () => void): () => void {
  const frame = requestAnimationFrame(() => setTimeout(task))
  return () => cancelAnimationFrame(frame)
}
