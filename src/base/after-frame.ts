/**
 * Runs a task once the next frame is on the glass. A press shows in that frame, however long it takes to
 * draw what it opens.
 */
export function afterFrame(task: () => void) {
  requestAnimationFrame(() => setTimeout(task))
}
