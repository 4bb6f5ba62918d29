import {createPolling, type Pass} from '@/state/ride/polling'

const EVERY_MS = 5000

interface Options {
  pass: Pass
  onTrouble: (isTrouble: boolean) => void
  everyMs?: number
}

/**
 * Reads on every few seconds. While something is being changed nothing is read: an answer from before would
 * undo the change on the screen.
 */
export function createRefresh({pass, onTrouble, everyMs = EVERY_MS}: Options) {
  const polling = createPolling(everyMs, onTrouble)
  let changing = 0
  let isEnded = false
  let reading = Promise.resolve()

  function refresh() {
    if (!changing && !isEnded) reading = polling.start(pass)
  }

  return {
    refresh,
    /** Until the next `refresh`. */
    rest: polling.stop,
    /** Settles once what was begun last is read. */
    settled: () => reading,
    async during<T>(change: () => Promise<T>): Promise<T> {
      changing++
      polling.stop()
      try {
        return await change()
      } finally {
        changing--
        refresh()
      }
    },
    end() {
      isEnded = true
      polling.end()
    },
  }
}
