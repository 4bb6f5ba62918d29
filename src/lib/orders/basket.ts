import {type Sum, sumByCurrency} from '@/lib/currency/sums'
import {isCounted} from '@/lib/shop/stock'
import type {BasketItem} from '@/lib/trade/api/types'

export type LineProblem = 'unavailable' | 'oversold'

/** What keeps a line from being bought as it stands. */
export function lineProblem({
  quantity,
  product: {status, stock},
}: Pick<BasketItem, 'quantity'> & {
  product: {status?: string; stock?: number | null}
}): LineProblem | undefined {
  if (status && status !== 'active') return 'unavailable'
  return isCounted(stock) && stock < quantity ? 'oversold' : undefined
}

export interface BasketTotals {
  sums: Sum[]
  /** Pieces, not lines. */
  itemCount: number
  hasProblem: boolean
}

export const basketTotals = (items: BasketItem[]): BasketTotals => ({
  sums: sumByCurrency(
    items.map(({quantity, product}) => ({
      amount: Number(product.price) * quantity,
      currency: product.currency,
    })),
  ),
  itemCount: items.reduce((count, {quantity}) => count + quantity, 0),
  hasProblem: items.some(item => lineProblem(item)),
})
