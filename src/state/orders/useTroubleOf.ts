import {troubleOf} from '@/lib/orders/trouble'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useReturnsQuery} from '@/state/orders/queries/returns'
import {useSession} from '@/state/session'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'

/** All that the two sides of an order don't agree on, and what goes back. */
export function useTroubleOf(order: CommerceOrder, isBuyer: boolean, enabled = true) {
  const {sellerDid = ''} = order
  const role = isBuyer ? 'buyer' : 'seller'
  const {currentAccount} = useSession()
  const employer = isBuyer || sellerDid === currentAccount?.did ? undefined : sellerDid
  const disputes = useDisputesQuery(role, enabled, employer)
  const returns = useReturnsQuery(role, undefined, employer, enabled)
  useToLastPage(returns, enabled ? undefined : 0)
  const sentBack = rowsOf(returns.data, page => page.returns ?? [])
  const isKnown = !!disputes.data && !!returns.data && !returns.hasNextPage
  const isLost = !isKnown && (disputes.isError || returns.isError)
  return {
    ...troubleOf(order, disputes.data, sentBack),
    isPending: disputes.isPending || returns.isPending || returns.isFetchingNextPage,
    isKnown,
    /** Asks again, where a part of it could not be read. */
    retry: isLost ? () => void Promise.all([disputes.refetch(), returns.refetch()]) : undefined,
    employer,
  }
}
