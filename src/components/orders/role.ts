import {foodStatusRole, isFoodOnlyStatus} from '@/lib/food/status'
import {orderStatusRole} from './status-colors'

/** The role that gives the status of any order its colour. */
export const orderRole = (status: string) =>
  isFoodOnlyStatus(status) ? foodStatusRole(status) : orderStatusRole(status)
