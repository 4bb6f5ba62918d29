import {having, list, number, or, orNone, rows} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import {
  type Basket,
  type BasketSummary,
  type CheckoutCapabilities,
  type PaymentMethod,
  readAmount,
  readBasketItem,
  readCheckoutCapabilities,
  readCheckoutSession,
  readDiscountCheck,
  readShippingRate,
  type ShippingAddress,
} from '@/lib/trade/api/types'
import {camelled} from './shipping'

const PATH = `${COMMERCE}/basket`
const place = (itemId: string) => `${PATH}/${idInPath(itemId)}`

export async function getBasket(client = getMirvakApiClient()): Promise<Basket> {
  const readBasket = having({items: or(list(readBasketItem), [])})
  return unwrap(await client.get(PATH), orNone(readBasket)) ?? {items: []}
}

export async function getBasketSummary(client = getMirvakApiClient()): Promise<BasketSummary> {
  return unwrap(
    await client.get(`${PATH}/summary`),
    having({itemCount: or(number, 0), totals: or(list(readAmount), [])}),
  )
}

export interface BasketAddition {
  quantity?: number
  variantId?: string
  /** "set" makes it this many, instead of adding them to those that are there. */
  mode?: 'set'
  /** One for each intent, so that a second try adds nothing more: see `createKeyed`. */
  requestKey?: string
}

export async function addToBasket(
  productId: string,
  {quantity = 1, ...addition}: BasketAddition = {},
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(PATH, {productId, quantity, ...addition}))
}

export async function updateBasketQuantity(
  itemId: string,
  quantity: number,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.patch(place(itemId), {quantity}))
}

export async function removeFromBasket(
  itemId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(place(itemId)))
}

const CHECKOUT = `${COMMERCE}/checkout`

export async function getCheckoutCapabilities(
  client = getMirvakApiClient(),
): Promise<CheckoutCapabilities> {
  return unwrap(await client.get(`${CHECKOUT}/capabilities`), readCheckoutCapabilities)
}

interface Purchase {
  shippingAddress: Partial<ShippingAddress>
  paymentMethod: PaymentMethod
  source: 'app' | 'live-stream'
  attributionSource?: string
  /** The same as long as no answer came: a second request with it gives the order that it made. */
  requestKey?: string
}

export interface ProductPurchase extends Purchase {
  productId: string
  quantity: number
  variantId?: string
  attributionUri?: string
  attributionType?: string
}

export interface BasketPurchase extends Purchase {
  basketItemIds: string[]
  /** Only one that was checked. */
  discountCode?: string
  shippingRateId?: string
  shippingCost?: number
  taxAmount?: number
  taxRate?: number
  buyerEmail?: string
}

/** Buys one product, past the basket. */
export async function createCheckoutSession(
  purchase: ProductPurchase,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(CHECKOUT, purchase), readCheckoutSession)
}

/** Buys these lines of the basket. */
export async function createBulkCheckout(purchase: BasketPurchase, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${CHECKOUT}/bulk`, purchase), readCheckoutSession)
}

export async function validateDiscount(
  code: string,
  basketItemIds: string[],
  client = getMirvakApiClient(),
) {
  const reply = await client.post(`${COMMERCE}/discounts/validate`, {code, basketItemIds})
  return unwrap(reply, or(readDiscountCheck, {valid: false}))
}

export async function getShippingRates(
  basketItemIds: string[],
  country: string,
  client = getMirvakApiClient(),
) {
  const reply = await client.post(`${COMMERCE}/shipping/rates`, {basketItemIds, country})
  return unwrap(reply, rows(camelled(readShippingRate)))
}
