import {isRecord} from '@/base/values'

/** What the games' stores share to read values that may be damaged or foreign. */

/** The nearest whole number within the bounds. What is no number reads as the lowest. */
export function whole(value: unknown, low: number, high: number): number {
  if (typeof value !== 'number' || Number.isNaN(value)) return low
  return Math.min(high, Math.max(low, Math.round(value)))
}

/** What was counted so far: the names are those of `fresh`. */
export function readCounts<Counts extends Record<string, number>>(
  value: unknown,
  fresh: Counts,
): Counts {
  const stored = isRecord(value) ? value : {}
  const counts = Object.keys(fresh).map(name => [name, whole(stored[name], 0, 2 ** 53 - 1)])
  return Object.fromEntries(counts)
}

/** Whether the rules find what may happen next, and can carry out all of it. Damaged states throw. */
export function goesOn<Action>(next: () => Action[], apply: (action: Action) => unknown): boolean {
  try {
    const actions = next()
    for (const action of actions) apply(action)
    return actions.length > 0
  } catch {
    return false
  }
}

/** No hole, seat or count of a match comes near it. */
const NUMBER_MAX = 1000

/** A number or a list that no match has would keep this phone busy for ever. */
export function isTame(value: unknown): boolean {
  if (typeof value === 'number') return Math.abs(value) <= NUMBER_MAX
  if (typeof value !== 'object' || value === null) return true
  const parts = Object.values(value)
  return parts.length <= NUMBER_MAX && parts.every(isTame)
}
