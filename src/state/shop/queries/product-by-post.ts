import {getProductByPostUri} from '@/lib/shop/api/products'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

export const PRODUCT_BY_POST = 'product-by-post'
export const productByPostKey = (postUri: string | undefined) => [PRODUCT_BY_POST, postUri]

/** What a post sells; null for one that sells nothing. What is known of it already shows without `asks`, too. */
export const useProductByPostUri = (postUri: string | undefined, asks = true) =>
  useCommerceQuery(productByPostKey(postUri), () => getProductByPostUri(postUri!), {
    staleTime: 300_000,
    enabled: asks && postUri,
  })
