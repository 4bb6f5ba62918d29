import {foodOrderExtras, isFoodOrder} from '@/lib/food/order'
import {nextFoodStatus} from '@/lib/food/status'
import {isBookingOrder, isFileOrder} from '@/lib/orders/goods'
import type {SaleAction} from '@/lib/orders/moves'
import {isSale} from '@/lib/orders/paid'
import type {AnyOrderStatus, CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** Ways to get a thing in which nobody sends anything. */
const HANDED_OVER: (string | undefined)[] = ['pickup', 'digital', 'in_person']

/** The seller's next step with an order; nothing where there is none. */
export function nextStepOf(order: CommerceOrder): OrderStatus | undefined {
  const {status, confirmedAt, deliveryMethod} = order
  if (!isSale(order) || isBookingOrder(order)) return undefined
  if (isFoodOrder(order)) return nextFoodStatus(status, foodOrderExtras(order).fulfillment)
  switch (status) {
    case 'pending':
    case 'paid':
      return 'confirmed'
    case 'confirmed':
      if (!confirmedAt) return 'confirmed'
      return HANDED_OVER.includes(deliveryMethod) ? 'delivered' : 'shipped'
    case 'shipped':
      return 'delivered'
    case 'delivered':
      return 'completed'
  }
}

const TAKEN_BY: {[Next in OrderStatus]?: SaleAction} = {
  confirmed: 'confirm',
  preparing: 'confirm',
  delivered: 'paid',
}

/** The next step that none of the sale's moves takes. What was handed over is done for its seller. */
export function stepBeside(
  order: CommerceOrder,
  moves: readonly SaleAction[],
): OrderStatus | undefined {
  const next = nextStepOf(order)
  const move = next && TAKEN_BY[next]
  return next === 'completed' || (move && moves.includes(move)) ? undefined : next
}

/** Whoever has paid for a file has it. */
const FILE_FLOW: OrderStatus[] = ['paid', 'completed']

/** All that an order passes through, from what it is now on and before. One that left the road stands alone. */
export function flowOf(order: CommerceOrder): AnyOrderStatus[] {
  const {status, paymentMethod, deliveryMethod} = order
  const isCard = paymentMethod === 'stripe'
  const isFood = isFoodOrder(order)
  const isFetched = isFood
    ? foodOrderExtras(order).fulfillment === 'pickup'
    : HANDED_OVER.includes(deliveryMethod)
  const goods: OrderStatus[] = [
    isCard ? 'paid' : 'pending',
    'confirmed',
    ...(isFetched ? [] : ['shipped']),
    'delivered',
    'completed',
  ] as OrderStatus[]
  const food: OrderStatus[] = [
    isCard ? 'paid' : 'received',
    'preparing',
    'ready',
    ...(isFetched ? ['picked_up'] : ['out_for_delivery', 'delivered']),
    'completed',
  ] as OrderStatus[]
  const flow: AnyOrderStatus[] = isFood ? food : isFileOrder(order) ? FILE_FLOW : goods
  return flow.includes(status) ? flow : [status]
}
