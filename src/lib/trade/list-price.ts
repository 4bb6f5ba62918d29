import {setting} from '@/env/settings'
import {roundTo} from '@/lib/numbers/write'

/** The part of a list price that the platform keeps. */
const SELLER_FEE = Number(setting('SELLER_FEE'))

/** What buyers pay so that the seller gets `take`. A take in whole cents survives the way there and back. */
export const deriveListPrice = (take: number) => roundTo(take / (1 - SELLER_FEE))
export const deriveSellerTake = (listPrice: number) => roundTo(listPrice * (1 - SELLER_FEE))
