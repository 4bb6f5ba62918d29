import {isDigital} from '@/lib/orders/goods'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useToLastPage} from '@/state/trade/queries/pages'
import {useShelfPurchases} from './queries/shelf/purchases'

/** Whether it is a file that lies on the viewer's shelf, and can still be opened there. */
export function useOwnsFile(product: CommerceProduct) {
  const {hasSession} = useSession()
  const {purchases, query} = useShelfPurchases(hasSession && isDigital(product))
  useToLastPage(query)
  return purchases.some(
    ({state, entitlement}) => state !== 'expired' && String(entitlement?.productId) === product.id,
  )
}
