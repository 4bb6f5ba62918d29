import {useQueryClient} from '@tanstack/react-query'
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
import {AFTER_A_SALE} from './after-sale'
import {showStanding} from './orders'

const {draftOrders, order} = COMMERCE_QUERY_KEYS
const SOLD = [draftOrders, order, ...AFTER_A_SALE]

export const useDraftOrdersQuery = () =>
  useCommerceQuery([draftOrders], getDraftOrders, {staleTime: 60_000, isOwn: true})

export const useCreateDraftOrderMutation = () =>
  useCommerceMutation(createDraftOrder, [draftOrders])

export function useCompleteDraftOrderMutation() {
  const queryClient = useQueryClient()
  return useCommerceMutation(async (id: string) => {
    const sold = await completeDraftOrder(id)
    // Its page may have been read while it was a draft.
    showStanding(queryClient, id, sold)
    return sold
  }, SOLD)
}

export const useDeleteDraftOrderMutation = () =>
  useCommerceMutation(deleteDraftOrder, [draftOrders])

// Either way a draft leaves the list, perhaps by another phone. As an order it can still be read.

export const useSureCompleteDraftOrderMutation = () =>
  useSureMutation(
    useCompleteDraftOrderMutation(),
    async id => (await getOrder(id)).status !== 'draft',
    SOLD,
  )

export const useSureDeleteDraftOrderMutation = () =>
  useSureMutation(useDeleteDraftOrderMutation(), id => isGone(getOrder(id)), [draftOrders])
