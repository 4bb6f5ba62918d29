declare const __DEV__: boolean

export interface Slot<Args extends unknown[], Result> {
  (...args: Args): Result
  /**
   * Puts in what the slot calls from now on; null empties it. Returns what takes this filling out
   * again, for fillings that live as long as a view.
   */
  fill(filling: ((...args: Args) => Result) | null): () => void
  isFilled(): boolean
}

const slots = new Map<string, {isFilled(): boolean; waitsFor?: string}>()

/**
 * How a lower layer reaches a higher one: the lower one makes the slot beside its caller and calls it,
 * the higher one fills it. While it is empty it gives `answer`.
 *
 * @param waitsFor What fills it later than the app starts: a feature to come, or a view that opens.
 */
export function createSlot<Args extends unknown[], Result>(
  name: string,
  answer: Result,
  waitsFor?: string,
): Slot<Args, Result> {
  let filling: ((...args: Args) => Result) | null = null
  let hasTold = false
  const isFilled = () => filling !== null
  slots.set(name, {isFilled, waitsFor})

  const call = (...args: Args) => {
    if (filling) return filling(...args)
    if (__DEV__ && !hasTold) {
      hasTold = true
      console.warn(`The slot ${named(name, waitsFor)} was called while it is empty`)
    }
    return answer
  }
  return Object.assign(call, {
    isFilled,
    fill(next: typeof filling) {
      filling = next
      return () => {
        if (filling === next) filling = null
      }
    },
  })
}

const named = (name: string, waitsFor?: string) =>
  waitsFor ? `"${name}" (waits for ${waitsFor})` : `"${name}"`

/** The names of all that nobody has filled yet, each with what it waits for. */
export const emptySlots = () =>
  [...slots].flatMap(([name, slot]) => (slot.isFilled() ? [] : [named(name, slot.waitsFor)]))
