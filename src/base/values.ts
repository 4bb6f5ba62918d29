// Single values of which nobody knows yet what they are. Whole records are read by @/lib/records.

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A record that has this property, whatever its value. */
export const hasProp = <Name extends string>(
  value: unknown,
  name: Name,
): value is Record<Name, unknown> => isRecord(value) && name in value

/** A text that says something. */
export const someText = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** A text, also an empty one; nothing of anything else. */
export const ifText = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** The text, and an empty one of anything else. */
export const asText = (value: unknown) => (typeof value === 'string' ? value : '')

/** A text, and null of anything else. */
export const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null)

/** Also of a number, as which ids and codes can come. */
export const ifWritten = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined

/** The same, and an empty text of anything else. */
export const asWritten = (value: unknown) => ifWritten(value) ?? ''

/** A text without the blanks around it. */
export const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : '')

export const trimmedOrNull = (value: unknown) => (typeof value === 'string' && value.trim()) || null

export const isInstant = (value: unknown): value is string =>
  typeof value === 'string' && !Number.isNaN(Date.parse(value))

/** Undefined for a text that is not JSON. */
export function jsonOf(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
