/**
 * Runs tasks of the same key one after the other, for records that are read, changed and written.
 * A task that fails does not hold up the next.
 */
export function createSerial() {
  const tails = new Map<string, Promise<unknown>>()
  return function run<T>(key: string, task: () => Promise<T>): Promise<T> {
    const before = tails.get(key) ?? Promise.resolve()
    const mine = before.then(task, task)
    tails.set(key, mine)
    const done = () => {
      if (tails.get(key) === mine) tails.delete(key)
    }
    mine.then(done, done)
    return mine
  }
}
