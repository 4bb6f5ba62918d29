import {useSellerPayoutsQuery} from '@/state/money/queries/payouts'
import {useIsSeller, useOwnStoreQuery} from '@/state/money/queries/seller'

/** Whether the user can already be paid: in cash, by card, or through us. Nothing while that is unknown. */
export function usePaid(): boolean | undefined {
  const isSeller = useIsSeller()
  const {data: store, isLoading, isError} = useOwnStoreQuery()
  const isPaidItself = !!store?.codEnabled || !!store?.stripeOnboardingComplete
  const payouts = useSellerPayoutsQuery(undefined, isSeller && !isPaidItself)
  if (isPaidItself || payouts.data?.settlementMode === 'platform_manual') return true
  const isUnread = (isError && !store) || (payouts.isError && !payouts.data)
  return isLoading || payouts.isLoading || isUnread ? undefined : false
}

/** For a page that asks for no more than a yes: here, what is not known yet is no "no". */
export const usePaidReady = () => usePaid() === true
