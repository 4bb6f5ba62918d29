import {flag, having, map, or, rows} from '@/atproto/lexicon/read'
import {createGather} from '@/base/gather'
import {getMirvakApiClient, type MirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, unwrapPaginated} from '@/lib/trade/api/request'
import {
  type CommerceProduct,
  type DeliveryMethod,
  type ProductCondition,
  type ProductStatus,
  type ProductTag,
  type ProductVariant,
  readCommerceProduct,
  readProductTag,
  readProductVariant,
} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/products`
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** The products of a list, each with a list of its pictures, without those that can't be sold. */
export const ensureImagesArr = (rows: unknown) => readRows(rows ?? [], readCommerceProduct)

export interface PageQuery {
  cursor?: string
  limit?: number | string
}

interface SellerProductsQuery extends PageQuery {
  status?: string
  projectId?: string
  /** As everybody sees the shop, without waiting for a sign-in. */
  public?: boolean
}

export async function getSellerProducts(
  seller: string,
  {status, cursor, limit, projectId, public: isPublic}: SellerProductsQuery = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(`${PATH}?`, {seller, ...ifSet({status, cursor, limit, projectId})})
  const reply = await (isPublic ? client.getNoAuth(path) : client.get(path))
  return unwrapPaginated(reply, 'products', ensureImagesArr)
}

export interface ProductFilters {
  category?: string
  minPrice?: number
  maxPrice?: number
  condition?: ProductCondition
  currency?: string
  city?: string
  sort?: string
}

/** In place of words it asks for every product. */
export const BROWSE = '__browse__'

export async function searchProducts(
  {
    q,
    category,
    minPrice,
    maxPrice,
    limit,
    cursor,
    ...others
  }: ProductFilters & PageQuery & {q: string},
  client = getMirvakApiClient(),
) {
  const {condition, currency: paidIn, city, sort} = others
  const path = formQuery(`${PATH}/search?`, {
    q,
    ...ifSet({category}),
    minPrice,
    maxPrice,
    ...ifSet({condition, currency: paidIn, city, sort}),
    limit,
    ...ifSet({cursor}),
  })
  return unwrapPaginated(await client.getOpen(path), 'products', ensureImagesArr)
}

export async function getFeaturedProducts(
  {limit}: {limit?: number} = {},
  client = getMirvakApiClient(),
) {
  return ensureImagesArr(
    unwrap(await client.getOpen(formQuery(`${PATH}/featured`, ifSet({limit})))),
  )
}

export async function getTrendingProducts(
  {limit, days}: {limit?: number; days?: number} = {},
  client = getMirvakApiClient(),
) {
  return ensureImagesArr(
    unwrap(await client.getOpen(formQuery(`${PATH}/trending`, ifSet({limit, days})))),
  )
}

export async function getRecentlyViewedProducts(
  {limit}: {limit?: number} = {},
  client = getMirvakApiClient(),
) {
  return ensureImagesArr(
    unwrap(await client.get(formQuery(`${PATH}/recently-viewed`, ifSet({limit})))),
  )
}

export async function getProduct(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.getOpen(place(id)), readCommerceProduct)
}

const MOST_POSTS = 25
const lookUps = new WeakMap<MirvakApiClient, (uri: string) => Promise<CommerceProduct | null>>()

/** What a post sells, if anything. Posts that are looked up at the same time share a request. */
export function getProductByPostUri(uri: string, client = getMirvakApiClient()) {
  let lookUp = lookUps.get(client)
  if (!lookUp) {
    lookUp = createGather(MOST_POSTS, uris => getProductsOfPosts(uris, client))
    lookUps.set(client, lookUp)
  }
  return lookUp(uri)
}

async function getProductsOfPosts(uris: string[], client: MirvakApiClient) {
  const path = `${PATH}/by-post/bulk`
  const reply = await (client.getCurrentDid()
    ? client.post(path, {uris})
    : client.postNoAuth(path, {uris}))
  const {products} = unwrap(reply, having({products: or(map(readCommerceProduct), {})}))
  return (uri: string) => products[uri] ?? null
}

export interface ProductInput {
  title: string
  description?: string
  price: number
  currency: string
  images?: string[]
  stock?: number
  status?: ProductStatus
  category?: string
  condition?: ProductCondition
  deliveryMethod?: DeliveryMethod
  compareAtPrice?: number | null
  weightKg?: number | null
  projectId?: string
  /** A listing can stand for a thing that is on sale already. */
  linkedProductId?: string
  linkedSellerDid?: string
  isAffiliate?: boolean
  alsoProductIds?: string[]
  alsoTitles?: string[]
}

/** With a known `requestKey` it gives what that key has made before. */
export type NewProduct = ProductInput & {requestKey?: string}

/** The products of whose making this phone was told. */
export const knownProducts = new Set<string>()

export async function createProduct(input: NewProduct, client = getMirvakApiClient()) {
  const product = unwrap(await client.post(PATH, input), readCommerceProduct)
  knownProducts.add(product.id)
  return product
}

export async function updateProduct(
  id: string,
  input: Partial<NewProduct>,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(place(id), input), readCommerceProduct)
}

export async function deleteProduct(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.delete(place(id)), having({deleted: or(flag, false)}))
}

export interface PostLink {
  postUri: string
  postCid: string
}

export async function linkProductPost(
  id: string,
  {postUri, postCid}: PostLink,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${place(id)}/post`, {postUri, postCid}))
}

export async function trackProductView(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/view`))
}

const readVariants = (rows: unknown) => readRows(rows ?? [], readProductVariant)

export async function getProductVariants(id: string, client = getMirvakApiClient()) {
  return readVariants(unwrap(await client.getOpen(`${place(id)}/variants`)))
}

/**
 * For whoever saves them all anew. Where there were some `before`, an answer without a list is a lost one: it must not
 * take them all away.
 */
export async function renewVariants(id: string, before: readonly ProductVariant[]) {
  const rows = unwrap(await getMirvakApiClient().getOpen(`${place(id)}/variants`))
  return readRows(rows ?? (before.length ? undefined : []), readProductVariant)
}

/** A variant without an id is a new one. */
export type VariantInput = Omit<ProductVariant, 'id'> & {id?: string}

/** Those that are not named are taken away. */
export async function saveProductVariants(
  id: string,
  variants: VariantInput[],
  client = getMirvakApiClient(),
) {
  return readVariants(unwrap(await client.put(`${place(id)}/variants`, {variants})))
}

export async function deleteProductVariants(
  id: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${place(id)}/variants`))
}

const TAGS = `${COMMERCE}/product-tags`

/** The things on sale that are marked in a post's pictures. */
export async function getProductTags(postUri: string, client = getMirvakApiClient()) {
  return unwrap(await client.getOpen(formQuery(TAGS, {postUri})), rows(readProductTag))
}

export type ProductTagInput = Pick<ProductTag, 'productId' | 'image' | 'x' | 'y'> & {
  postUri: string
}

export async function createProductTag(input: ProductTagInput, client = getMirvakApiClient()) {
  return unwrap(await client.post(TAGS, input))
}

export async function deleteProductTag(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(`${TAGS}/${idInPath(id)}`))
}
