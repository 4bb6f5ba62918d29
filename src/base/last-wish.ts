import {whileSamePerson} from './account-scope'

/**
 * For values that a finger changes faster than they can be stored: one is sent at a time, and of those that
 * wait meanwhile only the last. Fulfils when the last wish is stored, and fails when that one is refused.
 */
export function createLastWish<Value>(store: (value: Value) => Promise<unknown>) {
  let waiting: {value: Value} | undefined
  let isWishers = whileSamePerson()
  let running: Promise<void> | undefined

  async function run() {
    while (waiting) {
      const {value} = waiting
      waiting = undefined
      try {
        await store(value)
      } catch (error) {
        // Nobody's wish is stored for whoever has come to the phone since.
        if (!waiting || !isWishers()) {
          waiting = undefined
          throw error
        }
      }
    }
  }

  return (value: Value): Promise<void> => {
    waiting = {value}
    isWishers = whileSamePerson()
    running ??= run().finally(() => {
      running = undefined
    })
    return running
  }
}
