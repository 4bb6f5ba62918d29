import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {getProduct, getProductVariants} from '@/lib/shop/api/products'
import {PRODUCT, PRODUCT_VARIANTS} from '@/state/shop/queries/products'

export interface Price {
  price: number
  currency: string
}

/** The product costs something else than what its buyer has seen. Nothing was ordered. */
export class PriceChangedError extends Error {
  override name = 'PriceChangedError'

  constructor(readonly now: Price) {
    super('The price has changed')
  }
}

async function priceOf(queryClient: QueryClient, id: string, variantId?: string): Promise<Price> {
  const [{price, currency}, variants] = await Promise.all([
    queryClient.fetchQuery({queryKey: [PRODUCT, id], queryFn: () => getProduct(id)}),
    variantId
      ? queryClient.fetchQuery({
          queryKey: [PRODUCT_VARIANTS, id],
          queryFn: () => getProductVariants(id),
        })
      : [],
  ])
  const variant = variants.find(one => one.id === variantId)
  return {price: variant?.price ?? price, currency}
}

/** Fails with a `PriceChangedError` unless the product still costs what its buyer has seen. */
export function useCheckPrice() {
  const queryClient = useQueryClient()
  return async (seen: Price & {productId: string; variantId?: string}) => {
    const now = await priceOf(queryClient, seen.productId, seen.variantId)
    if (now.price !== seen.price || now.currency !== seen.currency) throw new PriceChangedError(now)
  }
}
