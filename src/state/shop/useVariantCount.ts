import type {CommerceProduct} from '@/lib/trade/api/types'
import {useProductVariantsQuery} from '@/state/shop/queries/products'

/** How many variants there are to choose from; nothing until it is known. Where a product doesn't say it, they are asked for. */
export function useVariantCount(product: CommerceProduct | undefined): number | undefined {
  const isOpen = !!product && product.variantCount === undefined
  const {data} = useProductVariantsQuery(isOpen ? product.id : '')
  return product?.variantCount ?? data?.length
}
