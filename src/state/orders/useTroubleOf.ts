import type {CommerceOrder} from '@/lib/trade/api/types'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useReturnsQuery} from '@/state/orders/queries/returns'
import {useSession} from '@/state/session'

/** What the two sides of an order don't agree on, and what goes back. */
export function useTroubleOf(
  {id, sellerDid = ''}: CommerceOrder,
  isBuyer: boolean,
  enabled = true,
) {
  const role = isBuyer ? 'buyer' : 'seller'
  const {currentAccount} = useSession()
  const employer = isBuyer || sellerDid === currentAccount?.did ? undefined : sellerDid
  const disputes = useDisputesQuery(role, enabled, employer)
  const returns = useReturnsQuery(role, undefined, employer, enabled)
  const dispute = disputes.data?.find(({orderId}) => orderId === id)
  const sentBack = returns.data?.pages
    .flatMap(page => page.returns ?? [])
    .find(({orderId}) => orderId === id)
  return {disputes, returns, dispute, sentBack, employer}
}
