/*
 * Works out from the projects and the store profile of the user whether they sell, and where
 * something new to sell begins. Both answers rest on one shared reading of the two queries, which
 * may still lack either result.
 */
import type {Project} from '@/lib/business/api/projects'
import {canDo} from '@/lib/business/kind'
import type {StoreProfile} from '@/lib/trade/api/types'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'

function tradeOf(projects: Project[] | undefined, store: StoreProfile | undefined) {
  return {
    hasShop:
      Boolean(store?.storeName) || Boolean(projects?.some(project => canDo(project, 'commerce'))),
    bookable: projects?.find(project => canDo(project, 'services-booking')),
    isKnown: store !== undefined && projects !== undefined,
  }
}

/** Whether somebody with these sells anything at all; nothing until that is known. */
export function doesSell(...own: Parameters<typeof tradeOf>): boolean | undefined {
  const {hasShop, bookable, isKnown} = tradeOf(...own)
  // One sign of trade is enough for a yes, even while the other query has no data. A no needs
  // both: an empty project list without a store profile gives undefined, and false once a nameless
  // profile is there.
  return hasShop || bookable !== undefined || (isKnown ? false : undefined)
}

export const useSellsYet = () => doesSell(useProjectsQuery().data, useOwnStoreQuery().data)

export const useSells = (): boolean => useSellsYet() ?? false

/** Gives what begins something new to sell, of the kind that the user sells. */
export function useNewListing(): () => void {
  const {hasShop, bookable} = tradeOf(useProjectsQuery().data, useOwnStoreQuery().data)
  return () => {
    // The shop is asked first, so whoever has both a shop and a bookable project gets the product
    // form.
    if (hasShop) openSellComposer('product')
    else if (bookable) openSellComposer('service', {projectId: bookable.id})
    else openPlusSheet({name: 'new-project'})
  }
}
