import {fmtNum} from '@/lib/numbers/short'

/** A figure as a store's head writes it: 999, 1.3K, 1.5M. */
export const storeCount = fmtNum
