import {DAY} from '@/base/time'
import {formatterOf, writePrice} from '@/lib/currency/currency'
import {roundMoney} from '@/lib/currency/sums'
import type {Payout, PayoutRecovery} from '@/lib/money/api/payouts'
import {dateFormat} from '@/locale/date-format'
import {getLocales} from '@/locale/device'

/** What a payout comes to for the seller. An amount never stands with the currency of the other one. */
export const shownAmount = ({amount, currency, amountSellerCurrency, sellerCurrency}: Payout) =>
  typeof amountSellerCurrency === 'number' && sellerCurrency
    ? {amount: amountSellerCurrency, currency: sellerCurrency}
    : {amount, currency: currency || 'USD'}

const FOUR_DECIMALS = {minimumFractionDigits: 4, maximumFractionDigits: 4}

/** With the decimal mark of the prices beside it. */
export const rateText = (rate: number) =>
  formatterOf(getLocales()[0]?.languageTag || 'en-US', FOUR_DECIMALS).format(rate)

/** "≈ $100.00 @ 10.0000", for a payout that was made in another currency than the seller's. */
export function exchangeText(payout: Payout): string | undefined {
  const {amountSellerCurrency, platformAmount, sellerCurrency, platformCurrency} = payout
  if (typeof amountSellerCurrency !== 'number' || typeof platformAmount !== 'number') return
  if (sellerCurrency === platformCurrency) return
  const rate = payout.exchangeRate ? ` @ ${rateText(payout.exchangeRate)}` : ''
  // The mark before an Arabic sum would draw the rate to its other side.
  const sum = writePrice(platformAmount, platformCurrency || 'USD').replace(/^\u200f/, '')
  return `≈ ${sum}${rate}`
}

export const isByProcessor = ({source, stripePayoutId}: Payout) =>
  source === 'stripe' || Boolean(stripePayoutId)

/** A day as the phone writes it; nothing for what is none. */
export function dayOf(time?: string | null): string {
  const date = new Date(time ?? Number.NaN)
  if (Number.isNaN(date.getTime())) return ''
  return dateFormat(getLocales()[0]?.languageTag, {}).format(date)
}

/** Whole days until something is released, the last one included. */
export const daysUntil = (releaseAt: Date, now: Date): number =>
  Math.max(0, Math.ceil((releaseAt.getTime() - now.getTime()) / DAY))

type Hold = NonNullable<PayoutRecovery['holds']>[number]

/** What is held back, in each currency: as a reserve, and for every other reason. */
export function holdSums(holds: Hold[]): {currency: string; reserve: number; other: number}[] {
  const sums = new Map<string, {currency: string; reserve: number; other: number}>()
  for (const {reason, amount, currency} of holds) {
    const sum = sums.get(currency) ?? {currency, reserve: 0, other: 0}
    const group = reason === 'rolling_reserve' ? 'reserve' : 'other'
    sum[group] = roundMoney(sum[group] + amount, currency)
    sums.set(currency, sum)
  }
  return [...sums.values()]
}
