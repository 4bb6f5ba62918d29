import {roundTo} from '@/lib/numbers/write'

/** Arabic and Persian digits as Latin ones, and every mark between digits as a point. */
export const toAsciiDigits = (text: string): string =>
  text
    .replace(/[\u0660-\u0669\u06F0-\u06F9]/g, digit => String(digit.charCodeAt(0) & 15))
    .replace(/[\u066B\u066C,]/g, '.')

/** What is left of a typed amount while one types: digits, one point, at most two decimals. */
export function sanitizeAmount(text: string): string {
  const [whole, ...rest] = toAsciiDigits(text)
    .replace(/[^0-9.]/g, '')
    .split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole
}

/** All of a balance as text for a field: never a cent more than there is, and none less. */
export function wholeAmount(max: number): string {
  // 4.35 × 100 is a little less than 435: that error goes before the rest is cut off.
  return max > 0 ? String(Math.floor(roundTo(max * 100, 4)) / 100) : ''
}
