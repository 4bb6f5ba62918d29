import {leadingNumber} from '@/lib/numbers/read'

/** The price that a seller typed, in cents; nothing for what is no amount above 0. */
export function readAmountCents(text: string, currency: string | undefined): number | undefined {
  const cents = Math.round((leadingNumber(text, currency) ?? 0) * 100)
  return cents > 0 ? cents : undefined
}
