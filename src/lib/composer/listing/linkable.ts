import {numberOf} from '@/lib/api/mirvak/wire'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {ComposerListing, LinkableItem, Links} from '@/lib/composer/listing/listing'
import {MAX_LINKED_PRODUCTS} from '@/lib/posts/limits'

/** A product or service as its backend family gives it. */
export interface OnSale {
  id?: unknown
  title?: string | null
  sellerDid?: string | null
  seller_did?: string | null
  price?: number | string | null
  currency?: string | null
  images?: unknown
}

export function linkable(kind: LinkableItem['kind'], record: OnSale, did: string): LinkableItem {
  const seller = record.sellerDid ?? record.seller_did
  const {title, currency, images} = record
  const price = numberOf(record.price)
  return {
    kind,
    id: String(record.id),
    title: title ?? '',
    sellerDid: seller ?? '',
    isOwn: seller === did,
    price: kind === 'service' ? fixedPriceOf({...record, price}) : price,
    currency: currency ?? '',
    ...(Array.isArray(images) && images.length > 0 && {picture: images[0]}),
  }
}

export const isLinked = ({products, service}: Links, {kind, id}: LinkableItem) =>
  kind === 'service' ? service?.id === id : products.some(product => product.id === id)

export const isFull = ({products}: Links) => products.length >= MAX_LINKED_PRODUCTS

/** The listing after a press on an item: a service or up to five products, never both. */
export function togglePick(listing: ComposerListing, item: LinkableItem): ComposerListing {
  const {link} = listing
  if (item.kind === 'service') {
    return {...listing, link: {products: [], service: isLinked(link, item) ? null : item}}
  }
  if (isLinked(link, item)) {
    const products = link.products.filter(({id}) => id !== item.id)
    return {...listing, link: {...link, products}}
  }
  if (isFull(link)) return listing
  return {...listing, link: {service: null, products: [...link.products, item]}}
}

interface Page {
  cursor?: string | null
  hasMore?: boolean
}

/** What the marketplace and the services lend to the picker. */
export interface LinkSource {
  searchProducts: (query: {
    q: string
    limit: number
    cursor?: string
  }) => Promise<Page & {products: OnSale[]}>
  getSellerProducts: (
    did: string,
    query: {status: string; limit: string; cursor?: string},
  ) => Promise<Page & {products: OnSale[]}>
  /** Left out where nothing can be booked. */
  services?: {
    searchServices: (query: {
      q: string
      limit: number
      cursor?: string
    }) => Promise<Page & {services: OnSale[]}>
    listServices: (query: {
      sellerDid: string
      status: string
      limit: number
      page?: number
    }) => Promise<Page & {services: OnSale[]}>
  }
}

/** Where the next page of one side begins; the first has no place yet. */
export interface Place {
  kind: LinkableItem['kind']
  cursor?: string
  page?: number
}

interface Answer {
  items: LinkableItem[]
  next?: Place
}

interface Query {
  did: string
  words: string
}

const nextCursor = ({cursor, hasMore}: Page) =>
  (hasMore === false ? undefined : cursor) || undefined

async function loadProducts(source: LinkSource, {did, words}: Query, at: Place): Promise<Answer> {
  const from = at.cursor ? {cursor: at.cursor} : {}
  const answer = words
    ? await source.searchProducts({q: words, limit: 20, ...from})
    : await source.getSellerProducts(did, {status: 'active', limit: '30', ...from})
  const cursor = nextCursor(answer)
  return {
    items: answer.products.map(record => linkable('product', record, did)),
    next: cursor ? {kind: 'product', cursor} : undefined,
  }
}

async function loadServices(
  {searchServices, listServices}: NonNullable<LinkSource['services']>,
  {did, words}: Query,
  {cursor, page = 1}: Place,
): Promise<Answer> {
  const toItems = (services: OnSale[]) => services.map(record => linkable('service', record, did))
  if (words) {
    const answer = await searchServices({q: words, limit: 20, ...(cursor && {cursor})})
    const next = nextCursor(answer)
    return {
      items: toItems(answer.services),
      next: next ? {kind: 'service', cursor: next} : undefined,
    }
  }
  const own = {sellerDid: did, status: 'active', limit: 30}
  const answer = await listServices({...own, ...(page > 1 && {page})})
  return {
    items: toItems(answer.services),
    next: answer.hasMore ? {kind: 'service', page: page + 1} : undefined,
  }
}

interface LinkablePage {
  items: LinkableItem[]
  /** What is still to come; empty at the end. */
  next: Place[]
}

/**
 * The own things on sale or, with words, those of everybody: products, then services. One side may fail;
 * when both do, the error is that of the products.
 */
export async function loadLinkable(
  source: LinkSource,
  query: Query,
  places: Place[] = [{kind: 'product'}, {kind: 'service'}],
): Promise<LinkablePage> {
  const asked = places.filter(({kind}) => kind === 'product' || source.services)
  const answers = await Promise.allSettled(
    asked.map(place =>
      place.kind === 'product'
        ? loadProducts(source, query, place)
        : loadServices(source.services!, query, place),
    ),
  )
  const [first] = answers
  if (first?.status === 'rejected' && answers.every(({status}) => status === 'rejected')) {
    throw first.reason
  }
  return {
    items: answers.flatMap(answer => (answer.status === 'fulfilled' ? answer.value.items : [])),
    next: answers.flatMap((answer, i) => {
      if (answer.status === 'fulfilled') return answer.value.next ?? []
      // A side that has shown something goes on from there; one that never answered is left out.
      const place = asked[i]!
      return place.cursor || place.page ? place : []
    }),
  }
}
