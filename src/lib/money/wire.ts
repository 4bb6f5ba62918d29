/** Readers for sums of money: a value that is not right is missing, and never guessed. */

type Wire = Record<string, unknown>

export const recordOf = (value: unknown): Wire | undefined =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as Wire) : undefined

export const numberOf = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined

export const textOf = (value: unknown) => (typeof value === 'string' && value.trim()) || null

export function codeOf(value: unknown): string | undefined {
  const code = textOf(value)?.toUpperCase()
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
