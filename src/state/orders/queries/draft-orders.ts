import {
  completeDraftOrder,
  createDraftOrder,
  deleteDraftOrder,
  getDraftOrders,
} from '@/lib/orders/api/draft-orders'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {draftOrders, sellerOrders, salesSummary} = COMMERCE_QUERY_KEYS

export const useDraftOrdersQuery = () =>
  useCommerceQuery([draftOrders], getDraftOrders, {staleTime: 60_000, isOwn: true})

export const useCreateDraftOrderMutation = () =>
  useCommerceMutation(createDraftOrder, [draftOrders])

export const useCompleteDraftOrderMutation = () =>
  useCommerceMutation(completeDraftOrder, [draftOrders, sellerOrders, salesSummary])

export const useDeleteDraftOrderMutation = () =>
  useCommerceMutation(deleteDraftOrder, [draftOrders])
