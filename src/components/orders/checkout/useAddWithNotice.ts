import {useLingui} from '@lingui/react/macro'
import {Alert} from '@/components/Alert/Alert'
import {textOf} from '@/lib/errors/texts'
import {trackPurchaseFunnelEvent} from '@/lib/studio/api/analytics'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useAddToBasketMutation} from '@/state/orders/queries/basket'

type Added = Pick<CommerceProduct, 'id' | 'sellerDid'>

/** Puts one piece into the basket from a place that has no room to show it, and tells how it went. */
export function useAddWithNotice({id: productId, sellerDid}: Added, source: string) {
  const {t} = useLingui()
  const {mutateAsync} = useAddToBasketMutation()
  return async () => {
    try {
      await mutateAsync({productId})
      void trackPurchaseFunnelEvent({eventType: 'add_to_cart', sellerDid, productId, source})
      Alert.alert(t`Added`, t`Product added to your basket`)
    } catch (error) {
      Alert.alert(t`Error`, textOf(error, t`Failed to add to basket`))
    }
  }
}
