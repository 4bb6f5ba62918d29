import {useLingui} from '@lingui/react/macro'
import {chosenPayment, isDigitalPurchaseBlocked, payWaysOf} from '@/lib/orders/payment'
import {isOutOfStock} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** Why something that is shown in a live can't be bought there; nothing where it can. */
export function useForSale(product: CommerceProduct | undefined): string | undefined {
  const {t} = useLingui()
  const {data: store} = useStoreProfileQuery(product?.sellerDid ?? '')
  if (!product) return
  const {status, deliveryMethod} = product
  if (isOutOfStock(product)) return t`Sold out`
  if (status !== 'active') return t`This is no longer for sale.`
  if (isDigitalPurchaseBlocked(deliveryMethod)) {
    return t`Digital things can’t be bought in the app on this phone.`
  }
  if (!chosenPayment(payWaysOf(product, store))) {
    return t`The shop doesn’t take payments here yet. You can write to it.`
  }
}
