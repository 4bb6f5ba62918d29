import {leadingNumber} from '@/lib/numbers/read'

/** Some leave the 0 out: ",5" is half of one. */
const MARK_FIRST = /^\s*(?=[.,\u066B])/

/** The price that a seller typed, in cents; nothing for what is no amount above 0. */
export function readAmountCents(text: string, currency: string | undefined): number | undefined {
  const cents = Math.round((leadingNumber(text.replace(MARK_FIRST, '0'), currency) ?? 0) * 100)
  return cents > 0 ? cents : undefined
}
