/*
 * Picks the one short text that a shop tile carries. Both resolvers go down a fixed ladder and
 * stop at the first rung that yields a text: a discount, then a rounded count of sales or
 * bookings, then a translated word for the condition or mode. Products have a rung before these,
 * for being sold out. Null means that the tile has no tag.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {SMALLEST_DISCOUNT} from '@/lib/shop/limits'

type Translate = (message: MessageDescriptor) => string

interface Priced {
  price: number | string | null
  compareAtPrice?: number | null
}

export interface ProductTagInput extends Priced {
  /** 0 or nothing is sold out: for a stock that is not counted, give -1. */
  stock?: number | null
  status?: string
  saleCount?: number | null
  condition?: string
}

export interface ServiceTagInput extends Priced {
  bookingCount?: number | null
  serviceMode?: string
}

/** A count in round figures, from 5 on: "5+", "40+", "300+", "12k+". */
export function thresholdLabel(count: number): string | undefined {
  if (count >= 1000) return `${Math.floor(count / 1000)}k+`
  // Steps run from large to small because the first that fits wins. Only 100 and 10 count in
  // multiples: 340 gives "300+" and 47 gives "40+", but 730 gives "500+" and 70 gives "50+".
  const step = [500, 100, 50, 10, 5].find(step => count >= step)
  if (!step) return
  const isRow = step === 100 || step === 10
  return `${isRow ? Math.floor(count / step) * step : step}+`
}

function discountTag({price, compareAtPrice: former}: Priced): string | undefined {
  // Number(null) is 0, which would pass for a discount of 100%.
  if (price === null) return
  const now = Number(price)
  // The negated comparison also stops a price that reads as NaN; `former <= now` would let it
  // through.
  if (typeof former !== 'number' || !Number.isFinite(former) || !(former > now)) return
  const percent = Math.round(((former - now) / former) * 100)
  return percent >= SMALLEST_DISCOUNT ? `-${percent}%` : undefined
}

const CONDITIONS: Partial<Record<string, MessageDescriptor>> = {
  used: msg`Used`,
  refurbished: msg`Refurbished`,
  digital: msg`Digital`,
}
const MODES: Partial<Record<string, MessageDescriptor>> = {
  remote: msg`Remote`,
  phone: msg`By phone`,
}

const wordOf = (words: typeof MODES, key: string | undefined, translate: Translate) => {
  // Own keys only, so that a key such as "constructor" finds no inherited member.
  const word = key !== undefined && Object.hasOwn(words, key) ? words[key] : undefined
  return word ? translate(word) : null
}

/** The one word on a product's tile. */
export function resolveProductTag(input: ProductTagInput, translate: Translate): string | null {
  if (input.status === 'sold_out' || !input.stock) return translate(msg`Sold out`)
  const discount = discountTag(input)
  if (discount) return discount
  const salesLabel = thresholdLabel(input.saleCount ?? 0)
  if (salesLabel) return translate(msg`${salesLabel} sold`)
  return wordOf(CONDITIONS, input.condition, translate)
}

/** The one word on a service's tile. */
export function resolveServiceTag(input: ServiceTagInput, translate: Translate): string | null {
  const discount = discountTag(input)
  if (discount) return discount
  const label = thresholdLabel(input.bookingCount ?? 0)
  if (label) return translate(msg`${label} booked`)
  return wordOf(MODES, input.serviceMode, translate)
}
