import {writeNumber} from '@/lib/numbers/write'
import type {CommerceProduct, ProductStatus} from '@/lib/trade/api/types'
import {deriveListPrice, deriveSellerTake} from '@/lib/trade/list-price'
import {type ListingProblem, listingTitle, readPrice} from './rules'

/** What a seller writes of a thing on sale. */
export interface ListingForm {
  /** The addresses of its photos; the first is the cover. */
  images: string[]
  /** What the seller wants to get, as typed. */
  price: string
  title: string
  description: string
  stock: number
}

/** In place of an id: the listing doesn't exist yet. */
export const NEW_LISTING = 'new'

/** Where a problem is shown. */
export const FIELD_OF = {
  photo: 'images',
  price: 'price',
  'price-high': 'price',
  title: 'title',
} as const satisfies Record<ListingProblem, keyof ListingForm>

const isText = (value: unknown) => typeof value === 'string' && value.trim() !== ''

/** Everybody can see it. */
export const isPublicStatus = (status: string = 'active') =>
  status === 'active' || status === 'sold_out'

/** How a listing is saved; "save" leaves it where it is. */
export type SaveMode = 'publish' | 'draft' | 'save'

export function statusFor(
  mode: SaveMode,
  stock: number,
  before: ProductStatus = 'active',
): ProductStatus {
  if (mode === 'publish') return 'active'
  if (mode === 'draft') return 'draft'
  return before === 'sold_out' && stock > 0 ? 'active' : before
}

/** What is missing before it can be kept, or shown to everybody. */
export function listingProblems(
  form: ListingForm,
  mode: 'publish' | 'draft',
  currency: string | undefined,
): ListingProblem[] {
  const problems: ListingProblem[] = []
  if (mode === 'publish') {
    if (!form.images.some(isText)) problems.push('photo')
    if (!(readPrice(form.price, currency) > 0)) problems.push('price')
  }
  if (!form.title.trim()) problems.push('title')
  return problems
}

/** A store that has chosen a currency sells everything in it. */
export const listingCurrency = (
  shopCurrency: string | undefined,
  product?: Pick<CommerceProduct, 'currency'>,
) => shopCurrency || product?.currency?.trim().toUpperCase() || undefined

export function formOfProduct(product?: Partial<CommerceProduct>): ListingForm {
  const take = product?.price ? deriveSellerTake(product.price, product.currency) : 0
  return {
    images: (product?.images ?? []).filter(isText),
    price: take > 0 ? writeNumber(take) : '',
    title: product?.title ?? '',
    description: product?.description ?? '',
    stock: product ? Math.max(0, product.stock ?? 0) : 1,
  }
}

/** What was written into a form that was filled with `before`, now that the listing says `now`. */
export const rewritten = (
  form: ListingForm,
  before: ListingForm,
  now: ListingForm,
): ListingForm => {
  const fields = Object.keys(now) as (keyof ListingForm)[]
  const isWritten = (field: keyof ListingForm) =>
    JSON.stringify(form[field]) !== JSON.stringify(before[field])
  return {
    ...now,
    ...Object.fromEntries(fields.filter(isWritten).map(field => [field, form[field]])),
  }
}

/** What is sent to the backend. */
export function listingInput(
  form: ListingForm,
  {currency, status}: {currency: string | undefined; status: ProductStatus},
) {
  const take = readPrice(form.price, currency)
  return {
    title: listingTitle(form.title),
    description: form.description.trim(),
    price: take > 0 ? deriveListPrice(take, currency) : 0,
    ...(currency && {currency}),
    images: form.images,
    stock: Math.max(0, Math.floor(form.stock)),
    status,
  }
}

type Input = ReturnType<typeof listingInput>

/**
 * The same for a listing that exists: what the seller changed, and nothing else. A price that was left alone
 * keeps its cents and its currency, and what was sold or put away since the form was opened stays so.
 */
export function listingUpdate(
  {title, description, images, price, currency, stock, status}: Input,
  {form, product, isStockTouched}: Before,
): Partial<Input> {
  const before = formOfProduct(product)
  return {
    ...(form.title !== before.title && {title}),
    ...(form.description !== before.description && {description}),
    ...(JSON.stringify(images) !== JSON.stringify(before.images) && {images}),
    ...(form.price !== before.price && {price, ...(currency && {currency})}),
    ...(isStockTouched && {stock}),
    ...(status !== product.status && {status}),
  }
}

/** The price was changed, and would be asked in another currency from now on. */
export function movesPrice(form: ListingForm, product: CommerceProduct, currency: string): boolean {
  const before = listingCurrency(undefined, product)
  return !!before && before !== currency && form.price !== formOfProduct(product).price
}

interface Before {
  form: ListingForm
  /** As it was when the form was opened. */
  product: CommerceProduct
  isStockTouched: boolean
}
