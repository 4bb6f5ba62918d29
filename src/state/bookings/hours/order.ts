interface Range {
  id: string
  weekday: number | null
}

/**
 * Changes of one range follow each other. Whatever takes up time waits for all that was asked for on its
 * day, as that may make room for it. Everything else runs side by side.
 */
export function createOrder() {
  const running = new Set<{range: Range; done: Promise<void>}>()
  return ({id, weekday}: Range, needsRoom: boolean, work: () => Promise<void>) => {
    const before = [...running]
      .filter(({range}) => range.id === id || (needsRoom && range.weekday === weekday))
      .map(({done}) => done)
    const mine = {range: {id, weekday}, done: Promise.all(before).then(work)}
    running.add(mine)
    void mine.done.finally(() => running.delete(mine))
  }
}
