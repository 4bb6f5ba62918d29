import {formatPrice} from '@/lib/currency/currency'

/** Whole amounts without decimals, others with as many as they need. */
export const money = (amount: number, currency: string | null | undefined) =>
  formatPrice(amount, currency, {
    minimumFractionDigits: 0,
    maximumFractionDigits: Number.isInteger(amount) ? 0 : 2,
  })
