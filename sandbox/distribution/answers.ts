/*
 * Gives the distribution endpoints errors with fixed statuses and codes, for the caller to throw,
 * and reads a required name.
 */
import {BackendError} from '../http/errors'
import type {Fields} from '../http/fields'

export const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')
export const missing = (what: string) => new BackendError(404, `${what} not found`, 'NOT_FOUND')
export const forbidden = (message = 'Only supervisors may do this') =>
  new BackendError(403, message, 'FORBIDDEN')

export function nameIn(fields: Fields) {
  const name = fields.text('name').trim()
  // Checked after trimming, so spaces alone are no name.
  if (!name) throw invalid('A name is needed')
  return name
}
