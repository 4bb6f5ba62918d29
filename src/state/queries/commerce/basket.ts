import {
  addToBasket,
  type BasketAddition,
  getBasket,
  getBasketSummary,
  getCheckoutCapabilities,
  removeFromBasket,
  updateBasketQuantity,
} from '@/lib/api/mirvak/commerce/basket'
import {useCommerceMutation, useCommerceQuery} from './hooks'
import {COMMERCE_QUERY_KEYS} from './keys'

const {basket, basketSummary} = COMMERCE_QUERY_KEYS

export const useBasketQuery = () => useCommerceQuery([basket], getBasket, {isOwn: true})

export const useBasketSummaryQuery = (enabled = true) =>
  useCommerceQuery([basketSummary], getBasketSummary, {staleTime: 15_000, enabled, isOwn: true})

export const CHECKOUT_CAPABILITIES = 'commerce-checkout-capabilities'

export const useCheckoutCapabilitiesQuery = () =>
  useCommerceQuery([CHECKOUT_CAPABILITIES], getCheckoutCapabilities, {staleTime: 60_000})

export const useAddToBasketMutation = () =>
  useCommerceMutation(
    ({productId, ...addition}: BasketAddition & {productId: string}) =>
      addToBasket(productId, addition),
    [basket, basketSummary],
  )

/** Takes the id of the line. */
export const useRemoveFromBasketMutation = () =>
  useCommerceMutation((itemId: string) => removeFromBasket(itemId), [basket, basketSummary])

export const useUpdateBasketQuantityMutation = () =>
  useCommerceMutation(
    ({itemId, quantity}: {itemId: string; quantity: number}) =>
      updateBasketQuantity(itemId, quantity),
    [basket, basketSummary],
  )
