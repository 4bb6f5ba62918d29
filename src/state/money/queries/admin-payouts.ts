import {createKeyed} from '@/lib/api/mirvak/request'
import {
  getAdminPayoutHistory,
  getAdminPendingPayouts,
  type ManualPayout,
  markPayoutPaid,
} from '@/lib/money/api/admin-payouts'
import {keepIntent} from '@/state/kept-intents'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** Callers enable these for administrators only: anybody else is refused. */
export const useAdminPendingPayoutsQuery = (enabled = true) =>
  useCommerceQuery([KEYS.adminPendingPayouts], getAdminPendingPayouts, {
    staleTime: 30_000,
    enabled,
  })

/** For a page of what was paid by hand; the app's own shows what waits. */
export const useAdminPayoutHistoryQuery = (limit = 50, enabled = true) =>
  useCommerceQuery([KEYS.adminPayoutHistory, limit], () => getAdminPayoutHistory(limit), {
    staleTime: 30_000,
    enabled,
  })

/** A payment that was recorded while its answer was lost is not recorded again. */
const record = createKeyed(
  (payout: ManualPayout) => markPayoutPaid(payout),
  keepIntent('recorded payout'),
  ({sellerDid, platformCurrency}) => `${sellerDid} ${platformCurrency}`,
)

export const useMarkPayoutPaidMutation = () =>
  useCommerceMutation(
    (payout: Omit<ManualPayout, 'requestKey'>) => record(payout),
    [KEYS.adminPendingPayouts, KEYS.adminPayoutHistory],
  )
