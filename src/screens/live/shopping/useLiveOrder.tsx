import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {CheckoutDialog} from '@/components/orders/checkout/CheckoutDialog'
import {ExpressCheckoutSheet} from '@/components/orders/checkout/ExpressCheckoutSheet'
import {useExpressCheckout} from '@/components/orders/checkout/express'
import type {OrderPlace} from '@/components/orders/checkout/place'
import {Portal} from '@/components/Portal/Portal'
import {getLiveShoppingPins, type LivePin} from '@/lib/live/api/live-shopping'
import {payWaysOf} from '@/lib/orders/payment'
import {getProduct, getProductVariants} from '@/lib/shop/api/products'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {PriceChangedError} from '@/state/orders/checkout/price'
import {useRequireAuth} from '@/state/session'
import {PRODUCT_VARIANTS} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {liveShoppingPins, livePurchaseEvents} = COMMERCE_QUERY_KEYS

interface Wanted {
  /** At the price that its buyer has seen. */
  product: CommerceProduct
  isOpen: boolean
}

/**
 * Orders what is pinned while the picture goes on: in the short sheet where the shop knows its buyer, else
 * in the long one.
 */
export function useLiveOrder(streamId: string, hostDid = '') {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const requireAuth = useRequireAuth()
  const express = useExpressCheckout()
  const {data: store} = useStoreProfileQuery(hostDid)
  const [wanted, setWanted] = useState<Wanted>()
  const close = () => setWanted(now => now && {...now, isOpen: false})

  /** What the room itself says: a flash sale can end while its buyer chooses. */
  const priceNow = async (id: string, variantId?: string) => {
    if (variantId) {
      const queryKey = [PRODUCT_VARIANTS, id]
      const queryFn = () => getProductVariants(id)
      const variants = await queryClient.fetchQuery({queryKey, queryFn})
      const own = variants.find(variant => variant.id === variantId)?.price
      if (typeof own === 'number') return own
    }
    const pins = await queryClient.fetchQuery({
      queryKey: [liveShoppingPins, streamId],
      queryFn: () => getLiveShoppingPins(streamId),
    })
    const pin = pins.find(({productId}) => productId === id)
    return pin?.price ?? (await getProduct(id)).price
  }
  const place: OrderPlace = {
    extras: {cod: {source: 'live-stream'}, stripe: {}},
    async check({price, currency, variantId}) {
      const now = wanted && (await priceNow(wanted.product.id, variantId))
      if (now !== undefined && now !== price) throw new PriceChangedError({price: now, currency})
    },
    onPriceChanged: price => setWanted(now => now && {...now, product: {...now.product, ...price}}),
    onOrdered() {
      void refresh(queryClient, [
        [livePurchaseEvents, streamId],
        [liveShoppingPins, streamId],
      ])
      Alert.alert(t`Order Placed`, t`Your order has been placed successfully`)
    },
  }

  const order = ({price}: LivePin, found: CommerceProduct) => {
    const {id: productId, variantCount, currency, sellerDid} = found
    const product = {...found, price}
    // The short sheet has no room to choose a size or a colour.
    const isExpress = express.isReady && !variantCount && payWaysOf(product, store).cod
    setWanted({product, isOpen: !isExpress})
    if (!isExpress) return
    express.open({
      productId,
      productTitle: product.title,
      productImage: product.images[0],
      price,
      currency,
      quantity: 1,
      sellerDid,
    })
  }
  return {
    order: (pin: LivePin, product: CommerceProduct) => requireAuth(() => order(pin, product)),
    sheets: (
      <>
        {/* The room is dark, its sheets are not. */}
        <Portal>
          <ExpressCheckoutSheet
            control={express.sheetControl}
            place={place}
            onOther={() => setWanted(now => now && {...now, isOpen: true})}
          />
        </Portal>
        {wanted && (
          <CheckoutDialog
            open={wanted.isOpen}
            onClose={close}
            product={wanted.product}
            place={place}
          />
        )}
      </>
    ),
  }
}
