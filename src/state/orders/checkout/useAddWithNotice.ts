import {useLingui} from '@lingui/react/macro'
import {textOf} from '@/lib/errors/texts'
import {additionMode} from '@/lib/orders/goods'
import {trackPurchaseFunnelEvent} from '@/lib/studio/api/analytics'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {showAlert} from '@/platform/alert'
import {useAddToBasketMutation} from '@/state/orders/queries/basket'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'

type Added = Pick<CommerceProduct, 'id' | 'sellerDid' | 'condition' | 'deliveryMethod'>

/** Puts one piece into the basket from a place that has no room to show it, and tells how it went. */
export function useAddWithNotice(product: Added, source: string) {
  const {id: productId, sellerDid} = product
  const {t} = useLingui()
  const {mutateAsync} = useAddToBasketMutation()
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => showAlert(t`Error`, words))
  return async () => {
    try {
      await mutateAsync({productId, mode: additionMode(product)})
      void trackPurchaseFunnelEvent({eventType: 'add_to_cart', sellerDid, productId, source})
      tellDone(t`Added`, t`Product added to your basket`)
    } catch (error) {
      fail(error, textOf(error, t`Failed to add to basket`))
    }
  }
}
