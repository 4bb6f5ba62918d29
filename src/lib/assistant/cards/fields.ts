import {asWritten, isRecord} from '@/base/values'
import {readNumber} from '@/lib/numbers/read'
import type {AnswerCard} from './card'

// What a seller's card holds comes as the answer had it: each field is read where it is drawn.

/** Numbers can come as text, and an amount is read with its `currency`. */
export const asNumber = (value: unknown, currency?: string): number | undefined => {
  const number = typeof value === 'string' ? readNumber(value, currency) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined
}

export const asTexts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter(one => typeof one === 'string' && one !== '') : []

export const asRecords = (value: unknown): AnswerCard[] =>
  Array.isArray(value) ? value.filter(isRecord) : []

/** What the backend makes a product of. */
export function productArgs(card: AnswerCard) {
  const currency = asWritten(card.currency)
  return {
    title: asWritten(card.title),
    description: asWritten(card.description),
    price: asNumber(card.price, currency) ?? 0,
    stock: asNumber(card.stock) ?? 1,
    images: asTexts(card.images),
    ...(currency && {currency}),
  }
}
