import {setting} from '@/env/settings'
import {roundTo} from '@/lib/numbers/write'
import {coinOf, upToCoin} from './coins'

/** The part of a list price that the platform keeps. */
const SELLER_FEE = Number(setting('SELLER_FEE'))

/** What buyers pay so that the seller gets `take`, in coins that there are. */
export function deriveListPrice(take: number, currency: string | undefined): number {
  return upToCoin(take / (1 - SELLER_FEE), currency)
}

/** The take that a list price was made from: what can be paid in coins survives the way there and back. */
export function deriveSellerTake(listPrice: number, currency: string | undefined): number {
  const coin = coinOf(currency)
  const left = roundTo(listPrice * (1 - SELLER_FEE))
  const take = roundTo(Math.floor(roundTo(left / coin, 4)) * coin)
  return deriveListPrice(take, currency) === listPrice ? take : left
}
