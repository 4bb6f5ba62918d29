import type {QueryClient} from '@tanstack/react-query'
import {getProductByPostUri} from '@/lib/shop/api/products'
import {PERSISTED_QUERY_GCTIME} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

const staleTime = 300_000
export const PRODUCT_BY_POST = 'product-by-post'
export const productByPostKey = (postUri: string | undefined) => [PRODUCT_BY_POST, postUri]

/** What a post sells; null for one that sells nothing. What is known of it already shows without `asks`, too. */
export const useProductByPostUri = (postUri: string | undefined, asks = true) =>
  useCommerceQuery(productByPostKey(postUri), () => getProductByPostUri(postUri!), {
    staleTime,
    enabled: asks && postUri,
    until: null,
  })

/** Looks up the posts of a page before its rows are drawn: they must not grow while people read. */
export function prefetchPostProducts(queryClient: QueryClient, postUris: Iterable<string>) {
  for (const uri of new Set(postUris)) {
    void queryClient.prefetchQuery({
      queryKey: productByPostKey(uri),
      queryFn: () => getProductByPostUri(uri),
      staleTime,
      // As long as the pages of feeds: people may come to a row much later.
      gcTime: PERSISTED_QUERY_GCTIME,
    })
  }
}
