import type {CommerceOrder, CommerceProduct, ProductVariant} from '@/lib/trade/api/types'
import {Viewer} from '../../appview/viewer'
import type {Order, Product, Review, Store} from '../../world/market/market'
import {toldOf} from '../../world/market/sales'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {onItsWay} from '../food/deliveries'

const VIDEO = /\.(mp4|mov|webm|m3u8)(\?|$)/i

export const personOf = (world: World, did: string) => new Viewer(world, 'backend').basic(did)

export function productView(world: World, product: Product): CommerceProduct {
  const {variants, files, labels, postCid, alsoProductIds, ...told} = product
  const {handle, displayName, avatar} = personOf(world, product.sellerDid)
  const store = world.market.storeOf(product.sellerDid, product.projectId)
  const choices = variants.filter(({isActive}) => isActive)
  return {
    ...told,
    stock: choices.length ? sumOfStock(choices) : told.stock,
    sellerHandle: handle,
    sellerDisplayName: displayName,
    sellerAvatar: avatar,
    sellerName: store?.storeName,
    city: store?.city,
    variantCount: choices.length,
    hasVideo: product.images.some(address => VIDEO.test(address)),
  }
}

/** Pieces in all forms together; -1 when one of them isn't counted. */
function sumOfStock(choices: ProductVariant[]) {
  const stocks = choices.map(({stock = -1}) => stock)
  return stocks.includes(-1) ? -1 : stocks.reduce((sum, stock) => sum + stock, 0)
}

/** The thing that a post sells. Where it only leads there, the reader learns who recommends it. */
export function productOfPost(world: World, uri: string, reader: string) {
  const {products} = world.market
  const found = [...products.values()].find(({postUri}) => postUri === uri)
  const thing = found?.linkedProductId ? products.get(found.linkedProductId) : found
  if (!found || !thing || thing.status !== 'active') return
  const view = productView(world, thing)
  if (found.sellerDid === thing.sellerDid) return view
  const affiliateLink = {isOwn: reader === thing.sellerDid, affiliateDid: found.sellerDid}
  return {...view, affiliateLink}
}

/** What people say of all that somebody sells, visits included. */
export function reviewsAbout(world: World, sellerDid: string): Review[] {
  const {products, reviews} = world.market
  const visits = diaryOf(world).reviews.filter(
    ({seller_did, is_visible}) => seller_did === sellerDid && is_visible,
  )
  return [
    ...reviews.filter(
      ({productId, sellerDid: cook}) => (products.get(productId)?.sellerDid ?? cook) === sellerDid,
    ),
    ...visits.map(({id, service_id, reviewer_did, rating, body, images, helped, ...one}) => ({
      id,
      productId: service_id,
      buyerDid: reviewer_did,
      rating,
      text: body ?? undefined,
      images,
      helpful: helped.size,
      reply: one.seller_reply ?? undefined,
      createdAt: one.created_at,
    })),
  ]
}

/** Buyers read how a seller's card money is settled, too: it decides whether they may pay by card. */
export function storeView(world: World, store: Store) {
  const {openNow, sendsAsUsual, ...open} = store
  const {market} = world
  const ratings = reviewsAbout(world, store.sellerDid)
  return {
    ...open,
    productCount: market.onShow().filter(({sellerDid}) => sellerDid === store.sellerDid).length,
    reviewCount: ratings.length,
    averageRating: averageOf(ratings.map(({rating}) => rating)),
  }
}

export function averageOf(values: number[]) {
  const sum = values.reduce((total, value) => total + value, 0)
  return values.length ? Math.round((sum / values.length) * 10) / 10 : 0
}

/** Guests are known by what they wrote down. */
export function buyerOf(world: World, {buyerDid, buyerDisplayName, shippingAddress}: Order) {
  if (!world.accounts.get(buyerDid)) {
    return {buyerDisplayName: buyerDisplayName ?? shippingAddress?.name}
  }
  const {handle, displayName, avatar} = personOf(world, buyerDid)
  return {buyerHandle: handle, buyerDisplayName: displayName, buyerAvatar: avatar}
}

export function orderView(world: World, order: Order): CommerceOrder {
  const seller = personOf(world, order.sellerDid)
  return {
    ...toldOf(order),
    ...onItsWay(world, order),
    ...buyerOf(world, order),
    sellerHandle: seller.handle,
    sellerDisplayName: seller.displayName,
    sellerStoreName: world.market.storeOf(order.sellerDid, order.projectId)?.storeName,
  }
}
