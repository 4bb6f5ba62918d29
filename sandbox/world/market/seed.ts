import {readFileSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import type {ProductReview} from '@/lib/trade/api/types'
import {didOf} from '../identities'
import type {World} from '../world'
import type {Goods, Picture, ReviewDraft, Shape, Shop} from './draft'
import type {Product} from './market'
import {seedPurchases} from './purchases'
import {seedSales} from './sales'
import {ABROAD} from './shops/abroad'
import {NORTH} from './shops/north'
import {RABAT} from './shops/rabat'
import {SERVICES} from './shops/services'
import {SOUTH} from './shops/south'

const DAY = 24 * 3600_000
const SHOPS = [...RABAT, ...SOUTH, ...NORTH, ...ABROAD, ...SERVICES]
const SIZES: Record<Shape, [number, number]> = {
  square: [1000, 1000],
  tall: [900, 1200],
  wide: [1200, 900],
  poster: [900, 1260],
}

/** Marked in the pictures of a post: which picture, and where. */
const TAGGED: [post: string, productId: string, image: number, x: number, y: number][] = [
  ['glaze', 'tea-bowl', 0, 0.5, 0.52],
  ['glaze', 'honest-bowl', 2, 0.5, 0.52],
  ['lanterns', 'night-lantern', 0, 0.5, 0.5],
  ['lanterns', 'table-lantern', 1, 0.5, 0.5],
]

/** Posts that recommend a thing of somebody else's. */
const RECOMMENDED: [by: string, post: string, productId: string][] = [
  ['amina', 'about-corners', 'exit-rug'],
  ['driss', 'holes', 'pierced-lamp'],
  ['leila', 'reading-club', 'ten-books'],
]

const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString()

/** Opens the shops. `posts` are the seeded posts by name; `count` asks for at least so many products. */
export function seedMarket(world: World, posts: Map<string, string>, count = 0, sales = 0) {
  const {market} = world
  for (const shop of SHOPS) seedShop(world, shop, posts)
  for (const [by, post, linkedProductId] of RECOMMENDED) {
    const thing = market.products.get(linkedProductId)!
    const id = `${by}-recommends-${linkedProductId}`
    const link = {id, sellerDid: didOf(by), postUri: posts.get(post), linkedProductId}
    market.products.set(id, {...thing, ...link, variants: [], files: [], saleCount: 0})
  }
  for (const [post, productId, image, x, y] of TAGGED) {
    const {title, price, currency} = market.products.get(productId)!
    const tag = {id: `tag-${productId}`, productId, title, price, currency, image, x, y}
    const uri = posts.get(post) ?? ''
    market.tags.set(uri, [...(market.tags.get(uri) ?? []), tag])
  }
  seedPurchases(market)
  seedSales(market, sales)
  seedMore(world, count)
}

function seedShop(world: World, shop: Shop, posts: Map<string, string>) {
  const {market} = world
  const {by, sign, goods, collections = [], ...store} = shop
  const sellerDid = didOf(by)
  market.stores.push({
    country: 'MA',
    defaultCurrency: 'MAD',
    codEnabled: true,
    cardPayEnabled: true,
    sendsAsUsual: true,
    ...store,
    sellerDid,
    logoUrl: pictureOf(world, [`sign ${sign} ${by}-shop`, 'square'], by, 'thumb.jpg'),
  })
  for (const one of goods) {
    const product = productOf(world, sellerDid, one, posts)
    market.products.set(product.id, product)
    const reviews = (one.reviews ?? []).map((review, index) => ({
      ...reviewOf(world, review, `${one.id}-${index}`),
      productId: one.id,
      buyerDid: didOf(review.by),
    }))
    market.reviews.push(...reviews)
  }
  for (const [index, {name, goods: productIds}] of collections.entries()) {
    const coverImage = market.products.get(productIds[0])?.images[0]
    market.collections.add(sellerDid, {
      id: `collection-${by}-${index + 1}`,
      name,
      coverImage,
      productIds,
    })
  }
}

function productOf(
  world: World,
  sellerDid: string,
  goods: Goods,
  posts: Map<string, string>,
): Product {
  const {id, text, before, pictures, film, days, sold = 0, delivery = 'shipping', ...more} = goods
  const {post, options, files = [], reviews, status = 'active', condition = 'new', ...told} = more
  const images = pictures.map((picture, index) => pictureOf(world, picture, `${id}-${index}`))
  const variants = (options?.choices ?? []).map(([values, stock, price], index) => ({
    id: `${id}-${index + 1}`,
    label: values.join(' · '),
    stock,
    price,
    isActive: true,
    optionValues: values.map((value, at) => ({optionName: options!.names[at], value})),
  }))
  return {
    currency: 'MAD',
    ...told,
    id,
    sellerDid,
    status,
    condition,
    deliveryMethod: delivery,
    description: text,
    compareAtPrice: before,
    createdAt: daysAgo(days),
    saleCount: sold,
    postUri: post && posts.get(post),
    variants,
    labels: [],
    images: film ? [...images, filmOf(world, film)] : images,
    files: files.map(([fileName, size], index) => ({
      id: `${id}-file${index ? `-${index + 1}` : ''}`,
      fileName,
      size,
      grantCount: sold,
    })),
  }
}

function reviewOf(
  world: World,
  {by, days, pictures, ...said}: ReviewDraft,
  id: string,
): ProductReview {
  return {
    ...said,
    id: `review-${id}`,
    createdAt: daysAgo(days),
    images: pictures?.map((picture, index) => pictureOf(world, picture, `review-${id}-${index}`)),
  }
}

export function pictureOf(world: World, picture: Picture, name: string, size?: string) {
  const [scene, shape] = typeof picture === 'string' ? [picture, 'square' as const] : picture
  const {ref} = world.repos.addPicture(`${scene} ${name}`, ...SIZES[shape])
  return uploadAddress(world, ref.$link, size)
}

function filmOf(world: World, name: string) {
  const bytes = readFileSync(fileURLToPath(new URL(name, import.meta.url)))
  return uploadAddress(world, world.repos.addFile(bytes, 'video/mp4').ref.$link, 'film.mp4')
}

/** Where a shop's picture can be had, in one of its sizes. */
export const uploadAddress = (world: World, cid: string, name = 'full.jpg') =>
  `${world.addresses.backend}/uploads/${cid}/${name}`

/** For long markets: the same things, on sale for longer. */
function seedMore({market}: World, count: number) {
  const things = market.onShow()
  for (let index = things.length; index < count; index++) {
    const thing = things[index % things.length]
    const id = `${thing.id}-${Math.floor(index / things.length) + 1}`
    const images = thing.images.map(address => `${address}?${index}`)
    const createdAt = daysAgo(90 + index * 0.05)
    const variants = thing.variants.map(one => ({...one, id: `${id}-${one.id}`}))
    market.products.set(id, {...thing, id, images, variants, postUri: undefined, createdAt})
  }
}
