import {roundTo} from '@/lib/numbers/write'

export interface Sum {
  amount: number
  currency: string
}

/** Amounts of different currencies are never added up: one sum for each, in the order they come in. */
export function sumByCurrency(amounts: Iterable<Sum>): Sum[] {
  const sums = new Map<string, number>()
  for (const {amount, currency} of amounts) {
    sums.set(currency, roundTo((sums.get(currency) ?? 0) + amount))
  }
  return [...sums].map(([currency, amount]) => ({currency, amount}))
}
