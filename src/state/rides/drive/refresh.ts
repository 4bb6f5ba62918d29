import {isNetworkTrouble} from '@/lib/rides/api/ride'
import {settleWithin} from '@/platform/settle'
import {createPolling, type Pass} from '@/state/rides/polling'

const EVERY_MS = 5000
/** Whoever pressed has been waiting already. */
const LOOKS_FOR_MS = 4000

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
  const polling = createPolling(() => everyMs, onTrouble)
  let changing = 0
  let isResting = false
  let reading = Promise.resolve()

  function refresh() {
    if (!changing && !isResting) reading = polling.start(pass)
  }

  return {
    refresh,
    /** Nothing is read until it wakes, also when a change ends meanwhile. */
    rest() {
      isResting = true
      polling.stop()
    },
    wake() {
      isResting = false
      refresh()
    },
    /** Settles once what was begun last is read. */
    settled: () => reading,
    /** The answer to a change can get lost although it was made: whether what is read by now shows it. */
    async wasHeard(error: unknown, shows: () => boolean) {
      if (!isNetworkTrouble(error)) return false
      await settleWithin(LOOKS_FOR_MS, reading, undefined)
      return shows()
    },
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
    end: polling.end,
  }
}
