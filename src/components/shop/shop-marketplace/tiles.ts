/*
 * Gives products and services one common shape for the grid. A record first becomes a ShopEntry,
 * with a key for the list, and shopTile later turns that entry into what the card draws and does
 * on a press. Entries are remembered per record object, while tiles are built anew at each call.
 * Translating and opening are passed in, so nothing here depends on React.
 */
import type {MessageDescriptor} from '@lingui/core'
import {fixedPriceOf, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {ServiceRecord} from '@/lib/shop/market/records'
import {resolveProductTag, resolveServiceTag} from '@/lib/shop/tile-tags'
import type {CommerceProduct} from '@/lib/trade/api/types'

export interface BookableService extends ServiceRecord {
  compareAtPrice?: number | null
  bookingCount?: number | null
  serviceMode?: string
  hasVideo?: boolean
}

export type ShopEntry =
  | {kind: 'product'; key: string; product: CommerceProduct}
  | {kind: 'service'; key: string; service: BookableService}

/** What the shop place draws of a product or a service. */
export interface ShopTile {
  id: string
  kind: 'product' | 'service'
  title: string
  /** There is none where its seller names it for each job. */
  price: number | null
  currency: string | undefined
  /** What a service's price is for. */
  unit?: BookingUnit
  thumbnailUri: string | null
  imageCount: number
  hasVideo: boolean
  seller: {did: string; handle: string | null; displayName: string | null; avatar: string | null}
  tag: string | null
  onPress: () => void
  accessibilityLabel: string
}

/**
 * Held weakly: an entry can go once nothing else holds its record, even though the entry points
 * back at it.
 */
const made = new WeakMap<object, ShopEntry>()

/** Always the same for the same record: with every page that comes, only the new tiles are drawn. */
function entryOf(record: object, entry: ShopEntry): ShopEntry {
  // It goes by the identity of the object, not by its id. A record that is fetched anew as another
  // object gets a new entry, even if its content is equal.
  const known = made.get(record) ?? entry
  made.set(record, known)
  return known
}

/**
 * The prefix keeps the list's keys apart when a product and a service share an id: 'p:7' and
 * 's:7'.
 */
export const productEntry = (product: CommerceProduct) =>
  entryOf(product, {kind: 'product', key: `p:${product.id}`, product})
export const serviceEntry = (service: BookableService) =>
  entryOf(service, {kind: 'service', key: `s:${service.id}`, service})

interface Means {
  translate: (message: MessageDescriptor) => string
  openProduct: (productId: string) => void
  openService: (serviceId: string) => void
}

export function shopTile(entry: ShopEntry, {translate, openProduct, openService}: Means): ShopTile {
  const record = entry.kind === 'product' ? entry.product : entry.service
  // A record without images counts as one with an empty list, which gives a null thumbnail and a
  // count of 0.
  const {id, title, currency, images = []} = record
  const common = {
    id,
    title,
    price: entry.kind === 'service' ? fixedPriceOf(entry.service) : entry.product.price,
    currency,
    thumbnailUri: images[0] ?? null,
    imageCount: images.length,
    hasVideo: Boolean(record.hasVideo),
    accessibilityLabel: title,
  }
  const {sellerDid, sellerHandle, sellerDisplayName, sellerAvatar} = record
  // With || an empty handle or avatar counts as none, so the card has one case to handle instead
  // of two.
  const seller = {did: sellerDid ?? '', handle: sellerHandle || null, avatar: sellerAvatar || null}
  if (entry.kind === 'service') {
    return {
      ...common,
      kind: 'service',
      unit: readServiceArchetype(entry.service).bookingUnit,
      seller: {...seller, displayName: sellerDisplayName || null},
      tag: resolveServiceTag(entry.service, translate),
      onPress: () => openService(id),
    }
  }
  // A stock of 0 passes through ?? unchanged and gives 'Sold out'; a missing one becomes -1 and
  // gives no such tag. Products can also fall back on sellerName for the seller's display name,
  // which services do not.
  const {product} = entry
  return {
    ...common,
    kind: 'product',
    seller: {...seller, displayName: sellerDisplayName || product.sellerName || null},
    // A stock that nobody counts is never sold out.
    tag: resolveProductTag({...product, stock: product.stock ?? -1}, translate),
    onPress: () => openProduct(id),
  }
}
