/*
 * Takes orders for products pinned in a live stream, and returns the function that starts one
 * together with the sheets its caller has to render. A product with variants leaves for its own
 * page; any other is kept in `wanted` and goes to the express sheet or the checkout dialog. Both
 * get the same `place`, whose callbacks compare prices, take over a changed one and refresh the
 * queries after an order.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {CheckoutDialog} from '@/components/checkout/CheckoutDialog'
import {ExpressCheckoutSheet} from '@/components/checkout/ExpressCheckoutSheet'
import {useExpressCheckout} from '@/components/checkout/express'
import {payWaysOf} from '@/components/checkout/payment'
import type {OrderPlace} from '@/components/checkout/place'
import {PriceChangedError} from '@/components/checkout/price'
import {Portal} from '@/components/Portal/Portal'
import {getLiveShoppingPins, type LivePin} from '@/lib/api/mirvak/commerce/live-shopping'
import {getProduct} from '@/lib/api/mirvak/commerce/products'
import type {CommerceProduct} from '@/lib/api/mirvak/commerce/types'
import {refresh} from '@/state/queries/commerce/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/queries/commerce/keys'
import {useStoreProfileQuery} from '@/state/queries/commerce/store'
import {useRequireAuth} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const {liveShoppingPins, livePurchaseEvents} = COMMERCE_QUERY_KEYS

interface Wanted {
  /** At the price that its buyer has seen. */
  product: CommerceProduct
  /**
   * False while the express sheet has the order, and after closing. The product stays in both
   * cases, because `check` needs its id.
   */
  isOpen: boolean
}

/**
 * Orders what is pinned while the picture goes on: in the short sheet where the shop knows its buyer, else
 * in the long one.
 */
export function useLiveOrder(streamId: string, hostDid = '') {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const navigation = useNavigationDeduped()
  const requireAuth = useRequireAuth()
  const express = useExpressCheckout()
  const {data: store} = useStoreProfileQuery(hostDid)
  const [wanted, setWanted] = useState<Wanted>()
  const close = () => setWanted(now => now && {...now, isOpen: false})

  // The pin's price goes before the product's own. Pinned at 80 with a product price of 100, it
  // gives 80; once the pin is gone, it gives 100.
  const priceNow = async (id: string) => {
    const pins = await queryClient.fetchQuery({
      queryKey: [liveShoppingPins, streamId],
      queryFn: () => getLiveShoppingPins(streamId),
    })
    const pin = pins.find(({productId}) => productId === id)
    return pin?.price ?? (await getProduct(id)).price
  }
  const place: OrderPlace = {
    extras: {cod: {source: 'live-stream'}, stripe: {}},
    async check({price, currency}) {
      const now = wanted && (await priceNow(wanted.product.id))
      // Undefined means that nothing is wanted, so there is nothing to compare. A fall in price
      // stops the order just as a rise does: 100 seen and 80 now throws, with 80 as the new price.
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
    // There is nowhere to choose a size or a colour here.
    if (variantCount) return navigation.navigate('ProductDetail', {productId, source: 'live'})
    // The pin's price replaces the product's, so that `check` later compares against what the
    // buyer saw in the live.
    const product = {...found, price}
    const isExpress = express.isReady && payWaysOf(product, store).cod
    // Set for the express sheet too, with the dialog closed: `check` reads the product from here,
    // and `onOther` only has to turn `isOpen` on.
    setWanted({product, isOpen: !isExpress})
    if (!isExpress) return
    express.open({
      ...{productId, productTitle: product.title, productImage: product.images[0]},
      ...{price, currency, quantity: 1, sellerDid},
    })
  }
  return {
    // The whole order waits behind `requireAuth`, even the way to the product page.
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
