import {DAY, timeOf} from '@/base/time'
import {fixedPriceOf, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {FoodStore} from '@/lib/food/api/records'
import {isOpenNow} from '@/lib/food/kitchen'
import {type Stall, stallIdentity} from '@/lib/shop/api/stalls'
import {LAST_LEFT, NEW_DAYS, SMALLEST_DISCOUNT} from '@/lib/shop/limits'
import {isOutOfStock} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import type {ServiceRecord} from './records'

export type ThingKind = 'product' | 'service' | 'stay' | 'kitchen'

/** What the price tag says. */
export type ThingTag =
  | {kind: 'price'; amount: number; currency: string; strike: number | null}
  | {kind: 'from' | 'night'; amount: number; currency: string | undefined}
  | {kind: 'minutes'; minutes: number}
  | {kind: 'word'; word: 'soldOut' | 'closed' | 'onRequest' | 'free'}

/** The one highlight of a thing. */
export type ThingRibbon = {kind: 'off' | 'left'; value: number} | {kind: 'new' | 'open'}

export interface ThingSeller {
  did: string
  name: string
  avatar: string | null
  /** null where the stall doesn't say. */
  open: boolean | null
}

type ThingTarget =
  | {name: 'ProductDetail'; productId: string}
  | {name: 'ServiceDetail'; serviceId: string}
  | {name: 'Kitchen'; store: FoodStore}

interface Common {
  key: string
  title: string
  image: string | null
  tag: ThingTag
  seller: ThingSeller
  km: number | null
  minutes: number | null
  ribbon: ThingRibbon | null
  condition: string | null
  /** In milliseconds; 0 where nobody knows. */
  createdAt: number
  /** The post that announces it. */
  postUri: string | null
  target: ThingTarget
}

/** Whatever the street offers, in one form. */
export type MarketThing = Common &
  (
    | {kind: 'product'; product: CommerceProduct}
    | {kind: 'service' | 'stay'; service: ServiceRecord}
    | {kind: 'kitchen'; kitchen: FoodStore}
  )

export type Stalls = ReadonlyMap<string, Stall>

const USUAL_MINUTES = 20

interface Seller {
  sellerDid: string
  sellerDisplayName?: string | null
  sellerHandle?: string | null
  sellerAvatar?: string | null
  /** The shop that it belongs to. */
  sellerName?: string
}

function sellerOf(record: Seller, stalls: Stalls): ThingSeller | undefined {
  const {sellerDid, sellerDisplayName, sellerHandle, sellerAvatar} = record
  const stall = stalls.get(sellerDid)
  const identity = stall && stallIdentity(stall)
  const own = identity && !identity.anonymous && !identity.fromHandle ? identity.label : undefined
  // Who has several shops has one stall, and that is the first of them.
  const other = givenName(record.sellerName)
  if (own && other && other !== own) {
    return {did: sellerDid, name: other, avatar: sellerAvatar || null, open: null}
  }
  const name =
    own || sellerDisplayName?.trim() || sellerHandle?.split('.')[0]?.trim() || identity?.label
  if (!name) return
  const avatar = (own && stall?.avatar) || sellerAvatar || stall?.avatar || null
  return {did: sellerDid, name, avatar, open: stall?.openNow ?? null}
}

/** By how much of a hundred a product is reduced. */
const discountOf = ({price, compareAtPrice}: CommerceProduct) =>
  compareAtPrice ? Math.round(((compareAtPrice - price) / compareAtPrice) * 100) : 0

/** Its reduction is worth telling. */
const isDeal = (product: CommerceProduct) =>
  product.price > 0 && discountOf(product) >= SMALLEST_DISCOUNT

const isNew = (createdAt: number) => createdAt > 0 && Date.now() - createdAt < NEW_DAYS * DAY
const newOnly = (createdAt: number) => (isNew(createdAt) ? ({kind: 'new'} as const) : null)

export function thingOfProduct(product: CommerceProduct, stalls: Stalls): MarketThing | undefined {
  const seller = sellerOf(product, stalls)
  if (!seller) return
  const {id, title, images, price, compareAtPrice, currency, stock} = product
  const createdAt = timeOf(product.createdAt)
  const isSoldOut = isOutOfStock(product)
  const off = isDeal(product) ? discountOf(product) : 0
  const ribbon = (): ThingRibbon | null => {
    if (isSoldOut) return null
    if (off) return {kind: 'off', value: off}
    if (stock && stock > 0 && stock <= LAST_LEFT) return {kind: 'left', value: stock}
    return newOnly(createdAt)
  }
  return {
    key: `p:${id}`,
    kind: 'product',
    title,
    image: images[0] ?? null,
    tag: isSoldOut
      ? {kind: 'word', word: 'soldOut'}
      : {kind: 'price', amount: price, currency, strike: (off && compareAtPrice) || null},
    seller,
    km: null,
    minutes: null,
    ribbon: ribbon(),
    condition: product.condition ?? null,
    createdAt,
    postUri: product.postUri || null,
    target: {name: 'ProductDetail', productId: id},
    product,
  }
}

export function thingOfService(
  service: ServiceRecord,
  stalls: Stalls,
  isStay: boolean,
): MarketThing | undefined {
  const seller = sellerOf(service, stalls)
  if (!seller) return
  const {id, title, images, currency, durationMinutes, postUri} = service
  const createdAt = timeOf(service.createdAt)
  const amount = fixedPriceOf(service)
  const {bookingUnit} = readServiceArchetype(service)
  return {
    key: `${isStay ? 'y' : 's'}:${id}`,
    kind: isStay ? 'stay' : 'service',
    title,
    image: images?.[0] ?? null,
    tag: !amount
      ? {kind: 'word', word: amount === 0 ? 'free' : 'onRequest'}
      : {kind: isStay ? 'night' : 'from', amount, currency},
    seller,
    km: null,
    // What is rented by the day has a length that means nothing.
    minutes: (!isStay && bookingUnit === 'slot' && durationMinutes) || null,
    ribbon: newOnly(createdAt),
    condition: null,
    createdAt,
    postUri: postUri || null,
    target: {name: 'ServiceDetail', serviceId: id},
    service,
  }
}

export function thingOfKitchen(kitchen: FoodStore): MarketThing {
  const {sellerDid, handle, name, logo, distance_km, eta_minutes, lead_minutes} = kitchen
  const open = isOpenNow(kitchen)
  const minutes = eta_minutes || (lead_minutes ?? USUAL_MINUTES)
  return {
    key: `k:${sellerDid || handle}`,
    kind: 'kitchen',
    title: name,
    image: logo || null,
    tag: open ? {kind: 'minutes', minutes} : {kind: 'word', word: 'closed'},
    seller: {did: sellerDid, name, avatar: logo || null, open},
    km: distance_km ?? null,
    minutes: null,
    ribbon: open ? {kind: 'open'} : null,
    condition: null,
    createdAt: 0,
    postUri: null,
    target: {name: 'Kitchen', store: kitchen},
    kitchen,
  }
}

/** One thing of each list in turn, for as long as there are any. */
export function interleave<T>(lists: readonly (readonly T[])[]): T[] {
  const longest = Math.max(0, ...lists.map(({length}) => length))
  return Array.from({length: longest}, (_, turn) =>
    lists.flatMap(list => list.slice(turn, turn + 1)),
  ).flat()
}
