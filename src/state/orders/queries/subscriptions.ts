import {
  cancelSubscription,
  getMySubscriptions,
  pauseSubscription,
  resumeSubscription,
  subscribeToProduct,
  unpauseSubscription,
  updateSubscription,
} from '@/lib/orders/api/subscriptions'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureMutation} from '@/state/trade/queries/sure'

const {mySubscriptions, sellerSubscriptions} = COMMERCE_QUERY_KEYS

export const useMySubscriptionsQuery = (status?: string) =>
  useCommerceQuery([mySubscriptions, status], () => getMySubscriptions(status), {
    staleTime: 30_000,
  })

/** For products that come again and again; no page of the app begins such a thing. */
export const useSubscribeToProductMutation = () =>
  useCommerceMutation(subscribeToProduct, [mySubscriptions])

export const useCancelSubscriptionMutation = () =>
  useCommerceMutation(cancelSubscription, [mySubscriptions, sellerSubscriptions])

export const useResumeSubscriptionMutation = () =>
  useCommerceMutation(resumeSubscription, [mySubscriptions])

export const usePauseSubscriptionMutation = () =>
  useCommerceMutation(pauseSubscription, [mySubscriptions])

export const useUnpauseSubscriptionMutation = () =>
  useCommerceMutation(unpauseSubscription, [mySubscriptions])

const isNow = (status: string) => async (id: string) =>
  (await getMySubscriptions()).some(one => one.id === id && one.status === status)

export const useSureCancelSubscriptionMutation = () =>
  useSureMutation(useCancelSubscriptionMutation(), isNow('cancelled'), [mySubscriptions])

export const useSureResumeSubscriptionMutation = () =>
  useSureMutation(useResumeSubscriptionMutation(), isNow('active'), [mySubscriptions])

export const useSurePauseSubscriptionMutation = () =>
  useSureMutation(usePauseSubscriptionMutation(), isNow('paused'), [mySubscriptions])

export const useSureUnpauseSubscriptionMutation = () =>
  useSureMutation(useUnpauseSubscriptionMutation(), isNow('active'), [mySubscriptions])

/** For a change of what comes; the app's own road is to end it. */
export const useUpdateSubscriptionMutation = () =>
  useCommerceMutation(updateSubscription, [mySubscriptions, sellerSubscriptions])
