import {MIRVAK_SERVICE} from '@/atproto/services'
import {isSameOrigin, parseUrl} from '@/lib/links/urls'

const HISTORY_LENGTH = 5

/** The address of the hosting service that was typed; an empty field means the own one. */
export function readServiceAddress(typed: string): string {
  const address = typed.trim().toLowerCase()
  if (!address) return MIRVAK_SERVICE
  if (/^https?:\/\//.test(address)) return address
  return /^localhost(:|$)/.test(address) ? `http://${address}` : `https://${address}`
}

/** The newest address comes first; one that is known keeps its place. */
export const rememberAddress = (history: string[], address: string) =>
  history.includes(address) ? history : [address, ...history.slice(0, HISTORY_LENGTH - 1)]

/** The same address for the same service: accounts keep theirs with a slash at the end. */
export const toServiceUrl = (address: string) =>
  isSameOrigin(address, MIRVAK_SERVICE) ? MIRVAK_SERVICE : address.replace(/\/+$/, '')

/** The service's name as people know it, or the address itself while it is none. */
export const hostOf = (address: string) =>
  parseUrl(address)?.host || address.replace(/^https?:\/\//, '')

const LOOPBACK = /^(localhost|127(\.\d+){3}|\[::1\])$/

/** On such an address anybody on the way could read the password. */
export function isReadableOnTheWay(address: string): boolean {
  const url = parseUrl(address)
  return url?.protocol === 'http:' && !LOOPBACK.test(url.hostname)
}
