import {firstOf, numberOf, wireOf} from '@/lib/api/mirvak/wire'
import {FEW_LEFT} from '@/lib/shop/limits'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {rowsOf, useToLastPage} from '@/state/trade/queries/pages'

/** How many there are; below 0 nobody counts them. */
export const stockIn = (product: CommerceProduct) =>
  numberOf(firstOf(wireOf(product), 'stock', 'inventoryCount', 'inventory_count'))

export function runsLow(product: CommerceProduct): boolean {
  const stock = stockIn(product)
  return stock !== null && stock >= 0 && stock <= FEW_LEFT
}

/** The products on sale of which few are left. */
export function useLowStockProducts() {
  const query = useSellerProductsQuery(useSession().currentAccount?.did ?? '', 'active')
  useToLastPage(query)
  const {data, isPending, isError, hasNextPage, refetch} = query
  const items = rowsOf(data, ({products}) => products).filter(runsLow)
  return {
    items,
    /** It is not known yet whether there are any. */
    isLoading: !isError && !items.length && (isPending || hasNextPage),
    isError: isError && (!data || hasNextPage),
    refetch,
  }
}
