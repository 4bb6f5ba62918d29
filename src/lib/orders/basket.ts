import {type Sum, sumByCurrency} from '@/lib/currency/sums'
import {isDigital} from '@/lib/orders/goods'
import {isCounted} from '@/lib/shop/stock'
import type {BasketItem} from '@/lib/trade/api/types'

export type LineProblem = 'owned' | 'unavailable' | 'oversold'

/** What keeps a line from being bought as it stands. */
export function lineProblem({
  quantity,
  product,
  isOwned,
}: Pick<BasketItem, 'quantity' | 'isOwned'> & {
  product: Parameters<typeof isDigital>[0] & {status?: string; stock?: number | null}
}): LineProblem | undefined {
  const {status, stock} = product
  if (isOwned) return 'owned'
  if (status && status !== 'active') return 'unavailable'
  // One that came into the basket twice would be paid twice.
  if (isDigital(product) && quantity > 1) return 'oversold'
  return isCounted(stock) && stock < quantity ? 'oversold' : undefined
}

interface BasketTotals {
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
