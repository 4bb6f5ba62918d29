import {isRecord, jsonOf} from '@/base/values'
import {firstOf, idOf, numberOf, objectOf, type Wire} from '@/lib/api/mirvak/wire'

/**
 * Records about food come with mixed names. Each field has its list of them, in order; a field that is missing
 * or malformed never stops the rest.
 */

/** A list, also when it travels as JSON text; an empty one for anything else. */
export const listOf = (value: unknown): unknown[] => {
  const list = typeof value === 'string' ? jsonOf(value) : value
  return Array.isArray(list) ? list : []
}

export const recordsOf = (value: unknown): Wire[] => listOf(value).filter(isRecord)

/** The first that holds more than blanks. */
export function textIn(wire: Wire, ...names: string[]): string | null {
  for (const name of names) {
    const value = wire[name]
    if (typeof value === 'string' && value.trim()) return value.trim()
  }
  return null
}

/** Some answers count their ids. */
export const idIn = (wire: Wire, ...names: string[]) => idOf(firstOf(wire, ...names)) || undefined

/** Of the first that is present, be it a number or not. */
export const numberIn = (wire: Wire, ...names: string[]) => numberOf(firstOf(wire, ...names))

/** The first that is an object. */
export function recordIn(wire: Wire, ...names: string[]): Wire | null {
  for (const name of names) {
    const found = objectOf(wire[name])
    if (found) return found
  }
  return null
}
