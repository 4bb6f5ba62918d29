import type {Wire} from '@/lib/api/mirvak/wire'

/** "button_label" gives "buttonLabel"; marks at the beginning stay. */
export const camelOf = (key: string) =>
  key.replace(/(?<=[a-z\d])_([a-z\d]?)/gi, (_, next: string) => next.toUpperCase())

/** A setting under its key, else under the other form of it. */
export const readSetting = (values: Wire, key: string): unknown =>
  values[key] !== undefined ? values[key] : values[camelOf(key)]

/** Edited settings in the order and the spelling of their kind; those that it doesn't know come last. */
export function normalizeToSchema(values: Wire, keys: readonly string[]): Wire {
  const tidy: Wire = {}
  const known = new Set<string>()
  for (const key of keys) {
    const value = readSetting(values, key)
    if (value !== undefined) tidy[key] = value
    known.add(key).add(camelOf(key))
  }
  for (const [key, value] of Object.entries(values)) if (!known.has(key)) tidy[key] = value
  return tidy
}
