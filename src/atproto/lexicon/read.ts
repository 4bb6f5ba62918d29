import {createSlot} from '@/base/slot'
import {isRecord} from '@/base/values'
import {isDid, isHandle} from '../ids/did'

/**
 * Gives a value as its kind needs it, or nothing when it is of no use. Answers are fresh from the wire, and
 * what is kept on the phone from its text, so that records are put right in place.
 */
// biome-ignore lint/suspicious/noExplicitAny: a reader that stands alone fits every field
export type Read<T = any> = (value: unknown) => T | undefined

/** Whoever gets the record can rely on the field: there is an answer to a value that can't be read. */
export interface Sure<T> extends Read<T> {
  /** Without it the whole record is of no use. Else something else stands in its place. */
  readonly isNeeded: boolean
}

/** Every field of the type has its reader: `anything` for what is looked at where it is used. */
type Fields<T> = {[Field in keyof Omit<T, '$type'>]-?: Read}

export const anything: Read = value => value ?? undefined

/** For answers of which nothing is relied on but that they came. */
export const ignored: Read = value => value ?? {}

const only =
  <T>(test: (value: unknown) => boolean): Read<T> =>
  value =>
    test(value) ? (value as T) : undefined

export const text = only<string>(value => typeof value === 'string')
export const flag = only<boolean>(value => typeof value === 'boolean')
export const did = only<string>(value => typeof value === 'string' && isDid(value))
/** The last moment that can be written. The phone's engine reads a long number as a year far behind it. */
const LAST_MOMENT = 8.64e15
export const date = only<string>(
  value => typeof value === 'string' && Math.abs(Date.parse(value)) <= LAST_MOMENT,
)
export const atUri = only<string>(
  value => typeof value === 'string' && /^at:\/\/[^/\s]+(\/[^/\s]+){0,2}$/.test(value),
)
export const size = only<number>(value => Number.isFinite(value) && (value as number) > 0)
/** A place in a text. */
export const place = only<number>(value => Number.isSafeInteger(value) && (value as number) >= 0)

/** Ids are texts here; some answers count them. */
export const id: Read<string> = value =>
  (typeof value === 'string' && value) || Number.isFinite(value) ? String(value) : undefined

/** Also from its text, as databases write sums. */
export const number: Read<number> = value => {
  const known = typeof value === 'string' && value.trim() ? Number(value) : value
  return Number.isFinite(known) ? (known as number) : undefined
}

export const whole: Read<number> = value => {
  const known = number(value)
  return Number.isSafeInteger(known) ? known : undefined
}

/** Nothing costs less than nothing. */
export const price: Read<number> = value => {
  const known = number(value)
  return known === undefined || known < 0 ? undefined : known
}

/** Three letters, whatever they stand for. Services write them small, too: two sums of one currency are one. */
export const currency: Read<string> = value =>
  typeof value === 'string' && /^[a-z]{3}$/i.test(value) ? value.toUpperCase() : undefined

/** Services count things as they come and go, and can end up below nothing. */
export const count: Read<number> = value => {
  const known = number(value)
  return known === undefined ? undefined : Math.max(0, Math.trunc(known))
}

/** An account whose handle can't be relied on is shown without one. */
export const handle: Read<string> = value =>
  typeof value === 'string' && isHandle(value) ? value : 'handle.invalid'

/** What can't be read is something else then. */
export const or = <T, Otherwise extends NoInfer<T> | null>(
  read: Read<T>,
  otherwise: Otherwise,
): Sure<NoInfer<T> | (null extends Otherwise ? null : never)> =>
  Object.assign((value: unknown) => read(value) ?? (otherwise as never), {isNeeded: false})

/** Money of which nobody says what it is counts as dollars. */
export const currencyOrUsd = or(currency, 'USD')

/** There may be none; something else than a record is still no record. */
export const orNone =
  <T>(read: Read<T>): Read<T | null> =>
  value =>
    (value ?? null) === null ? null : read(value)

/** A record that lacks it is of no use. */
export const need = <T>(read: Read<T>): Sure<T> =>
  Object.assign((value: unknown) => read(value), {isNeeded: true})

/** Hears of records that can't be read: how many of how many. */
export const tellLeftOut = createSlot<[leftOut: number, of: number], void>('tellLeftOut', undefined)

/** What can't be used is left out, and the rest stays. */
export const list =
  <T>(read: Read<T>): Read<T[]> =>
  value => {
    if (!Array.isArray(value)) return
    const items = value.map(read)
    if (items.every((item, at) => item === value[at] && item !== undefined)) return value
    const known = items.filter(item => item !== undefined)
    if (known.length < items.length) tellLeftOut(items.length - known.length, items.length)
    return known
  }

/** A list of which nothing at all may be told, when it is empty. */
export const rows =
  <T>(read: Read<T>): Read<T[]> =>
  value =>
    (value ?? null) === null ? [] : list(read)(value)

/** Records by name, such as those of several accounts. */
export const map =
  <T>(read: Read<T>): Read<Record<string, T>> =>
  value => {
    if (!isRecord(value)) return
    const all = Object.entries(value).map(([name, item]) => [name, read(item)] as const)
    const known = all.filter((one): one is [string, T] => one[1] !== undefined)
    if (known.length < all.length) tellLeftOut(all.length - known.length, all.length)
    return Object.fromEntries(known)
  }

/** Words of which a later version may know more: any text is one. */
type Loose<T> = T extends string
  ? string
  : T extends boolean
    ? boolean
    : T extends object
      ? {[Field in keyof T]: Loose<T[Field]>}
      : T

/** What the type promises is sure to be there. */
type Row<T> = {
  [Field in keyof T as string extends Field ? never : Field]-?: object extends Pick<T, Field>
    ? Read<Loose<T[Field]>>
    : Sure<Loose<T[Field]>>
}

export interface Reader<T> extends Read<T> {
  /** For the records that hold more. */
  readonly fields: Row<T>
}

/**
 * The reader of a kind of record. It stands beside the type and has a reader for each of its fields: what can
 * be missing is left out where it is wrong, and for everything else the field says what happens.
 *
 *     interface Gift { id: string; name: string; note?: string }
 *     const readGift = row<Gift>({id: need(id), name: or(text, ''), note: text})
 */
export function row<T extends object>(fields: Row<T>): Reader<T> {
  const readers = Object.entries(fields) as [string, Read | Sure<unknown>][]
  const needed = readers.flatMap(([name, read]) =>
    'isNeeded' in read && read.isNeeded ? name : [],
  )
  return Object.assign(record<Record<string, unknown>>(fields, needed) as Read<T>, {fields})
}

type OptionalOf<Fields> = {
  [Field in keyof Fields]: Fields[Field] extends Sure<unknown> ? never : Field
}[keyof Fields]
type Had<Fields> = {
  [Field in Exclude<keyof Fields, OptionalOf<Fields>>]: Fields[Field] extends Read<infer T>
    ? T
    : never
} & {[Field in OptionalOf<Fields>]?: Fields[Field] extends Read<infer T> ? T : never}

/** For what has no name: whatever stands around records. `having({orders: or(list(readOrder), [])})`. */
export function having<Fields extends Record<string, Read>>(fields: Fields): Read<Had<Fields>> {
  return row<Record<string, unknown>>(fields as never) as Read<Had<Fields>>
}

/** For records of which some have their id under "_id". */
export const withId = <T extends object>(read: Reader<T>): Reader<T> =>
  Object.assign(
    (value: unknown) => {
      if (isRecord(value) && !value.id && value._id) value.id = value._id
      return read(value)
    },
    {fields: read.fields},
  )

/** As much of a record as is there. What isn't is left out: as undefined it would win over a default. */
export function some<T extends object>({fields}: Reader<T>): Read<Partial<T>> {
  const readers = Object.entries(fields) as [string, Read][]
  return value => {
    if (!isRecord(value)) return
    for (const [name, read] of readers) {
      const known = orNone(read)(value[name]) ?? undefined
      if (known === undefined) delete value[name]
      else value[name] = known
    }
    return value as Partial<T>
  }
}

/** A record without one of the needed fields is of no use; any other field that is wrong is left out. */
export function record<T extends object = Record<string, unknown>>(
  fields: Fields<T>,
  needed: NoInfer<keyof Fields<T>>[] = [],
): Read {
  const readers = Object.entries(fields) as [string, Read][]
  return value => {
    if (!isRecord(value)) return
    for (const [name, read] of readers) {
      const known = read(value[name])
      if (known !== value[name]) value[name] = known
    }
    return needed.every(name => value[name as string] !== undefined) ? value : undefined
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
