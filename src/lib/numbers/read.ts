const DIGITS = /[\u0660-\u0669\u06F0-\u06F9]/g

/** The Arabic grouping mark, and the direction marks that keyboards and pasted texts bring along. */
const SILENT = /[\u066C\u200E\u200F\u061C\u2066-\u2069]/g

const plain = (text: string) =>
  text.replace(DIGITS, digit => String(digit.charCodeAt(0) & 15)).replace(SILENT, '')

/** Arabic and Persian digits as Latin ones, the Arabic decimal mark as ".", and no marks that say nothing. */
export const latinDigits = (text: string): string => plain(text).replace(/\u066B/g, '.')

/** The Arabic decimal mark is never one of thousands. */
const TYPED = /^(\d+|\d{1,3}(?:[.,]\d{3})+)(?:[.,](\d{1,2})|\u066B(\d+))?$/
const FRACTION = /^(0)[.,](\d+)$/

/** Their prices have three decimals: 9.000 is nine dinars. Before them, thousands have the other mark. */
const OF_THOUSANDTHS = new Set(['BHD', 'JOD', 'KWD', 'LYD', 'OMR', 'TND'])
const THOUSANDTHS = /^(\d+|\d{1,3}(?:,\d{3})+(?=\.)|\d{1,3}(?:\.\d{3})+(?=,))[.,](\d{3,})$/

/** How exactly its amounts are written. */
export const decimalsOf = (currency: string) =>
  OF_THOUSANDTHS.has(currency.trim().toUpperCase()) ? 3 : 2

/** Where these are spent, the comma stands between thousands: 1,500 is fifteen hundred dinars. */
const WITH_COMMAS = new Set(['BHD', 'JOD', 'KWD', 'OMR'])
const THOUSANDS = /^[1-9]\d{0,2},\d{3}$/

/**
 * The number that a person typed, or nothing: 12,5 and 12.5, 1 234,50 and 1,234.50, ١٢٫٥. One or two
 * digits behind the last mark are decimals; three are a group of thousands, except behind a lone zero, and
 * in an amount of a `currency` that has three decimals.
 */
export function readNumber(text: string, currency = ''): number | undefined {
  const [, sign, digits] = /^([-\u2212+]?)(.*)$/.exec(plain(text).replace(/\s/g, '')) ?? []
  const code = currency.toUpperCase()
  // Between Arabic digits the comma is a decimal mark: ٢,٥٠٠ is two and a half.
  const isGrouped = WITH_COMMAS.has(code) && THOUSANDS.test(digits) && text.search(DIGITS) < 0
  const long = OF_THOUSANDTHS.has(code) && !isGrouped ? THOUSANDTHS : FRACTION
  const [, whole, ...decimals] = long.exec(digits) ?? TYPED.exec(digits) ?? []
  if (!whole) return undefined
  const value = Number(`${whole.replace(/[.,]/g, '')}.${decimals.join('')}`)
  return sign === '-' || sign === '\u2212' ? -value : value
}

/** The number that a text begins with: 12 of "12 pieces", and of "12." on the way to its decimals. */
export function leadingNumber(text: string, currency?: string): number | undefined {
  // The digits stay as they were typed: they tell what a comma between them means.
  const [typed = ''] = /^\s*\p{Nd}[\p{Nd}.,\u066B\s]*/u.exec(text.replace(SILENT, '')) ?? []
  return readNumber(typed.replace(/[.,\u066B\s]+$/, ''), currency)
}
