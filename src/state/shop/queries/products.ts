import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useRef} from 'react'
import type {Agent} from '@/atproto/agent'
import {createTyped} from '@/base/account-scope'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {createKeyed} from '@/lib/api/mirvak/request'
import {kindOf} from '@/lib/errors/kinds'
import {
  createProduct,
  createProductTag,
  deleteProduct,
  deleteProductTag,
  deleteProductVariants,
  getFeaturedProducts,
  getProduct,
  getProductTags,
  getProductVariants,
  getRecentlyViewedProducts,
  getSellerProducts,
  getTrendingProducts,
  type NewProduct,
  type ProductFilters,
  type ProductInput,
  type ProductTagInput,
  saveProductVariants,
  searchProducts,
  trackProductView,
  updateProduct,
  type VariantInput,
} from '@/lib/shop/api/products'
import {SHORTEST_SEARCH} from '@/lib/strings/limits'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {keepIntent} from '@/state/kept-intents'
import {useAgent, useSession} from '@/state/session'
import {deleteListingPost} from '@/state/shop/listing-post/postListing'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useCommercePages} from '@/state/trade/queries/pages'
import {isGone} from '@/state/trade/queries/sure'
import {PRODUCT_BY_POST} from './product-by-post'

export const PRODUCT = 'commerce-product'
export const PRODUCT_VARIANTS = 'commerce-product-variants'

export const useProductQuery = (productId: string) =>
  useCommerceQuery([PRODUCT, productId], () => getProduct(productId), {
    staleTime: 60_000,
    enabled: productId,
  })

export const useProductVariantsQuery = (productId: string) =>
  useCommerceQuery([PRODUCT_VARIANTS, productId], () => getProductVariants(productId), {
    staleTime: 60_000,
    enabled: productId,
  })

export const useProductSearchQuery = (q: string, options?: ProductFilters) => {
  const enabled = q.length >= SHORTEST_SEARCH
  return useCommercePages(
    [KEYS.productSearch, q, options],
    cursor => searchProducts({q, ...options, cursor, limit: 20}),
    {staleTime: 120_000, enabled, keepsLast: enabled},
  )
}

export const useFeaturedProductsQuery = (limit = 10) =>
  useCommerceQuery([KEYS.featuredProducts, limit], () => getFeaturedProducts({limit}), {
    staleTime: 300_000,
  })

/** For a row of what many buy; the app has none. */
export const useTrendingProductsQuery = (limit = 12, days = 7) =>
  useCommerceQuery([KEYS.trendingProducts, limit, days], () => getTrendingProducts({limit, days}), {
    staleTime: 300_000,
  })

/** For a row of what one looked at; the app has none. */
export function useRecentlyViewedProductsQuery(limit = 20) {
  const did = useSession().currentAccount?.did
  return useCommerceQuery(
    [KEYS.recentlyViewed, did, limit],
    () => getRecentlyViewedProducts({limit}),
    {staleTime: 60_000, enabled: did ?? false},
  )
}

export function useSellerProductsQuery(
  sellerDid: string,
  status?: string,
  enabled = true,
  projectId?: string,
) {
  const {hasSession} = useSession()
  return useCommercePages(
    [KEYS.sellerProducts, sellerDid, status, projectId || 'all'],
    cursor =>
      getSellerProducts(sellerDid, {status, cursor, limit: '20', projectId, public: !hasSession}),
    {staleTime: 60_000, enabled: enabled && sellerDid},
  )
}

export const useTrackProductViewMutation = () =>
  useCommerceMutation((productId: string) => trackProductView(productId), [KEYS.recentlyViewed])

/** A second try after a lost answer gives the product that the first one made. */
const create = createKeyed((input: NewProduct) => createProduct(input), keepIntent('product'))

export const useCreateProductMutation = () =>
  useCommerceMutation((input: ProductInput) => create(input), [KEYS.sellerProducts])

export const useUpdateProductMutation = () =>
  useCommerceMutation(
    ({productId, input}: {productId: string; input: Partial<ProductInput>}) =>
      updateProduct(productId, input),
    ({productId}) => keysOfProduct(productId),
  )

/**
 * Makes the listing of one form. A first try whose answer was lost may have been heard: it is sent again as it
 * was, and what was corrected since then follows as a change.
 */
export function useMakeProduct() {
  const {mutateAsync: make} = useCreateProductMutation()
  const {mutateAsync: change} = useUpdateProductMutation()
  const tried = useRef<{input: ProductInput; made?: CommerceProduct}>(undefined)
  const makeOnce = async (wanted: ProductInput): Promise<CommerceProduct> => {
    tried.current ??= {input: wanted}
    const first = tried.current
    const isFirst = first.input === wanted
    try {
      first.made ??= await make(first.input)
    } catch (error) {
      if (kindOf(error) !== 'refused') throw error
      tried.current = undefined
      if (isFirst) throw error
      return makeOnce(wanted)
    }
    return isFirst ? first.made : change({productId: first.made.id, input: wanted})
  }
  return makeOnce
}

/** Everything that a product stands in. */
export const PRODUCT_LISTS = [
  KEYS.sellerProducts,
  PRODUCT,
  PRODUCT_BY_POST,
  KEYS.productSearch,
  KEYS.featuredProducts,
  KEYS.trendingProducts,
  KEYS.collectionProducts,
  KEYS.lowStockProducts,
  KEYS.inventoryDashboard,
]

const keysOfProduct = (productId: string) => [...PRODUCT_LISTS, [KEYS.inventoryLevels, productId]]

/** Those that are being deleted, as they were read: one that is gone can't tell its post to another try. */
const leaving = createTyped(() => new Map<string, CommerceProduct>())

/** The post that announces it goes with it. */
export async function deleteWithPost(
  agent: Agent,
  queryClient: QueryClient,
  productId: string,
  onGone?: () => void,
) {
  const known = leaving.get()
  const product = await getProduct(productId).catch(() => known.get(productId))
  if (product) known.set(productId, product)
  const reply = await deleteProduct(productId).catch(async error => {
    // Where only the answer was lost, its post is to go all the same.
    if (product && (await isGone(getProduct(productId)))) return {deleted: true}
    throw error
  })
  if (reply?.deleted) {
    onGone?.()
    const listing = {kind: 'product', listingId: productId, postUri: product?.postUri} as const
    await deleteListingPost(agent, queryClient, listing)
    known.delete(productId)
  }
  return reply
}

/** Takes the product's id. For a page that deletes one alone; the app's own road is the list's changes. */
export function useDeleteProductMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useCommerceMutation((productId: string) =>
    // It is gone, whatever becomes of its post.
    deleteWithPost(
      agent,
      queryClient,
      productId,
      () => void refresh(queryClient, [KEYS.sellerProducts]),
    ),
  )
}

/** For a form with a button for each picture; the app's own road is `lib/media/picker.ts`. */
export const useUploadProductImageMutation = () =>
  useCommerceMutation(({uri, mimeType}: {uri: string; mimeType?: string}) =>
    uploadProductImage(uri, {mimeType}),
  )

const keysOfVariants = (productId: string) => [
  [PRODUCT_VARIANTS, productId],
  ...keysOfProduct(productId),
]

export const useSaveVariantsMutation = () =>
  useCommerceMutation(
    ({productId, variants}: {productId: string; variants: VariantInput[]}) =>
      saveProductVariants(productId, variants),
    ({productId}) => keysOfVariants(productId),
  )

/**
 * Takes the product's id. For a product that loses all of them; the app's own road is
 * `useSaveVariantsMutation`.
 */
export const useDeleteVariantsMutation = () =>
  useCommerceMutation((productId: string) => deleteProductVariants(productId), keysOfVariants)

export const useProductTagsQuery = (postUri: string) =>
  useCommerceQuery([KEYS.productTags, postUri], () => getProductTags(postUri), {
    staleTime: 60_000,
    enabled: postUri,
  })

/** For marks on pictures that are out; the app has no page for them. So is `useDeleteProductTagMutation`. */
export const useCreateProductTagMutation = () =>
  useCommerceMutation(
    (tag: ProductTagInput) => createProductTag(tag),
    ({postUri}) => [[KEYS.productTags, postUri]],
  )

export const useDeleteProductTagMutation = () =>
  useCommerceMutation(
    ({tagId}: {tagId: string; postUri: string}) => deleteProductTag(tagId),
    ({postUri}) => [[KEYS.productTags, postUri]],
  )
