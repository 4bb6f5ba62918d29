import {isDid, isHandle} from '../ids/did'

/**
 * Gives a value as its kind needs it, or nothing when it is of no use. Answers are fresh from the wire,
 * so that records are put right in place.
 */
export type Read = (value: unknown) => unknown

/** Every field of the type has its reader: `anything` for what is looked at where it is used. */
type Fields<T> = {[Field in keyof Omit<T, '$type'>]-?: Read}

export const anything: Read = value => value ?? undefined

/** For answers of which nothing is relied on but that they came. */
export const ignored: Read = value => value ?? {}

const only =
  (test: (value: never) => boolean): Read =>
  value =>
    test(value as never) ? value : undefined

export const text = only(value => typeof value === 'string')
export const flag = only(value => typeof value === 'boolean')
export const did = only((value: unknown) => typeof value === 'string' && isDid(value))
export const date = only(
  (value: unknown) => typeof value === 'string' && !Number.isNaN(Date.parse(value)),
)
export const atUri = only(
  (value: unknown) => typeof value === 'string' && /^at:\/\/[^/\s]+(\/[^/\s]+){0,2}$/.test(value),
)
export const size = only((value: unknown) => Number.isFinite(value) && (value as number) > 0)
export const whole = only((value: unknown) => Number.isSafeInteger(value))
/** A place in a text. */
export const place = only((value: unknown) => Number.isSafeInteger(value) && (value as number) >= 0)

/** Services count things as they come and go, and can end up below nothing. */
export const count: Read = value =>
  Number.isFinite(value) ? Math.max(0, Math.trunc(value as number)) : undefined

/** An account whose handle can't be relied on is shown without one. */
export const handle: Read = value =>
  typeof value === 'string' && isHandle(value) ? value : 'handle.invalid'

export const or =
  (read: Read, otherwise: unknown): Read =>
  value =>
    read(value) ?? otherwise

/** What can't be used is left out, and the rest stays. */
export const list =
  (read: Read): Read =>
  value => {
    if (!Array.isArray(value)) return
    const items = value.map(read)
    return items.every((item, at) => item === value[at] && item !== undefined)
      ? value
      : items.filter(item => item !== undefined)
  }

/** A record without one of the needed fields is of no use; any other field that is wrong is left out. */
export function record<T extends object = Record<string, unknown>>(
  fields: Fields<T>,
  needed: NoInfer<keyof Fields<T>>[] = [],
): Read {
  const readers = Object.entries(fields) as [string, Read][]
  return value => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return
    const own = value as Record<string, unknown>
    for (const [name, read] of readers) {
      const known = read(own[name])
      if (known !== own[name]) own[name] = known
    }
    return needed.every(name => own[name as string] !== undefined) ? value : undefined
  }
}

/** One of these by its `$type`. Kinds that are not listed are let through, or left out. */
export const kinds =
  (readers: Record<string, Read>, others: Read = anything): Read =>
  value => {
    const type = (value as {$type?: unknown} | null | undefined)?.$type
    if (typeof type !== 'string') return
    return (Object.hasOwn(readers, type) ? readers[type] : others)(value)
  }

export const nothing: Read = () => undefined
