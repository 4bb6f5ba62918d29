/**
 * For actions that create, pay or send: while one runs, a second press joins it instead of starting
 * another. The guard stands before the first wait, so it does not depend on a redraw.
 */
export function createOnce<Args extends unknown[], T>(action: (...args: Args) => Promise<T>) {
  let running: Promise<T> | undefined
  return (...args: Args): Promise<T> => {
    if (running) return running
    const mine = action(...args).finally(() => {
      running = undefined
    })
    running = mine
    return mine
  }
}
