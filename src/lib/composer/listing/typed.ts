import {latinDigits, readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {readPrice, withoutOpenEnd} from '@/lib/shop/listings/rules'

/** What was typed into a price field, for the listing: "" for nothing, "0" for what is no price. */
export const typedPrice = (text: string, currency: string | undefined) =>
  text.trim() === '' ? '' : writeNumber(readPrice(withoutOpenEnd(text), currency)) || '0'

const MAX_COUNT = 100_000

/** A whole number of at least one. */
export const typedCount = (text: string) =>
  Math.min(MAX_COUNT, Math.max(1, Math.floor(readNumber(text) ?? 1)))

/** Grams are natural behind the mark: 1.250 is one and a quarter kilos, never a thousand. */
export function typedWeight(text: string): string {
  const plain = latinDigits(text).replace(/\s/g, '')
  const kilos = /^\d+[.,]\d+$/.test(plain) ? Number(plain.replace(',', '.')) : readNumber(plain)
  return kilos && kilos > 0 ? String(kilos) : ''
}
