import {roundTo} from '@/lib/numbers/write'

/** The smallest coin that people still pay with, where that is not a cent. */
const SMALLEST_COIN: {[currency: string]: number | undefined} = {
  CHF: 0.05,
  DZD: 1,
  JPY: 1,
  MAD: 0.5,
  MRU: 1,
  XAF: 1,
  XOF: 1,
}
const CENT = 0.01

export const coinOf = (currency = '') => SMALLEST_COIN[currency.trim().toUpperCase()] ?? CENT

/** The least that can be paid in coins and is not below the amount. */
export function upToCoin(amount: number, currency: string | undefined): number {
  const coin = coinOf(currency)
  const price = roundTo(amount)
  return coin === CENT ? price : roundTo(Math.ceil(roundTo(price / coin, 4)) * coin)
}
