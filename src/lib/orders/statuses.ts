/** The statuses of orders, by what their seller still has to do. Each new one gets its place here. */
export const ORDER_STATUSES: Record<OrderStep, string[]> = {
  confirm: ['pending', 'paid', 'received'],
  send: ['confirmed', 'preparing', 'ready'],
  way: ['shipped', 'out_for_delivery'],
  done: ['delivered', 'completed', 'picked_up', 'partially_refunded', 'dispute_won'],
  off: ['cancelled', 'refunded', 'payment_failed', 'disputed', 'dispute_lost'],
}

export type OrderStep = 'confirm' | 'send' | 'way' | 'done' | 'off'

/** In these it waits for its seller. */
export const TO_DO: OrderStep[] = ['confirm', 'send']

export const statusesOf = (steps: readonly OrderStep[]) =>
  steps.flatMap(step => ORDER_STATUSES[step])
