import {orderStatusRole} from '@/components/theme'
import {foodStatusRole, isFoodOnlyStatus} from '@/lib/food/status'

/** The role that gives the status of any order its colour. */
export const orderRole = (status: string) =>
  isFoodOnlyStatus(status) ? foodStatusRole(status) : orderStatusRole(status)
