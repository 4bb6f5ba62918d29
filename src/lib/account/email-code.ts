import {latinDigits} from '@/lib/numbers/read'

const FORM = /^[A-Z2-7]{5}-[A-Z2-7]{5}$/

/** A mailed code as it is typed: two groups with a hyphen. What is too long stays, so that it shows. */
export function normalizeCode(text: string): string {
  const signs = latinDigits(text)
    .toUpperCase()
    .replace(/[^A-Z2-7]/g, '')
  return signs.length > 5 ? `${signs.slice(0, 5)}-${signs.slice(5)}` : signs
}

export const isValidCode = (text: string) => FORM.test(text)
