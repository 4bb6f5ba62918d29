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

/** The same for several things side by side: each runs once, by its key. */
export function createOnceEach<T>() {
  const running = new Map<string, Promise<T>>()
  return (key: string, action: () => Promise<T>): Promise<T> => {
    const before = running.get(key)
    if (before) return before
    const mine = action().finally(() => running.delete(key))
    running.set(key, mine)
    return mine
  }
}
