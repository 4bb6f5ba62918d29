import {roundTo} from '@/lib/numbers/write'

/** Kitchens reckon in whole cents, people in the currency's own unit. */
export const toCents = (amount: number) => roundTo(amount * 100, 0)
export const fromCents = (cents: number) => cents / 100
