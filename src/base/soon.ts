/** Runs a task once callers have been quiet for a while, with what the last of them gave. */
export function createSoon<Args extends unknown[]>(task: (...args: Args) => unknown, ms: number) {
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args: Args) => {
    clearTimeout(timer)
    timer = setTimeout(task, ms, ...args)
  }
}
