import type {SavedPaymentMethod} from '@/lib/money/api/payments'

export type SavedCard = SavedPaymentMethod

/** "Visa •••• 4242". `fallback` stands for a brand that isn't known. */
export function cardName({cardBrand, cardLast4}: SavedCard, fallback: string): string {
  const name = cardBrand ? cardBrand[0].toUpperCase() + cardBrand.slice(1) : fallback
  return cardLast4 ? `${name} •••• ${cardLast4}` : name
}

/** "03/27", or nothing. */
export const cardExpiry = ({cardExpMonth, cardExpYear}: SavedCard): string =>
  cardExpMonth && cardExpYear
    ? `${String(cardExpMonth).padStart(2, '0')}/${String(cardExpYear).slice(-2)}`
    : ''

/** A card is good until its month is over. */
export const isCardExpired = ({cardExpMonth, cardExpYear}: SavedCard, now = new Date()) =>
  !!cardExpMonth && !!cardExpYear && new Date(cardExpYear, cardExpMonth, 1) <= now
