import {type Query, type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import type {Agent} from '@/atproto/agent'
import {createTyped} from '@/base/account-scope'
import {MINUTE} from '@/base/time'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {backendNow} from '@/lib/api/mirvak/clock'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {createKeyed} from '@/lib/api/mirvak/request'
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
  knownProducts,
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
import {opensShop} from '@/state/age/dob-gate'
import {keepIntent} from '@/state/kept-intents'
import {useAgent, useSession} from '@/state/session'
import {deleteListingPost} from '@/state/shop/listing-post/postListing'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {
  putInPages,
  takeFromPages,
  useCommercePages,
  useSoughtPages,
} from '@/state/trade/queries/pages'
import {isGone, useSureCreation} from '@/state/trade/queries/sure'
import {PRODUCT_BY_POST} from './product-by-post'
import {RQKEY_ROOT as STALLS} from './stalls'

export const PRODUCT = 'commerce-product'
export const PRODUCT_VARIANTS = 'commerce-product-variants'

export function useProductQuery(productId: string) {
  const queryClient = useQueryClient()
  const read = async () => {
    const product = await getProduct(productId)
    // Whoever came from a search goes back to it.
    putInPages(queryClient, KEYS.soughtProducts, 'products', product)
    return product
  }
  return useCommerceQuery([PRODUCT, productId], read, {staleTime: 60_000, enabled: productId})
}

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

/** For a search. */
export const useSellerProductsSearch = (
  sellerDid: string,
  status: string | undefined,
  isOn: boolean,
  projectId?: string,
) =>
  useSoughtPages(
    [KEYS.soughtProducts, sellerDid, status, projectId],
    (cursor, limit) => getSellerProducts(sellerDid, {status, cursor, limit, projectId}),
    isOn && sellerDid !== '',
  )

/** Lists and searches show a change at once. */
export function putProduct(queryClient: QueryClient, product: CommerceProduct) {
  for (const root of [KEYS.sellerProducts, KEYS.soughtProducts]) {
    putInPages(queryClient, root, 'products', product)
  }
  // Nobody reads a search anew that was for those of another status.
  const searches = {
    queryKey: [KEYS.soughtProducts],
    predicate: ({queryKey: [, , status]}: Pick<Query, 'queryKey'>) =>
      !!status && status !== product.status,
  }
  takeFromPages(queryClient, searches, 'products', product.id)
}

/** Nor does one that is gone wait for them. */
export function takeProduct(queryClient: QueryClient, id: string) {
  for (const root of [KEYS.sellerProducts, KEYS.soughtProducts]) {
    takeFromPages(queryClient, {queryKey: [root]}, 'products', id)
  }
}

export const useTrackProductViewMutation = () =>
  useCommerceMutation((productId: string) => trackProductView(productId), [KEYS.recentlyViewed])

/** A second try after a lost answer gives the product that the first one made. */
const create = createKeyed(
  (input: NewProduct) => opensShop(getMirvakApiClient(), () => createProduct(input)),
  keepIntent('product'),
)

export const useCreateProductMutation = () =>
  useCommerceMutation((input: ProductInput) => create(input), PRODUCT_LISTS)

export const useUpdateProductMutation = () =>
  useCommerceMutation(
    ({productId, input}: {productId: string; input: Partial<ProductInput>}) =>
      updateProduct(productId, input),
    PRODUCT_LISTS,
  )

/** Makes the listing of one form. */
export function useMakeProduct() {
  const did = useSession().currentAccount?.did ?? ''
  const [openedAt] = useState(backendNow)
  const {mutateAsync: change} = useUpdateProductMutation()
  const {mutateAsync: make} = useSureCreation(
    'listing',
    useCreateProductMutation(),
    create.looks(async ({title}: ProductInput, sentAt = openedAt) => {
      const {products} = await getSellerProducts(did, {limit: '100'})
      return products.find(
        one =>
          one.title === title &&
          !knownProducts.has(one.id) &&
          Date.parse(one.createdAt) > sentAt - MINUTE,
      )
    }),
    ({id: productId}, input) => change({productId, input}),
    [KEYS.sellerProducts],
  )
  return make
}

/** Everything that a product stands in. */
export const PRODUCT_LISTS = [
  KEYS.sellerProducts,
  PRODUCT,
  PRODUCT_VARIANTS,
  PRODUCT_BY_POST,
  KEYS.productSearch,
  KEYS.featuredProducts,
  KEYS.trendingProducts,
  KEYS.collectionProducts,
  KEYS.inventoryLevels,
  KEYS.lowStockProducts,
  KEYS.inventoryDashboard,
  // They tell how many there are.
  KEYS.sellerCollections,
  KEYS.storeProfile,
  STALLS,
]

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
    deleteWithPost(agent, queryClient, productId, () => void refresh(queryClient, PRODUCT_LISTS)),
  )
}

/** For a form with a button for each picture; the app's own road is `lib/media/picker.ts`. */
export const useUploadProductImageMutation = () =>
  useCommerceMutation(({uri, mimeType}: {uri: string; mimeType?: string}) =>
    uploadProductImage(uri, {mimeType}),
  )

export const useSaveVariantsMutation = () =>
  useCommerceMutation(
    ({productId, variants}: {productId: string; variants: VariantInput[]}) =>
      saveProductVariants(productId, variants),
    PRODUCT_LISTS,
  )

/**
 * Takes the product's id. For a product that loses all of them; the app's own road is
 * `useSaveVariantsMutation`.
 */
export const useDeleteVariantsMutation = () =>
  useCommerceMutation((productId: string) => deleteProductVariants(productId), PRODUCT_LISTS)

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
