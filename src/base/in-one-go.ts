/**
 * A timer without a delay for tasks that draw: with the first runs whatever waits by then, so that React draws once for
 * all of it. Gives a way to take a task back.
 */
export function createInOneGo() {
  const waiting = new Set<{task: () => void}>()
  const run = () => {
    for (const one of [...waiting]) if (waiting.delete(one)) one.task()
  }
  return (task: () => void) => {
    const one = {task}
    waiting.add(one)
    // A timer for each: what comes after a task that fails runs with the next.
    setTimeout(run)
    return () => void waiting.delete(one)
  }
}
