import {useLingui} from '@lingui/react/macro'
import type {StatusRole} from '@/components/theme'
import type {CustomerSegment} from '@/lib/orders/api/customers'

export const SEGMENTS = ['new', 'returning', 'loyal', 'vip', 'at_risk', 'churned'] as const

export function useSegmentLabels(): Record<CustomerSegment | 'all', string> {
  const {t} = useLingui()
  return {
    all: t({message: 'All', context: 'All customers'}),
    new: t({message: 'New', context: 'A customer'}),
    returning: t({message: 'Came back', context: 'A customer'}),
    loyal: t({message: 'Loyal', context: 'A customer'}),
    vip: t({message: 'VIP', context: 'A customer'}),
    at_risk: t({message: 'Not seen lately', context: 'A customer'}),
    churned: t({message: 'Gone', context: 'A customer'}),
  }
}

export const SORTS = [
  {sort: 'last_order', order: 'desc'},
  {sort: 'total_spent', order: 'desc'},
  {sort: 'orders_count', order: 'desc'},
  {sort: 'name', order: 'asc'},
] as const

/** In the order of the sorts. */
export function useSortLabels(): string[] {
  const {t} = useLingui()
  return [
    t`Latest order`,
    t`Most spent`,
    t`Most orders`,
    t({message: 'Name', context: 'Sorted by'}),
  ]
}

const ROLES: Readonly<Record<string, StatusRole | undefined>> = {
  new: 'info',
  returning: 'success',
  loyal: 'warning',
  vip: 'purple',
  at_risk: 'danger',
}

const GONE = '#9CA3AF'
const UNKNOWN = '#6B7280'

export function segmentColor(
  segment: string | undefined,
  colors: Record<StatusRole, string>,
  fallback = segment === 'churned' ? GONE : UNKNOWN,
): string {
  const role = Object.hasOwn(ROLES, segment ?? '') ? ROLES[segment ?? ''] : undefined
  return role ? colors[role] : fallback
}
