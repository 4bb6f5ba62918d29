import {readNumber} from '@/lib/numbers/read'

/** Digits of every script with the marks and blanks between them. */
const LEADING =
  /^[\s\u200E\u200F\u061C\u2066-\u2069]*(\d|[\u0660-\u0669\u06F0-\u06F9])[\d\u0660-\u0669\u06F0-\u06F9.,\u066B\u066C\s]*/

/** The price that a seller typed, in cents; nothing for what is no amount above 0. */
export function readAmountCents(text: string): number | undefined {
  const [typed = ''] = LEADING.exec(text) ?? []
  const amount = readNumber(typed.replace(/[.,\s]+$/, ''))
  const cents = Math.round((amount ?? 0) * 100)
  return cents > 0 ? cents : undefined
}
