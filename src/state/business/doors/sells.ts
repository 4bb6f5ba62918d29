import {canDo} from '@/lib/business/kind'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'

function useOwnTrade() {
  const {data: projects} = useProjectsQuery()
  const {data: store} = useOwnStoreQuery()
  return {
    hasShop:
      Boolean(store?.storeName) || Boolean(projects?.some(project => canDo(project, 'commerce'))),
    bookable: projects?.find(project => canDo(project, 'services-booking')),
    isKnown: store !== undefined && projects !== undefined,
  }
}

/** Whether the user sells anything at all; nothing until that is known. */
export function useSellsYet(): boolean | undefined {
  const {hasShop, bookable, isKnown} = useOwnTrade()
  return hasShop || bookable !== undefined || (isKnown ? false : undefined)
}

export const useSells = (): boolean => useSellsYet() ?? false

/** Gives what begins something new to sell, of the kind that the user sells. */
export function useNewListing(): () => void {
  const {hasShop, bookable} = useOwnTrade()
  return () => {
    if (hasShop) openSellComposer('product')
    else if (bookable) openSellComposer('service', {projectId: bookable.id})
    else openPlusSheet({name: 'new-project'})
  }
}
