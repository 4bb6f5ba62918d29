import {trimmedOrNull} from '@/base/values'

/** Readers for sums of money: a value that is not right is missing, and never guessed. */

export const numberOf = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined

export function codeOf(value: unknown): string | undefined {
  const code = trimmedOrNull(value)?.toUpperCase()
  return code && /^[A-Z]{3}$/.test(code) ? code : undefined
}

/** Every item, or nothing at all when one can't be read. */
export function readAll<T>(
  items: unknown[],
  read: (item: unknown) => T | undefined,
): T[] | undefined {
  const all = items.map(read)
  return all.includes(undefined) ? undefined : (all as T[])
}

/** Many backends write an empty list as null. One that is missing is none. */
export const listOf = (value: unknown) =>
  value === null ? [] : Array.isArray(value) ? value : undefined
