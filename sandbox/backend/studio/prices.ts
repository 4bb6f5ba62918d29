import {roundTo} from '@/lib/numbers/write'
import {upToCoin} from '@/lib/trade/coins'

/** The part of a price that the platform keeps. */
const FEE = 0.1

/** What guests pay so that the owner gets `take`, and the way back. */
export const priceFor = (take: number, currency?: string) => upToCoin(take / (1 - FEE), currency)
export const takeFrom = (price: number) => roundTo(price * (1 - FEE))
