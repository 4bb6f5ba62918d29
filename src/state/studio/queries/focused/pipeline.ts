import {msg} from '@lingui/core/macro'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import type {CommerceOrder} from '@/lib/trade/api/types'
import type {Language} from './figures'
import type {FocusedDashboardData} from './result'

export interface PipelineData extends FocusedDashboardData {
  orders: readonly CommerceOrder[]
}

/** How many orders stand where, as far as they are read: until the last one is there, it is "20+". */
export function pipelineOf(
  orders: readonly CommerceOrder[],
  {_}: Pick<Language, '_'>,
  isWhole = true,
): PipelineData | undefined {
  if (!orders.length) return
  const written = (count: number) => `${count}${isWhole ? '' : '+'}`
  // Goods and food share some names: each name has one tile.
  const counts = new Map<string, number>()
  for (const order of orders) {
    const label = sellerLabelOf(order)
    const name = label ? _(label) : (order.status ?? _(msg`Unknown`))
    counts.set(name, (counts.get(name) ?? 0) + 1)
  }
  return {
    hero: {label: _(msg`Total orders`), value: written(orders.length)},
    metrics: [...counts].map(([label, count]) => ({label, value: written(count)})),
    breakdowns: [],
    orders,
  }
}
