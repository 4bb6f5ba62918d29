import {useRef} from 'react'
import {type createDraftOrder, getDraftOrders} from '@/lib/orders/api/draft-orders'
import {useCreateDraftOrderMutation} from '@/state/orders/queries/draft-orders'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

type Draft = Parameters<typeof createDraftOrder>[0]

/**
 * Makes a draft once, also where the first try was heard and its answer lost. `known`: the ids of those that
 * are there already, once that is known.
 */
export function useMakeDraft(known?: readonly string[]) {
  const {mutateAsync} = useCreateDraftOrderMutation()
  const makeSure = useSureChange([KEYS.draftOrders])
  /** What was tried last, and what was there before: anything new since then was made by it. */
  const tried = useRef<{text: string; before: readonly string[]}>(undefined)

  return async (draft: Draft) => {
    const text = JSON.stringify(draft)
    if (tried.current?.text !== text) {
      // The list may not have come yet; one that was corrected may have been made, and not be in it.
      const before = known && !tried.current ? known : (await getDraftOrders()).map(({id}) => id)
      tried.current = {text, before}
    }
    const {before} = tried.current
    await makeSure(
      () => mutateAsync(draft),
      async () =>
        (await getDraftOrders()).some(
          ({id, productId}) => !before.includes(id) && productId === draft.productId,
        ),
    )
  }
}
