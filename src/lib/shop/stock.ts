import {latinDigits} from '@/lib/numbers/read'
import type {StockLevel} from '@/lib/shop/api/inventory'
import {FEW_LEFT} from '@/lib/shop/limits'
import type {CommerceProduct} from '@/lib/trade/api/types'

/** Stands for a stock that nobody counts. */
export const UNCOUNTED = -1

/** Where nobody says how many there are, nobody counts them. */
export const isCounted = (stock: number | null | undefined): stock is number =>
  typeof stock === 'number' && stock !== UNCOUNTED

/** Nobody can buy it: its seller says so, or the last one has gone. */
export const isOutOfStock = ({status, stock}: Pick<CommerceProduct, 'status' | 'stock'>) =>
  status === 'sold_out' || stock === 0

interface Shelved {
  condition?: string
  stock?: number | null
  saleCount?: number
}

/** A second-hand thing that there was once, whether it is sold or not: nobody gets more of it. */
export const isOnlyOne = ({condition, stock, saleCount = 0}: Shelved) =>
  (condition === 'used' || condition === 'refurbished') && (stock ?? 0) + saleCount <= 1

/** As many as one can take of a thing whose stock nobody counts. */
const MOST_AT_ONCE = 99

/** How many pieces one can take. */
export const mostOf = (stock: number | null | undefined) =>
  isCounted(stock) ? Math.max(1, Math.min(stock, MOST_AT_ONCE)) : MOST_AT_ONCE

const numberOf = (value: unknown) => {
  const number = value === null || value === '' ? Number.NaN : Number(value)
  return Number.isFinite(number) ? number : undefined
}

export const heldOf = ({onHand, stock}: Pick<StockLevel, 'onHand' | 'stock'>) =>
  numberOf(onHand ?? stock)

/** How many can still be sold: what lies there, less what is promised to open orders. */
export function computeAvailable(level: Partial<StockLevel>): number {
  const held = heldOf(level)
  if (held === undefined) return numberOf(level.available) ?? 0
  return held - (numberOf(level.committed) ?? 0)
}

export function totalsOf(levels: readonly StockLevel[]) {
  const sum = (countOf: (level: StockLevel) => number) =>
    levels.reduce((total, level) => total + countOf(level), 0)
  return {
    onHand: sum(level => heldOf(level) ?? 0),
    committed: sum(({committed = 0}) => committed),
    available: sum(computeAvailable),
  }
}

export function stockRole(stock: number): 'success' | 'warning' | 'danger' {
  if (!isCounted(stock) || stock > FEW_LEFT) return 'success'
  return stock > 0 ? 'warning' : 'danger'
}

/** With the minus of a typed text, too. */
const plain = (typed: string) => latinDigits(typed).replace(/\u2212/g, '-')

/** By how many the stock is to change: "+12", "-4", "5 boxes". Nothing where that is none. */
export const readChange = (typed: string): number | undefined =>
  Number.parseInt(plain(typed), 10) || undefined

/** A whole number from 0 on, and nothing beside it. */
export function readCount(typed: string): number | undefined {
  const digits = plain(typed).trim()
  return /^\d{1,9}$/.test(digits) ? Number(digits) : undefined
}
