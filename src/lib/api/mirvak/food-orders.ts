import {apiCall, idInPath} from './commerce/request'
import type {OrderStatus} from './commerce/types'

/** By the kitchen. */
export const moveFoodOrder = ({orderId, status}: {orderId: string; status: OrderStatus}) =>
  apiCall('PATCH', `/api/v1/food/orders/${idInPath(orderId)}/status`, {status})
