import {getProductByPostUri} from '@/lib/api/mirvak/commerce/products'
import {useCommerceQuery} from './hooks'

export const productByPostKey = (postUri: string | undefined) => ['product-by-post', postUri]

/**
 * What a post sells; null for one that sells nothing, and for one that can't be looked up. What is known
 * of it already shows without `asks`, too.
 */
export const useProductByPostUri = (postUri: string | undefined, asks = true) =>
  useCommerceQuery(
    productByPostKey(postUri),
    () => getProductByPostUri(postUri!).catch(() => null),
    {staleTime: 300_000, enabled: asks && postUri},
  )
