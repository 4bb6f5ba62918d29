import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {useExpressCheckout} from '@/components/orders/checkout/express'
import type {Wanted} from '@/components/orders/checkout/variants/useWanted'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {additionMode, isDigital} from '@/lib/orders/goods'
import {trackPurchaseFunnelEvent} from '@/lib/studio/api/analytics'
import type {CommerceProduct, StoreProfile} from '@/lib/trade/api/types'
import {fetchBasket, useAddToBasketMutation} from '@/state/orders/queries/basket'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {RouteParams} from '@/state/shell/routes/table'
import {isStanding} from '@/state/trade/queries/sure'
import {tellAdded} from './tell-added'

interface Options {
  product: CommerceProduct
  store: StoreProfile | undefined
  wanted: Wanted
  params: RouteParams['ProductDetail']
}

/**
 * Two roads lead from a product to its order. Whoever is known to the shop confirms it in a sheet; the others
 * find it in their basket, on the page of the checkout.
 */
export function useBuying({product, store, wanted, params}: Options) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  const requireAuth = useRequireAuth()
  const playHaptic = useHaptics()
  const express = useExpressCheckout()
  const {isBusy, once} = useOnce()
  const isHere = useIsHere(useIsInSight())
  const {mutateAsync: addToBasket} = useAddToBasketMutation()
  const {id: productId, sellerDid} = product
  const {source, attributionUri, attributionType, fromGrid: isCompact} = params
  const {variant, quantity, block} = wanted

  const track = (eventType: 'add_to_cart' | 'begin_checkout') =>
    void trackPurchaseFunnelEvent({eventType, sellerDid, productId, source: source ?? 'product'})
  const refuse = (why: string) => {
    playHaptic('Heavy')
    Toast.show(why, {type: 'error'})
  }

  const openBasket = () => navigation.navigate('Basket')

  /** Tells whether it lies in the basket now. "set" makes it this many. */
  const put = async (mode?: 'set') => {
    if (block) {
      refuse(block)
      return false
    }
    const line = {productId, quantity, variantId: variant?.id, mode: mode ?? additionMode(product)}
    try {
      await addToBasket(line)
      playHaptic('Light')
      return true
    } catch (error) {
      const why = textOf(error, t`The product could not be added.`)
      if (isStanding(error)) tellAdded(openBasket, why)
      else Toast.showError(error, why)
      return false
    }
  }

  /** The whole basket is ordered together. */
  const tellOfOthers = async () => {
    const {items} = await fetchBasket(queryClient)
    const isThis = ({product, variantId}: (typeof items)[number]) =>
      product.id === productId && variantId === variant?.id
    if (items.every(isThis)) return
    Toast.show(t`Your basket holds other things, too. They are on this order.`, {type: 'warning'})
  }

  // The sheet pays in cash alone. The compact page has no room to choose in it.
  const isForSheet =
    express.isReady &&
    !isDigital(product) &&
    store !== undefined &&
    store.codEnabled !== false &&
    !(isCompact && (wanted.options.length || block))

  /** By the basket: there one chooses how to pay, and where it goes. */
  const checkOut = async () => {
    // Whoever has gone on meanwhile finds it in the basket.
    if (!(await put('set')) || !isHere()) return
    tellOfOthers().catch(() => {})
    navigation.navigate('Checkout', {attributionSource: source})
  }

  const buy = async () => {
    if (!isCompact && block) return refuse(block)
    track('begin_checkout')
    if (!isForSheet) return checkOut()
    express.open({
      productId,
      productTitle: product.title,
      productImage: product.images[0],
      price: wanted.price,
      currency: product.currency,
      isListPrice: true,
      quantity,
      variantId: variant?.id,
      variantLabel: variant?.optionValues.map(({value}) => value).join(' / '),
      sellerDid,
      sellerHandle: product.sellerHandle,
      projectId: product.projectId,
      condition: product.condition,
      deliveryMethod: product.deliveryMethod,
      attributionUri,
      attributionType,
      attributionSource: source,
    })
  }
  const add = async () => {
    if (!(await put())) return
    track('add_to_cart')
    tellAdded(openBasket)
  }
  const press = (act: () => Promise<unknown>) => () => requireAuth(() => once(act))
  return {
    isBusy,
    onBuy: press(buy),
    onAdd: press(add),
    onOther: press(checkOut),
    sheetControl: express.sheetControl,
  }
}
