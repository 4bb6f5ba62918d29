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

const {mySubscriptions, sellerSubscriptions} = COMMERCE_QUERY_KEYS

export const useMySubscriptionsQuery = (status?: string) =>
  useCommerceQuery([mySubscriptions, status], () => getMySubscriptions(status), {
    staleTime: 30_000,
  })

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

export const useUpdateSubscriptionMutation = () =>
  useCommerceMutation(updateSubscription, [mySubscriptions, sellerSubscriptions])
