import {STATUS_FILL, type StatusRole} from '@/components/theme'
import type {OrderStatus} from '@/lib/trade/api/types'

const ROLES: {[status in OrderStatus]?: StatusRole} = {
  pending: 'warning',
  paid: 'info',
  confirmed: 'info',
  shipped: 'info',
  delivered: 'success',
  completed: 'success',
  dispute_won: 'success',
  cancelled: 'danger',
  payment_failed: 'danger',
  disputed: 'danger',
  dispute_lost: 'danger',
  refunded: 'purple',
  partially_refunded: 'purple',
}

const roleOf = (status: string) =>
  Object.hasOwn(ROLES, status) ? ROLES[status as OrderStatus] : undefined

/** The role that stands for an order's status; "info" for one that the table lacks. */
export const orderStatusRole = (status: string): StatusRole => roleOf(status) ?? 'info'

/** A colour for each order status. One that is not there is drawn in the caller's own neutral colour. */
export const ORDER_STATUS_COLORS: Readonly<Record<string, string | undefined>> = Object.assign(
  Object.create(null),
  Object.fromEntries(Object.entries(ROLES).map(([status, role]) => [status, STATUS_FILL[role]])),
)

const UNKNOWN_STATUS = '#646D7A'
export const statusColor = (status: string): string => ORDER_STATUS_COLORS[status] ?? UNKNOWN_STATUS
