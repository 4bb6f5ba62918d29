import type {OrderStatus} from '@/lib/trade/api/types'
import {STATUS_FILL, type StatusRole} from './colors'
import {useTheme} from './context'

export const {
  danger: DANGER,
  success: SUCCESS,
  warning: WARNING,
  info: INFO,
  purple: PURPLE,
} = STATUS_FILL

/** Adds two digits of opacity to a colour. */
export const tint = (color: string, alpha = '15') => `${color}${alpha}`

/** Behind texts in a role's colour. They let the ground through, so that they hold in every theme. */
const FAINT = '14'
export const DANGER_LIGHT = tint(DANGER, FAINT)
export const SUCCESS_LIGHT = tint(SUCCESS, FAINT)
export const WARNING_LIGHT = tint(WARNING, FAINT)
export const INFO_LIGHT = tint(INFO, FAINT)
export const PURPLE_LIGHT = tint(PURPLE, FAINT)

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

/** What the pages of the marketplace are drawn with beside their texts. */
export function useCommerceTheme() {
  const {atoms} = useTheme()
  return {
    secondary: atoms.text_contrast_medium.color,
    separator: atoms.border_contrast_low.borderColor,
    fill: atoms.bg_contrast_25.backgroundColor,
  }
}
