import {useLingui} from '@lingui/react/macro'
import {buyerOf, hasAccount, isGuest} from '@/lib/orders/buyer'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import type {CommerceOrder} from '@/lib/trade/api/types'

/** What a seller calls the buyer of an order. */
export function useBuyerName() {
  const {t} = useLingui()
  return (order: CommerceOrder, profile?: Parameters<typeof buyerOf>[1]): string => {
    const name = sanitizeDisplayName(buyerOf(order, profile))
    if (name) return name
    if (isGuest(order)) return t({message: 'Guest', context: 'A buyer'})
    return hasAccount(order) ? t`Customer` : t`Buyer without an account`
  }
}
