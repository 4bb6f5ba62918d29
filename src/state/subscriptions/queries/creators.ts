import {useMutation, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {
  cancelSubscription,
  checkSubscription,
  getMySubscriptions,
  getSubscribers,
  getSubscriptionRevenue,
  getSubscriptionTiers,
  type SubscribeInput,
  type SubscriptionCheck,
  type SubscriptionTier,
  setupSubscriptionTiers,
  subscribeTo,
  updateSubscriptionTier,
} from '@/lib/subscriptions/api/subscriptions'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {useSureMutation} from '@/state/trade/queries/sure'

const ROOT = 'subscriptions'
const CHECKS = [ROOT, 'check']
/** Everything of creators' subscriptions. */
export const SUBSCRIPTIONS_RQKEY = [ROOT]
export const SUB_TIERS_RQKEY = (creatorDid: string) => [ROOT, 'tiers', creatorDid]
export const SUB_CHECK_RQKEY = (creatorDid: string) => [...CHECKS, creatorDid]
export const MY_SUBS_RQKEY = [ROOT, 'my-subscriptions']
export const SUBSCRIBERS_RQKEY = [ROOT, 'subscribers']
export const SUB_REVENUE_RQKEY = [ROOT, 'revenue']

const own = {isOwn: true}

/** For what shows only if there is something to pay: most accounts ask for nothing, and nothing is drawn to say so. */
export const NO_TIERS: SubscriptionTier[] = []
export const NO_SUBSCRIPTION: SubscriptionCheck = {
  subscribed: false,
  tier: null,
  subscription: null,
}

export const useSubscriptionTiersQuery = (creatorDid = '', until?: SubscriptionTier[]) =>
  useCommerceQuery(
    SUB_TIERS_RQKEY(creatorDid),
    async () => unwrap(await getSubscriptionTiers(creatorDid))?.tiers ?? [],
    {...own, staleTime: STALE.MINUTES.FIVE, enabled: creatorDid, until},
  )

/** Nobody is asked whether they subscribe to themselves. */
export function useCheckSubscriptionQuery(creatorDid = '', until?: SubscriptionCheck) {
  const {currentAccount} = useSession()
  return useCommerceQuery(
    SUB_CHECK_RQKEY(creatorDid),
    async () => unwrap(await checkSubscription(creatorDid)) ?? null,
    {
      ...own,
      staleTime: STALE.MINUTES.ONE,
      enabled: creatorDid !== currentAccount?.did && creatorDid,
      until,
    },
  )
}

/** The people whom somebody pays each month. What shops send regularly has a query of its own. */
export const useMySubscriptionsQuery = () =>
  useCommerceQuery(
    MY_SUBS_RQKEY,
    async () => unwrap(await getMySubscriptions())?.subscriptions ?? [],
    {...own, staleTime: STALE.MINUTES.ONE},
  )

/**
 * For a creator's page of supporters and what they pay; the app has none. So is
 * `useSubscriptionRevenueQuery`.
 */
export const useSubscribersQuery = () =>
  useCommerceQuery(SUBSCRIBERS_RQKEY, async () => unwrap(await getSubscribers()) ?? null, {
    ...own,
    staleTime: STALE.SECONDS.THIRTY,
  })

export const useSubscriptionRevenueQuery = () =>
  useCommerceQuery(SUB_REVENUE_RQKEY, async () => unwrap(await getSubscriptionRevenue()) ?? null, {
    ...own,
    staleTime: STALE.MINUTES.FIVE,
  })

/**
 * Shows the subscription at once. Which tier it is only the next check tells, and that is asked for here:
 * until it has come, nobody can buy a second one.
 */
export function useSubscribeMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: SubscribeInput) => unwrap(await subscribeTo(input)),
    onSuccess(data, {creatorDid}) {
      const queryKey = SUB_CHECK_RQKEY(creatorDid)
      const subscription = data?.subscription ?? null
      queryClient.setQueryData<SubscriptionCheck>(queryKey, {
        subscribed: true,
        tier: null,
        subscription,
      })
      void queryClient.invalidateQueries({queryKey})
      void queryClient.invalidateQueries({queryKey: MY_SUBS_RQKEY})
    },
  })
}

export function useCancelSubscriptionMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (subscriptionId: string) => unwrap(await cancelSubscription(subscriptionId)),
    // Also when it failed: the answer may be lost, and the subscription cancelled.
    onSettled() {
      void queryClient.invalidateQueries({queryKey: MY_SUBS_RQKEY})
      void queryClient.invalidateQueries({queryKey: CHECKS})
    },
  })
}

export const useSureCancelSubscriptionMutation = (creatorDid: string) =>
  useSureMutation(
    useCancelSubscriptionMutation(),
    async () => unwrap(await checkSubscription(creatorDid))?.subscribed === false,
    [MY_SUBS_RQKEY, CHECKS],
  )

function useRefreshOwnTiers() {
  const queryClient = useQueryClient()
  const {currentAccount} = useSession()
  return () => {
    if (!currentAccount) return
    void queryClient.invalidateQueries({queryKey: SUB_TIERS_RQKEY(currentAccount.did)})
  }
}

export function useSetupTiersMutation() {
  const onSuccess = useRefreshOwnTiers()
  return useMutation({
    mutationFn: async () => unwrap(await setupSubscriptionTiers()),
    onSuccess,
  })
}

export function useSureSetupTiersMutation() {
  const did = useSession().currentAccount?.did ?? ''
  return useSureMutation(
    useSetupTiersMutation(),
    async () => !!unwrap(await getSubscriptionTiers(did))?.tiers?.length,
    [SUB_TIERS_RQKEY(did)],
  )
}

/** For creators who word their own tiers; the app has no page for it. */
export function useUpdateTierMutation() {
  const onSuccess = useRefreshOwnTiers()
  return useMutation({
    mutationFn: async ({tierId, data}: {tierId: string; data: Partial<SubscriptionTier>}) =>
      unwrap(await updateSubscriptionTier(tierId, data)),
    onSuccess,
  })
}
