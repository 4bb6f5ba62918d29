import type {Read} from '@/atproto/lexicon/read'
import {MirvakApiError} from './client'
import {isRecord} from './wire'

/** A list of the backend in the form that the app relies on: rows without what they need are left out. */
export function readRows<Row extends object>(rows: unknown, needed: (keyof Row)[]): Row[] {
  if (!Array.isArray(rows)) throw new MirvakApiError('Not a list', 0, 'NETWORK_ERROR')
  return rows.filter(row => needed.every(name => (row?.[name] ?? undefined) !== undefined))
}

/** Reads records of which some have their id under "_id". */
export const withId =
  (read: Read): Read =>
  value => {
    if (isRecord(value) && !value.id && value._id) value.id = value._id
    return read(value)
  }
