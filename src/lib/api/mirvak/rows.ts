import {MirvakApiError} from './client'

/** A list of the backend in the form that the app relies on: rows without what they need are left out. */
export function readRows<Row extends object>(rows: unknown, needed: (keyof Row)[]): Row[] {
  if (!Array.isArray(rows)) throw new MirvakApiError('Not a list', 0, 'NETWORK_ERROR')
  return rows.filter(row => needed.every(name => (row?.[name] ?? undefined) !== undefined))
}
