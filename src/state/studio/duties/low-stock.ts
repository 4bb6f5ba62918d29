import {firstOf, numberOf, wireOf} from '@/lib/api/mirvak/wire'
import {FEW_LEFT} from '@/lib/shop/limits'
import {isOnlyOne} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {pagesIn, rowsOf, useToLastPage} from '@/state/trade/queries/pages'

/** How many there are; below 0 nobody counts them. */
export const stockIn = (product: CommerceProduct) =>
  numberOf(firstOf(wireOf(product), 'stock', 'inventoryCount', 'inventory_count'))

export function runsLow(product: CommerceProduct): boolean {
  const stock = stockIn(product)
  return stock !== null && stock >= 0 && stock <= FEW_LEFT && !isOnlyOne({...product, stock})
}

/** A shop of two hundred products. Larger ones are read to their end for whoever looks at these products alone. */
const MOST_PAGES = 10

/** The products on sale of which few are left, and more can be had. */
export function useLowStockProducts({toEnd = false} = {}) {
  const query = useSellerProductsQuery(useSession().currentAccount?.did ?? '', 'active')
  const mostPages = toEnd ? Number.POSITIVE_INFINITY : MOST_PAGES
  useToLastPage(query, mostPages)
  const {data, isPending, isError, hasNextPage, refetch} = query
  const items = rowsOf(data, ({products}) => products).filter(runsLow)
  const readsOn = hasNextPage && pagesIn(data) < mostPages
  return {
    items,
    /** Not all pages were read. */
    isMore: hasNextPage,
    /** It is not known yet whether there are any. */
    isLoading: !isError && !items.length && (isPending || readsOn),
    isError: isError && (!data || hasNextPage),
    refetch,
  }
}
