import {setting} from '@/env/settings'
import {roundTo} from '@/lib/numbers/write'

/** The part of a list price that the platform keeps. */
const SELLER_FEE = Number(setting('SELLER_FEE'))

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

const coinOf = (currency = '') => SMALLEST_COIN[currency.trim().toUpperCase()] ?? CENT

/** What buyers pay so that the seller gets `take`, in coins that there are. */
export function deriveListPrice(take: number, currency: string | undefined): number {
  const coin = coinOf(currency)
  const price = roundTo(take / (1 - SELLER_FEE))
  return coin === CENT ? price : roundTo(Math.ceil(roundTo(price / coin, 4)) * coin)
}

/** The take that a list price was made from: what can be paid in coins survives the way there and back. */
export function deriveSellerTake(listPrice: number, currency: string | undefined): number {
  const coin = coinOf(currency)
  const left = roundTo(listPrice * (1 - SELLER_FEE))
  const take = roundTo(Math.floor(roundTo(left / coin, 4)) * coin)
  return deriveListPrice(take, currency) === listPrice ? take : left
}
