import {decimalsOf} from '@/lib/numbers/read'
import {roundTo} from '@/lib/numbers/write'

export interface Sum {
  amount: number
  currency: string
}

/** An amount that was reckoned, as exactly as its currency is written. */
export const roundMoney = (amount: number, currency: string) =>
  roundTo(amount, decimalsOf(currency))

/** Amounts of different currencies are never added up: one sum for each, in the order they come in. */
export function sumByCurrency(amounts: Iterable<Sum>): Sum[] {
  const sums = new Map<string, number>()
  for (const {amount, currency} of amounts) {
    sums.set(currency, roundMoney((sums.get(currency) ?? 0) + amount, currency))
  }
  return [...sums].map(([currency, amount]) => ({currency, amount}))
}
