import {isValidElement, useState} from 'react'

/** The levels of what is handed to a view, at most. */
const DEEPEST = 8

/**
 * Whether both say the same: what was only put together anew does. Records, lists and elements are compared by what
 * is in them, so many levels down, and everything else by itself.
 */
export function isSame(one: unknown, other: unknown, levels = DEEPEST): boolean {
  if (Object.is(one, other)) return true
  if (!levels || !isRecord(one) || !isRecord(other)) return false
  if (isValidElement(one) && isValidElement(other)) {
    return (
      one.type === other.type && one.key === other.key && isSame(one.props, other.props, levels - 1)
    )
  }
  const names = Object.keys(one)
  return (
    Array.isArray(one) === Array.isArray(other) &&
    names.length === Object.keys(other).length &&
    names.every(name => name in other && isSame(one[name], other[name], levels - 1))
  )
}

/** A ref holds something else each time: it is only itself. */
function isRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null || 'current' in value) return false
  const kind = Object.getPrototypeOf(value)
  return kind === Object.prototype || kind === Array.prototype
}

/** The value of before for as long as the new one says the same: nothing is drawn anew for it. */
export function useSame<Value>(value: Value): Value {
  const [kept, setKept] = useState(value)
  if (isSame(kept, value)) return kept
  setKept(value)
  return value
}

/** Gives the last record again for a new one with the same in it. */
export function keeper<Value>() {
  let last: Value
  return (next: Value) => {
    if (!isSame(last, next, 1)) last = next
    return last
  }
}
