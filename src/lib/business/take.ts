import {latinDigits} from '@/lib/numbers/read'

/** The price that a seller typed, to the cent. A comma is always the decimal mark. */
export function parseTake(text: string): number | null {
  const typed = latinDigits(text).replace(/,/g, '.').trim()
  if (!/^\+?(?:\d+\.?\d*|\.\d+)$/.test(typed)) return null
  const value = Number(typed)
  return Number.isFinite(value) ? Math.floor(value * 100 + 0.5) / 100 : null
}
