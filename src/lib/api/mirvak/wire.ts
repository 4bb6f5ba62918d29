import {ifWritten, isRecord, jsonOf} from '@/base/values'

/** Records of the backend carry snake case names, and at some paths the app's own ones. */
export type Wire = Record<string, unknown>

/** For what reads its fields by itself, since they can have either name. */
export const readWire = (value: unknown): Wire | undefined => (isRecord(value) ? value : undefined)

/** All that came with a record, also what its type has no name for; nothing of what is none. */
export const wireOf = (value: unknown): Wire => readWire(value) ?? {}

const snakeName = (name: string) => name.replace(/[A-Z]/g, letter => `_${letter.toLowerCase()}`)

/** The first value that is there. */
export function firstOf(wire: Wire, ...names: string[]): unknown {
  for (const name of names) if (wire[name] !== undefined && wire[name] !== null) return wire[name]
}

/** The field under its snake case name, else under its own. */
export const fieldOf = (wire: Wire, name: string): unknown => firstOf(wire, snakeName(name), name)

/** The named fields that are set, for the backend. One that is null empties the record's. */
export function toWire<Input extends object>(
  input: Input,
  names: readonly (keyof Input & string)[],
): Wire {
  const set = names.filter(name => input[name] !== undefined)
  return Object.fromEntries(set.map(name => [snakeName(name), input[name]]))
}

/** A number or nothing: also from the text of one, never from an empty text. */
export function numberOf(value: unknown): number | null {
  if (typeof value !== 'number' && (typeof value !== 'string' || !value.trim())) return null
  return Number.isFinite(Number(value)) ? Number(value) : null
}

/** Ids are texts here; some answers count them. */
export const idOf = ifWritten

/** An object, also when it travels as JSON text. */
export function objectOf(value: unknown): Wire | null {
  if (isRecord(value)) return value
  const parsed = typeof value === 'string' ? jsonOf(value) : undefined
  return isRecord(parsed) ? parsed : null
}

/** The texts of a list, also when it travels as JSON text; nothing of anything else. */
export function textsOf(value: unknown): string[] {
  const list = typeof value === 'string' ? jsonOf(value) : value
  if (!Array.isArray(list)) return []
  return list
    .filter(one => (one ?? null) !== null)
    .map(String)
    .filter(Boolean)
}
