import {latinDigits} from '@/lib/numbers/read'
import {openOutside} from '@/platform/links'

/** For the phone's dialler: digits, and a plus before them. Nothing else of what somebody wrote gets there. */
export function telUri(phone: string): string {
  const written = latinDigits(phone).replace(/[^\d+]/g, '')
  return `tel:${written.startsWith('+') ? '+' : ''}${written.replaceAll('+', '')}`
}

/**
 * Rings up who gave a number as it is dialled in `country`, where that is known: from abroad the same digits reach a
 * stranger, or nobody.
 */
export async function callPhone(phone: string, country?: string | null): Promise<void> {
  const uri = telUri(phone)
  if (!country || uri.includes('+')) return openOutside(uri)
  // The tables behind it are large.
  const {normalizePhone} = await import('@/lib/numbers/phone')
  const whole = normalizePhone(uri.slice('tel:'.length), [country])
  return openOutside(whole ? telUri(whole) : uri)
}
