import {
  completeDraftOrder,
  createDraftOrder,
  deleteDraftOrder,
  getDraftOrders,
} from '@/lib/orders/api/draft-orders'
import {getOrder} from '@/lib/orders/api/orders'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {isGone, useSureMutation} from '@/state/trade/queries/sure'

const {draftOrders, sellerOrders, salesSummary} = COMMERCE_QUERY_KEYS

export const useDraftOrdersQuery = () =>
  useCommerceQuery([draftOrders], getDraftOrders, {staleTime: 60_000, isOwn: true})

export const useCreateDraftOrderMutation = () =>
  useCommerceMutation(createDraftOrder, [draftOrders])

export const useCompleteDraftOrderMutation = () =>
  useCommerceMutation(completeDraftOrder, [draftOrders, sellerOrders, salesSummary])

export const useDeleteDraftOrderMutation = () =>
  useCommerceMutation(deleteDraftOrder, [draftOrders])

// Either way a draft leaves the list, perhaps by another phone. As an order it can still be read.

export const useSureCompleteDraftOrderMutation = () =>
  useSureMutation(
    useCompleteDraftOrderMutation(),
    async id => (await getOrder(id)).status !== 'draft',
    [draftOrders, sellerOrders, salesSummary],
  )

export const useSureDeleteDraftOrderMutation = () =>
  useSureMutation(useDeleteDraftOrderMutation(), id => isGone(getOrder(id)), [draftOrders])
