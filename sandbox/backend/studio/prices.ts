import {roundTo} from '@/lib/numbers/write'

/** The part of a price that the platform keeps. */
const FEE = 0.1

/** What guests pay so that the owner gets `take`, and the way back. */
export const priceFor = (take: number) => roundTo(take / (1 - FEE))
export const takeFrom = (price: number) => roundTo(price * (1 - FEE))
