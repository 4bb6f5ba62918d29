const DIGITS = /[\u0660-\u0669\u06F0-\u06F9]/g

/** Arabic and Persian digits as Latin ones, the Arabic decimal mark as ".", the Arabic grouping mark dropped. */
export function latinDigits(text: string): string {
  return text
    .replace(DIGITS, digit => String(digit.charCodeAt(0) & 15))
    .replace(/\u066B/g, '.')
    .replace(/\u066C/g, '')
}

/** Blanks of every kind, and the direction marks that keyboards and pasted texts bring along. */
const UNSEEN = /[\s\u200E\u200F\u061C\u2066-\u2069]/g

const TYPED = /^(\d+|\d{1,3}(?:[.,]\d{3})+)(?:[.,](\d{1,2}))?$/
const FRACTION = /^(0)[.,](\d+)$/

/**
 * The number that a person typed, or nothing: 12,5 and 12.5, 1 234,50 and 1,234.50, ١٢٫٥. One or two
 * digits behind the last mark are decimals; three are a group of thousands, except behind a lone zero.
 */
export function readNumber(text: string): number | undefined {
  const [, sign, digits] = /^([-\u2212+]?)(.*)$/.exec(latinDigits(text).replace(UNSEEN, '')) ?? []
  const match = FRACTION.exec(digits) ?? TYPED.exec(digits)
  if (!match) return undefined
  const value = Number(`${match[1].replace(/[.,]/g, '')}.${match[2] ?? ''}`)
  return sign === '-' || sign === '\u2212' ? -value : value
}
