import {isDigital} from '@/lib/orders/goods'
import type {BasketItem, CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useToLastPage} from '@/state/trade/queries/pages'
import {useShelfPurchases} from './queries/shelf/purchases'

/** Tells of each of these whether it is a file that lies on the viewer's shelf, and can still be opened there. */
function useOwnsFiles(products: CommerceProduct[]) {
  const {hasSession} = useSession()
  const {purchases, query} = useShelfPurchases(hasSession && products.some(isDigital))
  useToLastPage(query)
  return ({id}: CommerceProduct) =>
    purchases.some(
      ({state, entitlement}) => state !== 'expired' && String(entitlement?.productId) === id,
    )
}

export const useOwnsFile = (product: CommerceProduct) => useOwnsFiles([product])(product)

/** Lines of the basket that know it of their product. A shelf that can't be read holds up no order. */
export function useOwnedNoted(items: BasketItem[]): BasketItem[] {
  const owns = useOwnsFiles(items.map(({product}) => product))
  return items.map(item => ({...item, isOwned: owns(item.product)}))
}
