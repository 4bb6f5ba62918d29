/**
 * Runs a task once the next frame is on the glass. A press shows in that frame, however long it takes to
 * draw what it opens. Gives a way to take it back until then.
 */
export function afterFrame(task: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(task)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
  }
}

/** The same to be waited for. */
export const nextFrame = () => new Promise<void>(resolve => void afterFrame(resolve))
