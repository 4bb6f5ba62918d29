import {anything, flag, list, type Read, record, text} from '@/atproto/lexicon/read'
import {createGather} from '@/base/gather'
import {
  getMirvakApiClient,
  type MirvakApiClient,
  MirvakApiError,
  unwrap,
} from '@/lib/api/mirvak/client'
import {readRows, withId} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery, idInPath, ifSet, unwrapPaginated} from '@/lib/trade/api/request'
import type {
  CommerceProduct,
  DeliveryMethod,
  ProductCondition,
  ProductStatus,
  ProductTag,
  ProductVariant,
} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/products`
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** Numbers come as numbers or as texts. */
export const amount: Read = value => {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value
  return Number.isFinite(number) ? number : undefined
}
export const currency: Read = value =>
  typeof value === 'string' && /^[a-z]{3}$/i.test(value) ? value : undefined

const product = record<CommerceProduct>(
  {
    id: text,
    sellerDid: text,
    sellerHandle: text,
    sellerDisplayName: text,
    sellerAvatar: text,
    sellerName: text,
    title: text,
    description: text,
    price: amount,
    compareAtPrice: amount,
    currency,
    images: anything,
    stock: amount,
    status: text,
    condition: text,
    deliveryMethod: text,
    category: text,
    city: text,
    postUri: text,
    projectId: text,
    affiliateLink: record<NonNullable<CommerceProduct['affiliateLink']>>(
      {isOwn: flag, affiliateDid: text},
      ['affiliateDid'],
    ),
    variantCount: amount,
    hasVideo: flag,
    saleCount: amount,
    createdAt: text,
  },
  ['id', 'title', 'price', 'currency'],
)

/** Pictures come as a list, as a list written as text, or as one address. */
function imagesOf(value: unknown): string[] {
  if (Array.isArray(value)) return value.filter(one => typeof one === 'string' && one)
  if (typeof value !== 'string' || !value.trim()) return []
  if (!value.trim().startsWith('[')) return [value]
  try {
    return imagesOf(JSON.parse(value))
  } catch {
    return []
  }
}

export function ensureImagesArr(products: CommerceProduct[]): CommerceProduct[] {
  for (const one of products) one.images = imagesOf(one.images)
  return products
}

/** A product that lacks its name or price can't be sold, and is left out. */
export const readProducts = (rows: unknown) =>
  ensureImagesArr(readRows<CommerceProduct>(list(withId(product))(rows ?? []), ['id']))

export function readProduct(value: unknown): CommerceProduct {
  const [known] = readProducts([value])
  if (!known) throw new MirvakApiError('Not a product', 0, 'NETWORK_ERROR')
  return known
}

export interface PageQuery {
  cursor?: string
  limit?: number | string
}

export interface SellerProductsQuery extends PageQuery {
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
  return unwrapPaginated(reply, 'products', readProducts)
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
  return unwrapPaginated(await client.getOpen(path), 'products', readProducts)
}

export async function getFeaturedProducts(
  {limit}: {limit?: number} = {},
  client = getMirvakApiClient(),
) {
  return readProducts(unwrap(await client.getOpen(formQuery(`${PATH}/featured`, ifSet({limit})))))
}

export async function getTrendingProducts(
  {limit, days}: {limit?: number; days?: number} = {},
  client = getMirvakApiClient(),
) {
  return readProducts(
    unwrap(await client.getOpen(formQuery(`${PATH}/trending`, ifSet({limit, days})))),
  )
}

export async function getRecentlyViewedProducts(
  {limit}: {limit?: number} = {},
  client = getMirvakApiClient(),
) {
  return readProducts(
    unwrap(await client.get(formQuery(`${PATH}/recently-viewed`, ifSet({limit})))),
  )
}

export async function getProduct(id: string, client = getMirvakApiClient()) {
  return readProduct(unwrap(await client.getOpen(place(id))))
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
    ? client.post<{products?: Record<string, unknown>}>(path, {uris})
    : client.postNoAuth<{products?: Record<string, unknown>}>(path, {uris}))
  const {products = {}} = unwrap(reply) ?? {}
  return (uri: string) => readProducts([products[uri]])[0] ?? null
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

export async function createProduct(input: NewProduct, client = getMirvakApiClient()) {
  return readProduct(unwrap(await client.post(PATH, input)))
}

export async function updateProduct(
  id: string,
  input: Partial<NewProduct>,
  client = getMirvakApiClient(),
) {
  return readProduct(unwrap(await client.patch(place(id), input)))
}

export async function deleteProduct(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.delete<{deleted: boolean}>(place(id)))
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

const readVariants = (rows: unknown) =>
  readRows<ProductVariant>(
    list(
      record<ProductVariant>({
        id: text,
        label: text,
        price: amount,
        stock: amount,
        sku: text,
        isActive: flag,
        optionValues: value =>
          list(
            record<ProductVariant['optionValues'][number]>({optionName: text, value: text}, [
              'optionName',
              'value',
            ]),
          )(value) ?? [],
      }),
    )(rows ?? []),
    ['id'],
  )

export async function getProductVariants(id: string, client = getMirvakApiClient()) {
  return readVariants(unwrap(await client.getOpen(`${place(id)}/variants`)))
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

const readTags = (rows: unknown) =>
  readRows<ProductTag>(
    list(
      record<ProductTag>({
        id: text,
        productId: text,
        title: text,
        price: amount,
        currency,
        image: amount,
        x: amount,
        y: amount,
      }),
    )(rows ?? []),
    ['id', 'productId', 'title', 'image', 'x', 'y'],
  )

/** The things on sale that are marked in a post's pictures. */
export async function getProductTags(postUri: string, client = getMirvakApiClient()) {
  return readTags(unwrap(await client.getOpen(formQuery(TAGS, {postUri}))))
}

export type ProductTagInput = Pick<ProductTag, 'productId' | 'image' | 'x' | 'y'> & {
  postUri: string
}

export async function createProductTag(input: ProductTagInput, client = getMirvakApiClient()) {
  return unwrap(await client.post<ProductTag>(TAGS, input))
}

export async function deleteProductTag(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(`${TAGS}/${idInPath(id)}`))
}
