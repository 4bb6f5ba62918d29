import {randomUUID} from 'node:crypto'
import {roundMoney, sumByCurrency} from '@/lib/currency/sums'
import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import {detailsFor, isDigital, isSent, mostPieces} from '@/lib/orders/goods'
import type {Amount, PaymentMethod, ShippingAddress} from '@/lib/trade/api/types'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import type {Line, Order, Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {tellOfOrder} from '../news'
import {missing, refused} from './requests'

/** So many pieces of a product in the form that the buyer chose. */
export type Wanted = {product: Product; variantId?: string; quantity: number}

const UNLIMITED = -1

const variantOf = ({product, variantId}: Pick<Wanted, 'product' | 'variantId'>) =>
  product.variants.find(({id}) => id === variantId)

export const labelOf = (wanted: Pick<Wanted, 'product' | 'variantId'>) => {
  const variant = variantOf(wanted)
  return variant?.label ?? variant?.optionValues.map(({value}) => value).join(' · ')
}

export const priceOf = (wanted: Pick<Wanted, 'product' | 'variantId'>) =>
  variantOf(wanted)?.price ?? wanted.product.price

/** How many there are in the form that is wanted; -1 when nobody counts. */
export const stockOf = (wanted: Omit<Wanted, 'quantity'>) =>
  (variantOf(wanted) ? variantOf(wanted)?.stock : wanted.product.stock) ?? UNLIMITED

export const cents = (amount: number) => Math.round(amount * 100) / 100

export const amountOf = (wanted: Wanted) =>
  roundMoney(priceOf(wanted) * wanted.quantity, wanted.product.currency)

export function wantedOf(
  {market}: World,
  {productId, variantId, quantity}: Omit<Line, 'id'>,
): Wanted {
  const product = market.products.get(productId)
  if (!product) throw missing('Product')
  return {product, variantId, quantity}
}

/** Refuses what can't be bought: by this buyer, in this form, or in this number. */
export function checkWanted(buyer: string, wanted: Wanted) {
  const {product, variantId, quantity} = wanted
  const {title, sellerDid, status, variants} = product
  if (sellerDid === buyer) throw refused('You can’t buy your own things', 'OWN_PRODUCT')
  if (status !== 'active')
    throw new BackendError(409, `“${title}” is no longer on sale`, 'UNAVAILABLE')
  const choices = variants.filter(({isActive}) => isActive)
  if (choices.length && !choices.some(({id}) => id === variantId)) {
    throw refused(`Choose which “${title}” you would like`, 'VARIANT_REQUIRED')
  }
  if (!choices.length && variantId) throw missing('Variant')
  if (!Number.isInteger(quantity) || quantity < 1) throw refused('Choose how many you would like')
  if (isDigital(product) && quantity > mostPieces(product, UNLIMITED)) {
    throw refused(`“${title}” is a file: once is enough`, 'ONCE_IS_ENOUGH')
  }
  const stock = stockOf(wanted)
  if (stock !== UNLIMITED && stock < quantity) {
    const left = stock ? `Only ${stock} left of “${title}”` : `“${title}” is sold out`
    throw new BackendError(409, left, 'OUT_OF_STOCK')
  }
}

/** The account takes cash at the door, for all its shops, and there is something to bring. */
export const takesCash = ({market}: World, product: Product) =>
  !isDigital(product) && market.storeOf(product.sellerDid)?.codEnabled !== false

/** The account can be paid by card. */
export const takesCards = ({market}: World, product: Product) =>
  isCardSurfaceEnabled(market.storeOf(product.sellerDid))

export function checkPayment(world: World, method: string, things: Wanted[]): PaymentMethod {
  if (method === 'cod') {
    const refusing = things.find(({product}) => !takesCash(world, product))
    if (!refusing) return method
    const {title} = refusing.product
    throw refused(`“${title}” can’t be bought with cash on delivery`, 'COD_UNAVAILABLE')
  }
  if (method !== 'stripe') throw refused(`Unknown payment method "${method}"`)
  const currencies = new Set(things.map(({product}) => product.currency))
  if (currencies.size > 1 || !things.every(({product}) => takesCards(world, product))) {
    throw refused('This can’t be paid by card yet', 'STRIPE_NOT_CONFIGURED')
  }
  return method
}

const NEEDED: Record<string, [form: RegExp, message: string]> = {
  name: [/\S/, 'Say who it is for'],
  line1: [/\S/, 'Say where the parcel goes'],
  city: [/\p{L}{2}/u, 'Say which city'],
  country: [/^[A-Za-z]{2}$/, 'Choose a country'],
  phone: [/(\D*\d){6}/, 'Give a phone number that the courier can call'],
}
/** Where a postal code is given, the courier must be able to read it. */
const POSTAL_CODES: Record<string, RegExp> = {MA: /^\d{5}$/, FR: /^\d{5}$/, DE: /^\d{5}$/}

/** What each kind of goods needs of them. */
const ASKED = {address: Object.keys(NEEDED), contact: ['name', 'phone'], name: ['name']}

/** Where a parcel goes, or who comes for a thing; a file needs a name alone. */
export function addressOf(body: Fields, things: Wanted[]): ShippingAddress {
  const address = body.record('shippingAddress')
  const text = (name: string) => (typeof address[name] === 'string' ? address[name] : '')
  const needs = detailsFor(things.map(({product}) => product))
  const isParcel = needs === 'address'
  const details = Object.entries(NEEDED)
    .filter(([name, [form]]) => ASKED[needs].includes(name) && !form.test(text(name)))
    .map(([name, [, message]]) => ({path: ['shippingAddress', name], message}))
  const postalCode = POSTAL_CODES[text('country').toUpperCase()]
  if (isParcel && text('postalCode') && postalCode && !postalCode.test(text('postalCode'))) {
    const path = ['shippingAddress', 'postalCode']
    details.push({path, message: 'This postal code doesn’t exist'})
  }
  if (details.length) {
    throw new BackendError(400, 'Please check the address', 'VALIDATION_ERROR', details)
  }
  return address as unknown as ShippingAddress
}

type Terms = {
  buyerDid: string
  paymentMethod: PaymentMethod
  shippingAddress: ShippingAddress
  guestEmail?: string
  buyerNotes?: string
  /** How what has to be sent is sent. */
  shippingRateName?: string
  /** What is added for delivery, or taken off. */
  extra?: (wanted: Wanted) => number
}

/**
 * Makes one order for each thing, or, when one of them can't be had, none. Those that are paid by card
 * are on no list yet: see `awaitPayment`.
 */
export function placeOrders(
  world: World,
  things: Wanted[],
  {extra, shippingRateName, ...terms}: Terms,
): Order[] {
  const {market} = world
  const sums = new Map<object, Wanted>()
  for (const wanted of things) {
    // Two lines can ask for the same pieces.
    const pieces = variantOf(wanted) ?? wanted.product
    const quantity = wanted.quantity + (sums.get(pieces)?.quantity ?? 0)
    sums.set(pieces, {...wanted, quantity})
  }
  for (const wanted of sums.values()) checkWanted(terms.buyerDid, wanted)

  const orders = things.map((wanted): Order => {
    const {product, variantId, quantity} = wanted
    takeStock(wanted, quantity)
    const label = labelOf(wanted)
    return {
      ...terms,
      id: `order-${randomUUID()}`,
      status: 'pending',
      quantity,
      variantId,
      sellerDid: product.sellerDid,
      productId: product.id,
      projectId: product.projectId,
      orderNumber: String(market.nextOrderNumber++),
      productTitle: label ? `${product.title} (${label})` : product.title,
      productImage: product.images[0],
      total: Math.max(0, roundMoney(amountOf(wanted) + (extra?.(wanted) ?? 0), product.currency)),
      currency: product.currency,
      fulfillmentType: isDigital(product) ? 'digital' : 'delivery',
      deliveryMethod: isDigital(product) ? 'digital' : product.deliveryMethod,
      ...(isSent(product) && {shippingRateName}),
      createdAt: new Date().toISOString(),
    }
  })
  if (terms.paymentMethod === 'cod') enterOrders(world, orders)
  return orders
}

/** They stand in the lists of buyer and seller from now on, and the seller hears of them. */
export function enterOrders(world: World, orders: Order[]) {
  world.market.orders.unshift(...orders)
  for (const order of orders) tellOfOrder(world, order, 'created', 'seller')
}

/** Takes pieces from the shelf, or, below 0, puts them back. */
function takeStock(wanted: Wanted, quantity: number) {
  const held = variantOf(wanted) ?? wanted.product
  if (stockOf(wanted) !== UNLIMITED) held.stock = (held.stock ?? 0) - quantity
  wanted.product.saleCount += quantity
}

export const takeAgain = (wanted: Wanted) => takeStock(wanted, wanted.quantity)

/** What an order took is on sale again. */
export function giveBack({market}: World, {productId = '', variantId, quantity = 1}: Order) {
  const product = market.products.get(productId)
  if (product) takeStock({product, variantId, quantity}, -quantity)
}

/** One sum for each currency. */
export const totalsOf = (things: Wanted[]): Amount[] =>
  sumByCurrency(
    things.map(wanted => ({amount: amountOf(wanted), currency: wanted.product.currency})),
  )
