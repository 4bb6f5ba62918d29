import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {afterFrame} from '@/base/after-frame'
import {CheckoutDialog} from '@/components/orders/checkout/CheckoutDialog'
import {ExpressCheckoutSheet} from '@/components/orders/checkout/ExpressCheckoutSheet'
import {useExpressCheckout} from '@/components/orders/checkout/express'
import type {OrderPlace} from '@/components/orders/checkout/place'
import {Portal} from '@/components/Portal/Portal'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {payWaysOf} from '@/lib/orders/payment'
import {isolated} from '@/lib/strings/text'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useLivePrices} from '@/state/live/useLivePrices'
import {useRequireAuth} from '@/state/session'
import {useTellDone} from '@/state/shell/tell-done'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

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
  const {check, sold} = useLivePrices(streamId)
  const requireAuth = useRequireAuth()
  const express = useExpressCheckout()
  const {data: store} = useStoreProfileQuery(hostDid)
  const [wanted, setWanted] = useState<Wanted>()
  const tellDone = useTellDone()
  /** By the answer to an order, something else can be wanted: that stays as it is. */
  const change = (next: Partial<Wanted>) =>
    setWanted(now => (now && now.product.id === wanted?.product.id ? {...now, ...next} : now))

  const place: OrderPlace = {
    extras: {cod: {source: 'live-stream'}, stripe: {}},
    check: async seen => wanted && check(wanted.product.id, seen),
    onPriceChanged: price => wanted && change({product: {...wanted.product, ...price}}),
    onOrdered(isEarlier) {
      if (isEarlier || !wanted) return
      sold()
      const title = isolated(wanted.product.title)
      // By then its own sheet has left the room.
      afterFrame(() => tellDone(t`Order Placed`, title, t`Ordered: ${title}`))
    },
  }

  const order = ({price}: LivePin, found: CommerceProduct) => {
    const {id: productId, variantCount, currency, sellerDid} = found
    const product = {...found, price}
    // The short sheet has no room to choose a size or a colour. The long one looks whether there is any.
    const isExpress = express.isReady && variantCount === 0 && payWaysOf(product, store).cod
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
      sellerHandle: product.sellerHandle,
      projectId: product.projectId,
      condition: product.condition,
      deliveryMethod: product.deliveryMethod,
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
            onOther={() => change({isOpen: true})}
          />
        </Portal>
        {wanted && (
          <CheckoutDialog
            open={wanted.isOpen}
            onClose={() => change({isOpen: false})}
            product={wanted.product}
            place={place}
          />
        )}
      </>
    ),
  }
}

export type LiveOrder = ReturnType<typeof useLiveOrder>
