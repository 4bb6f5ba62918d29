import {isCounted} from '@/components/shop/seller-list/stock-words'
import type {StatusRole} from '@/components/theme'
import {latinDigits} from '@/lib/numbers/read'
import type {StockLevel} from '@/lib/shop/api/inventory'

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

const FEW = 5

export function stockRole(stock: number): StatusRole {
  if (!isCounted(stock) || stock > FEW) return 'success'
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
