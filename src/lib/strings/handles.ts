import {HANDLE_SUFFIX} from '@/atproto/services'
import {forceLTR} from './text'

/** The longest first part of a handle on a hosting service. */
export const MAX_SERVICE_HANDLE_LENGTH = 18

const DOMAIN = /^(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z](?:[a-z\d-]{0,61}[a-z\d])?$/i

/**
 * For a handle made of any text; the app's own road is `toLatinName`, which lets the checks say what is
 * wrong.
 */
export function makeValidHandle(text: string): string {
  return text
    .slice(0, MAX_SERVICE_HANDLE_LENGTH)
    .toLowerCase()
    .replace(/^[^a-z\d]+/, '')
    .replace(/[^a-z\d-]/g, '')
}

/** What is typed as a new username: without its accents, as é becomes e. */
export const toLatinName = (typed: string) =>
  typed
    .trim()
    .replace(/^@/, '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()

export function createFullHandle(name = '', domain = ''): string {
  return `${name.replace(/\.+$/, '')}.${domain.replace(/^\.+/, '')}`
}

export const isInvalidHandle = (handle: string) => handle === 'handle.invalid'

export function sanitizeHandle(handle: string, prefix = '', wrap = true): string {
  if (isInvalidHandle(handle)) return '⚠Invalid Handle'
  const shown = prefix + handle.toLowerCase()
  return wrap ? forceLTR(shown) : shown
}

/** Own people go by their bare name, others by their whole handle. */
export function displayHandle(handle: string, prefix = '@', wrap = true): string {
  const lower = handle.toLowerCase()
  const isOwn = HANDLE_SUFFIX !== '' && lower.endsWith(HANDLE_SUFFIX)
  return sanitizeHandle(isOwn ? lower.slice(0, -HANDLE_SUFFIX.length) : handle, prefix, wrap)
}

export interface HandleChecks {
  handleChars: boolean
  hyphenStartOrEnd: boolean
  frontLengthNotTooShort: boolean
  frontLengthNotTooLong: boolean
  totalLength: boolean
  overall: boolean
}

/** Each check is true when it passes. */
export function validateServiceHandle(name: string, domain: string): HandleChecks {
  const full = createFullHandle(name, domain)
  const checks = {
    handleChars: !name || (DOMAIN.test(full) && !name.includes('.')),
    hyphenStartOrEnd: !name.startsWith('-') && !name.endsWith('-'),
    frontLengthNotTooShort: name.length >= 3,
    frontLengthNotTooLong: name.length <= MAX_SERVICE_HANDLE_LENGTH,
    totalLength: full.length <= 253,
  }
  return {...checks, overall: Object.values(checks).every(Boolean)}
}

/** Whoever deleted their account keeps this handle in the lists of others. */
export const isDeletedAccount = ({handle}: {handle: string}) => handle === 'missing.invalid'
