import {latinDigits} from '@/lib/numbers/read'

/** For the phone's dialler: digits, and a plus before them. Nothing else of what somebody wrote gets there. */
export function telUri(phone: string): string {
  const written = latinDigits(phone).replace(/[^\d+]/g, '')
  return `tel:${written.startsWith('+') ? '+' : ''}${written.replaceAll('+', '')}`
}
