import {AtUri} from '../ids/at-uri'
import {isDid, isHandle} from '../ids/did'
import {graphemeLength} from '../rich-text/graphemes'
import {utf8Length} from '../rich-text/utf8'

/** Says what is wrong with a value, or nothing. */
export type Check = (value: unknown, path: string) => string | undefined

type Fields<T> = {[Field in keyof Omit<T, '$type'>]-?: Check}

export function text(limits: {bytes?: number; graphemes?: number} = {}): Check {
  const {bytes = Number.POSITIVE_INFINITY, graphemes = Number.POSITIVE_INFINITY} = limits
  return (value, path) => {
    if (typeof value !== 'string') return `${path} must be a string`
    if (value.length * 3 > bytes && utf8Length(value) > bytes) return `${path} is too long`
    if (value.length > graphemes && graphemeLength(value) > graphemes) return `${path} is too long`
  }
}

function matching(what: string, test: (value: string) => boolean): Check {
  return (value, path) =>
    typeof value === 'string' && test(value) ? undefined : `${path} must be ${what}`
}

const DATE_TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d+)?(Z|[+-]\d\d:\d\d)$/

export const dateTime = matching(
  'a date and time',
  value => DATE_TIME.test(value) && !Number.isNaN(Date.parse(value)),
)
export const did = matching('a DID', isDid)
export const handle = matching('a handle', isHandle)
export const cid = matching('a CID', value => /^[a-zA-Z0-9+=]{8,256}$/.test(value))
export const uri = matching('a URI', value => /^\w+:(\/\/)?[^\s/][^\s]*$/.test(value))
export const language = matching('a language', value => /^[a-z]{2,3}(-[a-z0-9]+)*$/i.test(value))
export const atUri = matching('an AT URI', value => {
  try {
    return Boolean(new AtUri(value))
  } catch {
    return false
  }
})

export const flag: Check = (value, path) =>
  typeof value === 'boolean' ? undefined : `${path} must be a boolean`

export function integer(min = 0, max = Number.MAX_SAFE_INTEGER): Check {
  return (value, path) =>
    Number.isInteger(value) && (value as number) >= min && (value as number) <= max
      ? undefined
      : `${path} must be a whole number from ${min} to ${max}`
}

export const anything: Check = (value, path) =>
  value === undefined ? `${path} is missing` : undefined

export function optional(check: Check): Check {
  return (value, path) => (value === undefined ? undefined : check(value, path))
}

export function list(check: Check, max = Number.POSITIVE_INFINITY): Check {
  return (value, path) => {
    if (!Array.isArray(value)) return `${path} must be a list`
    if (value.length > max) return `${path} has more than ${max} items`
    for (const [i, item] of value.entries()) {
      const problem = check(item, `${path}[${i}]`)
      if (problem) return problem
    }
  }
}

/** Every field of the type has its check; fields that the type doesn't know are let through. */
export function record<T extends object>(fields: Fields<T>): Check {
  const checks = Object.entries(fields) as [string, Check][]
  return (value, path) => {
    if (typeof value !== 'object' || value === null) return `${path} must be an object`
    for (const [name, check] of checks) {
      const problem = check((value as Record<string, unknown>)[name], `${path}.${name}`)
      if (problem) return problem
    }
  }
}

/** One of these by its `$type`. Kinds that are not listed are let through. */
export function union(kinds: Record<string, Check>): Check {
  return (value, path) => {
    const type = (value as {$type?: unknown} | null | undefined)?.$type
    if (typeof type !== 'string') return `${path} must have a $type`
    return Object.hasOwn(kinds, type) ? kinds[type](value, path) : undefined
  }
}
