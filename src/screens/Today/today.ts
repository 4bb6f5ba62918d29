import type {Sale} from '@/lib/sales/sale'
import {toConfirmOf, useNeedsYou} from '@/state/shell/badges/needs-you'

/** What the page tells of a day. `retry` gathers it again. */
export type TodayState =
  | {kind: 'loading'; retry?: undefined}
  | {kind: 'failed' | 'free'; retry: () => void}
  | {kind: 'waiting'; sales: Sale[]; retry: () => void}

export function useToday(): TodayState {
  const {orders, bookings, isPending, isError, refetch} = useNeedsYou()
  const retry = () => void refetch()
  if (isError) return {kind: 'failed', retry}
  if (isPending) return {kind: 'loading'}
  const {sales} = toConfirmOf({orders, bookings})
  return sales.length > 0 ? {kind: 'waiting', sales, retry} : {kind: 'free', retry}
}

/** What the sales are worth in each currency: different ones are never added up. */
export function worthOf(sales: Sale[]): {currency: string; total: number}[] {
  const totals = new Map<string, number>()
  for (const {currency, total} of sales) totals.set(currency, (totals.get(currency) ?? 0) + total)
  return [...totals].map(([currency, total]) => ({currency, total}))
}
