import {useRef} from 'react'
import {MINUTE} from '@/base/time'
import {type createDraftOrder, getDraftOrders} from '@/lib/orders/api/draft-orders'
import {useCreateDraftOrderMutation} from '@/state/orders/queries/draft-orders'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureCreation} from '@/state/trade/queries/sure'

type Draft = Parameters<typeof createDraftOrder>[0]

/**
 * Makes a draft once, also where the first try was heard and its answer lost. `known`: the ids of those that
 * are there already, once that is known.
 */
export function useMakeDraft(known?: readonly string[]) {
  /** What was tried last, and what was there before: anything new since then was made by it. */
  const tried = useRef<{text: string; before: readonly string[]}>(undefined)
  const {mutateAsync} = useSureCreation(
    'draft order',
    useCreateDraftOrderMutation(),
    async ({productId}, sentAt = Number.POSITIVE_INFINITY) =>
      (await getDraftOrders())
        .filter(one => one.productId === productId)
        .find(
          ({id, createdAt}) =>
            !tried.current?.before.includes(id) || Date.parse(createdAt) > sentAt - MINUTE,
        ),
    null,
    [KEYS.draftOrders],
  )

  return async (draft: Draft) => {
    const text = JSON.stringify(draft)
    if (tried.current?.text !== text) {
      // The list may not have come yet; one that was corrected may have been made, and not be in it.
      const before = known && !tried.current ? known : (await getDraftOrders()).map(({id}) => id)
      tried.current = {text, before}
    }
    await mutateAsync(draft)
  }
}
