import {type Sum, sumByCurrency} from '@/lib/currency/sums'
import {localDateKey} from '@/lib/days'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {isGivenBack, isSale} from './paid'

/** What a day brought: the backend sums up the shop's own currency, and the orders tell of all others. */
export function soldToday(own: Sum, orders: CommerceOrder[], now: Date): Sum[] {
  const today = localDateKey(now)
  const others = orders.flatMap(order => {
    const {total: amount, currency = own.currency, status, createdAt} = order
    const isSold = isSale(order) && !isGivenBack(status) && status !== 'payment_failed'
    const isOther = currency !== own.currency && localDateKey(new Date(createdAt)) === today
    return isSold && isOther ? {amount, currency} : []
  })
  return sumByCurrency([own, ...others])
}
