import {readNumber} from '@/lib/numbers/read'
import {MAX_TITLE} from '@/lib/shop/limits'

/** The amount that somebody typed as a price, or 0 when it is none. */
export function readPrice(text: string, currency: string | undefined): number {
  const price = readNumber(text, currency) ?? 0
  return price > 0 && Number.isFinite(price) ? price : 0
}

/** A price that is being typed: on the way from 12 to 12.5 it is still 12. */
export const withoutOpenEnd = (typed: string) => typed.replace(/[.,\u066B]\s*$/, '')

/** A listing's title as the backend takes it. No character is cut in two. */
export const listingTitle = (title: string) =>
  title
    .trim()
    .slice(0, MAX_TITLE)
    .replace(/[\uD800-\uDBFF]$/, '')

export type ListingProblem = 'photo' | 'price' | 'price-high' | 'title'

/** The field that a refusal of the backend speaks of, as far as its words tell. */
export function problemOfRefusal(message: unknown): ListingProblem | undefined {
  const text = String(message ?? '').toLowerCase()
  if (/photo|image/.test(text)) return 'photo'
  if (text.includes('price')) {
    const isHigh = /exceed|less than or equal|too (big|high|large)|at most/.test(text)
    return isHigh ? 'price-high' : 'price'
  }
  return text.includes('title') ? 'title' : undefined
}

/** The currency that a store sells in, if it has chosen one. */
export const shopCurrencyOf = (store?: {defaultCurrency?: string | null} | null) =>
  store?.defaultCurrency?.trim().toUpperCase() || undefined
