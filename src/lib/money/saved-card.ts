import type {SavedPaymentMethod} from '@/lib/money/api/payments'
import {twoDigits} from '@/lib/strings/clock'
import {upperFirst} from '@/lib/strings/text'

export type SavedCard = SavedPaymentMethod

/** "Visa •••• 4242". `fallback` stands for a brand that isn't known. */
export function cardName({cardBrand, cardLast4}: SavedCard, fallback: string): string {
  const name = cardBrand ? upperFirst(cardBrand) : fallback
  return cardLast4 ? `${name} •••• ${cardLast4}` : name
}

/** "03/27", or nothing. */
export const cardExpiry = ({cardExpMonth, cardExpYear}: SavedCard): string =>
  cardExpMonth && cardExpYear ? `${twoDigits(cardExpMonth)}/${String(cardExpYear).slice(-2)}` : ''

/** A card is good until its month is over. */
export const isCardExpired = ({cardExpMonth, cardExpYear}: SavedCard, now = new Date()) =>
  !!cardExpMonth && !!cardExpYear && new Date(cardExpYear, cardExpMonth, 1) <= now
