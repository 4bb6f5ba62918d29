import type {MessageDescriptor} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {SELLER_LABELS} from '@/lib/shop/market/order-status'
import type {OrderStatus} from '@/lib/trade/api/types'

/** A word that this app doesn't know yet has none. */
type Labels = {[Status in OrderStatus]: string} & {[other: string]: string | undefined}

/** How orders of every kind stand, as their seller says it. */
export function useOrderStatusLabels(): Labels {
  const {t} = useLingui()
  const entries = Object.entries(SELLER_LABELS) as [OrderStatus, MessageDescriptor][]
  return Object.fromEntries(entries.map(([status, label]) => [status, t(label)])) as Labels
}

/** The same table: what goods and food share is called alike. */
export const useFoodStatusLabels = useOrderStatusLabels
