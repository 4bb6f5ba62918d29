import {HOUR} from '@/base/time'
import {statusesOf} from '@/lib/orders/statuses'
import type {OrderStatus} from '@/lib/trade/api/types'

/** Only orders of food stand so. */
const FOOD_ONLY: string[] = ['received', 'preparing', 'ready', 'picked_up', 'out_for_delivery']
export const isFoodOnlyStatus = (status: string) => FOOD_ONLY.includes(status)

type Role = 'success' | 'danger' | 'warning' | 'info' | 'purple'

const ROLES: {[Status in OrderStatus]?: Role} = {
  pending: 'warning',
  received: 'warning',
  paid: 'info',
  confirmed: 'info',
  preparing: 'info',
  ready: 'success',
  out_for_delivery: 'purple',
  picked_up: 'purple',
  delivered: 'success',
  completed: 'success',
  cancelled: 'danger',
  refunded: 'danger',
  partially_refunded: 'danger',
  disputed: 'danger',
  dispute_won: 'danger',
  dispute_lost: 'danger',
  payment_failed: 'danger',
}

export const foodStatusRole = (status: string): Role =>
  (Object.hasOwn(ROLES, status) && ROLES[status as OrderStatus]) || 'info'

export type Fulfillment = 'delivery' | 'pickup'

/** The kitchen's next step. */
export function nextFoodStatus(
  status: string,
  fulfillment?: Fulfillment | null,
): OrderStatus | undefined {
  switch (status) {
    case 'received':
    case 'paid':
      return 'preparing'
    case 'preparing':
      return 'ready'
    case 'ready':
      return fulfillment === 'pickup' ? 'picked_up' : 'out_for_delivery'
    case 'out_for_delivery':
      return 'delivered'
    case 'picked_up':
    case 'delivered':
      return 'completed'
  }
}

/** A meal for later has the kitchen's yes long before anybody cooks it. */
export const isForLater = (status: string, scheduledFor: string | null | undefined, now: number) =>
  status === 'preparing' && Date.parse(scheduledFor ?? '') - now > HOUR

/** Nothing more happens to it by itself. */
export const isFinalFoodStatus = (status = '') =>
  ['completed', 'cancelled', 'refunded', 'partially_refunded'].includes(status)

const OVER = statusesOf(['done', 'off'])

/** The meal was handed over, or never will be. */
export const isMealOver = (status = '') => OVER.includes(status)
