import {useSellerPayoutsQuery} from '@/state/money/queries/payouts'
import {useIsSeller, useOwnStoreQuery} from '@/state/money/queries/seller'

/** Whether the user can already be paid: in cash, by card, or through us. Nothing while that is unknown. */
export function usePaid(): boolean | undefined {
  const isSeller = useIsSeller()
  const {data: store, isLoading} = useOwnStoreQuery()
  const isPaidItself = !!store?.codEnabled || !!store?.stripeOnboardingComplete
  const payouts = useSellerPayoutsQuery(undefined, isSeller && !isPaidItself)
  if (isPaidItself || payouts.data?.settlementMode === 'platform_manual') return true
  return isLoading || payouts.isLoading ? undefined : false
}

export const usePaidReady = () => usePaid() === true
