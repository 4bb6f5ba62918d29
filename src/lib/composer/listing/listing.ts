import {flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {writePrice} from '@/lib/currency/currency'
import {deriveListPrice} from '@/lib/trade/list-price'

/** A thing on sale that a post can point at. */
export interface LinkableItem {
  kind: 'product' | 'service'
  id: string
  title: string
  sellerDid: string
  isOwn: boolean
  /** Nothing where the seller names it on request. */
  price: number | null
  currency: string
  picture?: string
}

const readLinkableItem = row<LinkableItem>({
  kind: need(text),
  id: need(id),
  title: or(text, ''),
  sellerDid: need(text),
  isOwn: or(flag, false),
  price: or(number, null),
  currency: need(text),
  picture: text,
})

/** The first product is the one that the post sells, the others are offered beside it. */
export interface Links {
  products: LinkableItem[]
  /** In place of products. */
  service: LinkableItem | null
}

const readLinks = row<Links>({
  products: or(list(readLinkableItem), []),
  service: or(readLinkableItem, null),
})

interface ListingFile {
  uri: string
  fileName: string
  mimeType?: string
}

const readListingFile = row<ListingFile>({
  uri: need(text),
  fileName: need(text),
  mimeType: text,
})

interface NewProduct {
  /** What buyers get where it is a file. Where it is a thing, there is none. */
  file?: ListingFile
  isFile: boolean
  stock: number
  condition: 'new' | 'used' | 'refurbished'
  delivery: 'shipping' | 'pickup' | 'cod'
  /** What the seller took before, to show a reduction. */
  wasTake: string
  weightKg: string
  alsoProductIds: string[]
  alsoTitles: string[]
}

const readNewProduct = row<NewProduct>({
  file: readListingFile,
  isFile: or(flag, false),
  stock: need(number),
  condition: need(text),
  delivery: need(text),
  wasTake: or(text, ''),
  weightKg: or(text, ''),
  alsoProductIds: or(list(id), []),
  alsoTitles: or(list(text), []),
})

interface NewService {
  bookedBy: 'slot' | 'day' | 'night'
  durationMinutes: number
  /** Buyers may ask what it would cost. */
  quotes: boolean
  place: 'in_person' | 'at_customer' | 'remote' | 'phone'
  capacity: number
  autoConfirm: boolean
  cancellationHours: number
}

const readNewService = row<NewService>({
  bookedBy: need(text),
  durationMinutes: need(number),
  quotes: or(flag, false),
  place: need(text),
  capacity: need(number),
  autoConfirm: or(flag, false),
  cancellationHours: need(number),
})

/** What a post sells. */
export interface ComposerListing {
  kind: 'product' | 'service' | 'link'
  /** What the seller wants to get, as a plain decimal. Buyers pay the list price. */
  take: string
  currency: string
  projectId?: string
  /** Where people come for it, if that is more than the shop tells yet. The shop gets it once this is on sale. */
  street?: string
  product: NewProduct
  link: Links
  service: NewService
}

export const readComposerListing = row<ComposerListing>({
  kind: need(text),
  take: or(text, ''),
  currency: need(text),
  projectId: id,
  street: text,
  product: need(readNewProduct),
  link: need(readLinks),
  service: need(readNewService),
})

export const newListing = (
  kind: ComposerListing['kind'],
  currency: string,
  projectId?: string,
): ComposerListing => ({
  kind,
  take: '',
  currency,
  ...(projectId && {projectId}),
  product: {
    isFile: false,
    stock: 1,
    condition: 'new',
    delivery: 'shipping',
    wasTake: '',
    weightKg: '',
    alsoProductIds: [],
    alsoTitles: [],
  },
  link: {products: [], service: null},
  service: {
    bookedBy: 'slot',
    durationMinutes: 60,
    quotes: false,
    place: 'in_person',
    capacity: 1,
    autoConfirm: true,
    cancellationHours: 24,
  },
})

/** What it sells, where that is new: a file is a product that nobody sends. */
export const thingKindOf = ({kind, product}: ComposerListing) =>
  kind === 'service' ? kind : product.isFile ? 'file' : 'product'

/** Somebody has said something of it. */
export const isBegun = ({take, street = '', link}: ComposerListing) =>
  (take + street).trim() !== '' || link.products.length > 0 || link.service !== null

/** Who buys it comes to the seller. */
export const bringsPeople = ({kind, product, service}: ComposerListing) =>
  kind === 'service'
    ? service.place === 'in_person'
    : kind === 'product' && !product.isFile && product.delivery === 'pickup'

/** In the currency of the store, unless an amount was typed for another one: its seller decides then. */
export const inCurrency = (listing: ComposerListing, currency: string): ComposerListing =>
  listing.take || listing.product.wasTake ? listing : {...listing, currency}

/** The decimal number that a text begins with. */
export function decimalOf(text: string): number {
  const number = Number.parseFloat(text)
  return Number.isFinite(number) ? number : Number.NaN
}

export const takeOf = ({take}: ComposerListing) => decimalOf(take)

/** A listing without a price of its own: buyers ask for one. */
export const quoteOnly = ({kind, service, take}: ComposerListing) =>
  kind === 'service' && service.quotes && take.trim() === ''

export function buyerPrice(listing: ComposerListing): string | undefined {
  const take = takeOf(listing)
  return take > 0
    ? writePrice(deriveListPrice(take, listing.currency), listing.currency)
    : undefined
}

export type Need = 'title' | 'media' | 'price' | 'file' | 'pick' | 'words'

/** What is still missing before it can go on sale. */
export function listingNeeds(
  listing: ComposerListing,
  {title, hasMedia}: {title: string; hasMedia: boolean},
): Need[] {
  const {kind, link} = listing
  if (kind === 'link') return link.products.length || link.service ? [] : ['pick']
  const needs: Need[] = []
  if (!title.trim()) needs.push('title')
  if (!hasMedia) needs.push('media')
  if (!(takeOf(listing) > 0 || quoteOnly(listing))) needs.push('price')
  if (kind === 'product' && listing.product.isFile && !listing.product.file) needs.push('file')
  return needs
}

/** What the backend is told of a listing that links to things on sale. */
export function linksOf({link: {products, service}}: Pick<ComposerListing, 'link'>) {
  if (service) {
    const {title, price, currency, id, sellerDid, isOwn} = service
    const linked = {linkedServiceId: id, linkedSellerDid: sellerDid, isAffiliate: !isOwn}
    return {service: {title, price, currency, ...linked}}
  }
  const [main, ...others] = products
  if (!main) return {}
  const {title, price, currency, id, sellerDid, isOwn} = main
  return {
    product: {
      title,
      price: price ?? 0,
      currency,
      condition: 'new' as const,
      deliveryMethod: 'shipping' as const,
      stock: 1,
      linkedProductId: id,
      linkedSellerDid: sellerDid,
      isAffiliate: !isOwn,
      alsoProductIds: others.map(other => other.id),
      alsoTitles: others.map(other => other.title),
    },
  }
}
