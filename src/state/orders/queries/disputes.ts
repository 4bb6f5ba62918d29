import {useQueryClient} from '@tanstack/react-query'
import {
  createDispute,
  type Dispute,
  type DisputeInput,
  type DisputeOutcome,
  type DisputeRole,
  getDispute,
  getDisputes,
  isUnsettled,
  resolveDispute,
  respondToDispute,
  submitDisputeEvidence,
} from '@/lib/orders/api/disputes'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {surelyMade, useSureMutation} from '@/state/trade/queries/sure'
import {AFTER_A_SALE} from './after-sale'
import {keysOfOrder} from './orders'

export const useDisputesQuery = (role: DisputeRole = 'buyer', enabled = true, sellerDid?: string) =>
  useCommerceQuery(
    [KEYS.disputes, role, sellerDid],
    () => getDisputes(role, undefined, sellerDid),
    {
      staleTime: 30_000,
      refetchOnWindowFocus: true,
      enabled,
      isOwn: true,
    },
  )

export function useDisputeQuery(disputeId: string) {
  const queryClient = useQueryClient()
  const ask = async () => {
    const dispute = await getDispute(disputeId)
    const key = [KEYS.order, dispute.orderId]
    const isOld = queryClient.getQueryData<CommerceOrder>(key)?.status === 'disputed'
    // The other side has ended it, and the order's page still tells of a dispute. The order itself sees to the lists.
    if (isOld && !isUnsettled(dispute)) void refresh(queryClient, [key])
    return dispute
  }
  return useCommerceQuery([KEYS.dispute, disputeId], ask, {
    staleTime: 30_000,
    enabled: disputeId,
    refetchOnWindowFocus: true,
    refetchInterval: dispute => !!dispute && isUnsettled(dispute) && 30_000,
  })
}

/** Whether it is this complaint, which the shop has heard although the answer was lost. */
const isSaid =
  ({orderId, reason, description = ''}: DisputeInput) =>
  (one: Dispute) =>
    one.orderId === orderId &&
    one.reason === reason &&
    one.description === description &&
    isUnsettled(one)

export const useCreateDisputeMutation = () =>
  useCommerceMutation(
    (dispute: DisputeInput) =>
      surelyMade(
        () => createDispute(dispute),
        async () => (await getDisputes('buyer')).find(isSaid(dispute)),
      ),
    ({orderId}) => [KEYS.disputes, [KEYS.order, orderId], KEYS.buyerOrders],
  )

export const useRespondToDisputeMutation = () =>
  useCommerceMutation(
    ({disputeId, text}: {disputeId: string; text: string}) => respondToDispute(disputeId, text),
    (_, {id}) => [[KEYS.dispute, id], KEYS.disputes],
  )

export const useResolveDisputeMutation = () =>
  useCommerceMutation(
    ({disputeId, ...end}: {disputeId: string; outcome: DisputeOutcome; amount?: number}) =>
      resolveDispute(disputeId, end),
    // Once all is paid back, nothing is sent back any more.
    (_, {id, orderId}) => [
      [KEYS.dispute, id],
      KEYS.disputes,
      KEYS.returns,
      ...keysOfOrder({orderId}),
    ],
  )

export const useSureResolveDisputeMutation = () =>
  useSureMutation(
    useResolveDisputeMutation(),
    async ({disputeId, outcome, amount}) => {
      const {resolution, refundAmount = amount} = await getDispute(disputeId)
      return resolution === outcome && (amount === undefined || refundAmount === amount)
    },
    [KEYS.dispute, KEYS.disputes, KEYS.returns, KEYS.order, ...AFTER_A_SALE],
  )

interface Evidence {
  disputeId: string
  text?: string
  images?: string[]
}

export const useSubmitDisputeEvidenceMutation = () =>
  useCommerceMutation(
    ({disputeId, ...evidence}: Evidence) => submitDisputeEvidence(disputeId, evidence),
    ({disputeId}) => [[KEYS.dispute, disputeId], KEYS.disputes],
  )
