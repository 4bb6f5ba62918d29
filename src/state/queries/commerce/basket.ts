import {type QueryClient, useQueryClient} from '@tanstack/react-query'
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

/** The basket as it stands now, also for the pages that show it. */
export const fetchBasket = (queryClient: QueryClient) =>
  queryClient.fetchQuery({queryKey: [basket], queryFn: () => getBasket()})

export const useBasketSummaryQuery = (enabled = true) =>
  useCommerceQuery([basketSummary], getBasketSummary, {staleTime: 15_000, enabled, isOwn: true})

export const CHECKOUT_CAPABILITIES = 'commerce-checkout-capabilities'

export const useCheckoutCapabilitiesQuery = () =>
  useCommerceQuery([CHECKOUT_CAPABILITIES], getCheckoutCapabilities, {staleTime: 60_000})

export function useAddToBasketMutation() {
  const queryClient = useQueryClient()
  return useCommerceMutation(
    async ({productId, ...addition}: BasketAddition & {productId: string}) => {
      await addToBasket(productId, addition)
      // The next page that shows the basket must not begin with one that lacks this.
      queryClient.removeQueries({queryKey: [basket], type: 'inactive'})
    },
    [basket, basketSummary],
  )
}

/** Takes the id of the line. */
export const useRemoveFromBasketMutation = () =>
  useCommerceMutation((itemId: string) => removeFromBasket(itemId), [basket, basketSummary])

export const useUpdateBasketQuantityMutation = () =>
  useCommerceMutation(
    ({itemId, quantity}: {itemId: string; quantity: number}) =>
      updateBasketQuantity(itemId, quantity),
    [basket, basketSummary],
  )
