import {latinDigits} from '@/lib/numbers/read'
import {createFullHandle} from '@/lib/strings/handles'
import {phoneSignInIdentifier} from '@/lib/strings/phone-number'

/** Direction marks: they come along with a name that was copied. */
const UNSEEN = /[\u200E\u200F\u202A-\u202E\u2066-\u2069]/g

/** What somebody typed as their name, number or address, as the hosting service knows it. */
export const readIdentifier = (typed: string) =>
  phoneSignInIdentifier(typed.toLowerCase().replace(UNSEEN, '').trim().replace(/^@/, ''))

/** A phone number without its country's code. Nobody is known by it. */
export const isNationalNumber = (identifier: string) =>
  /^\(?\d[\d\s().-]{5,}$/.test(latinDigits(identifier))

/** A bare name is one of the service's own: it gets the service's first domain. */
export function completeIdentifier(identifier: string, domains: readonly string[] = []): string {
  const [first] = domains
  const isBare = !/[@.]/.test(identifier) && !domains.some(domain => identifier.endsWith(domain))
  return first && isBare ? createFullHandle(identifier, first) : identifier
}
