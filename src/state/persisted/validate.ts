interface Issue {
  code: string
  expected: string
  path: (string | number)[]
}

/** Tells what is wrong with a value that was read from outside: an empty list when nothing is. */
type Check = (value: unknown, path?: Issue['path']) => Issue[]

const type =
  (expected: string, holds: (value: unknown) => boolean): Check =>
  (value, path = []) =>
    holds(value) ? [] : [{code: 'invalid_type', expected, path}]

export const text = type('string', value => typeof value === 'string')
/** Switches read any number as on or off, and so may be stored as one. */
export const bool = type('boolean', value => ['boolean', 'number'].includes(typeof value))
const list = type('array', Array.isArray)
const record = type('object', value => {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
})

export const oneOf = (...values: string[]): Check =>
  type(values.join('|'), value => values.includes(value as string))

export const optional =
  (check: Check): Check =>
  (value, path) =>
    value === undefined || value === null ? [] : check(value, path)

export const listOf =
  (item: Check): Check =>
  (value, path = []) => {
    const wrong = list(value, path)
    return wrong.length > 0
      ? wrong
      : (value as unknown[]).flatMap((entry, index) => item(entry, [...path, index]))
  }

export const recordOf =
  (item: Check): Check =>
  (value, path = []) => {
    const wrong = record(value, path)
    return wrong.length > 0
      ? wrong
      : Object.entries(value as object).flatMap(([key, entry]) => item(entry, [...path, key]))
  }

/** Keys that the shape does not name may be there: an older or a newer app may have written them. */
export const shape =
  (fields: Record<string, Check>): Check =>
  (value, path = []) => {
    const wrong = record(value, path)
    return wrong.length > 0
      ? wrong
      : Object.entries(fields).flatMap(([key, check]) =>
          check((value as Record<string, unknown>)[key], [...path, key]),
        )
  }
