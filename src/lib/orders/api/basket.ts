import {flag, list, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {amount, currency, readProducts} from '@/lib/shop/api/products'
import {COMMERCE, idInPath} from '@/lib/trade/api/request'
import type {
  Amount,
  Basket,
  BasketItem,
  BasketSummary,
  CheckoutCapabilities,
  CheckoutSession,
  DiscountCheck,
  PaymentMethod,
  PlacedOrder,
  Presentment,
  ShippingAddress,
  ShippingRate,
} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/basket`
const place = (itemId: string) => `${PATH}/${idInPath(itemId)}`

const item = record<BasketItem>(
  {
    id: text,
    quantity: amount,
    variantId: text,
    variantLabel: text,
    product: value => readProducts([value])[0],
  },
  ['id', 'quantity', 'product'],
)
const sum = record<Amount>({amount, currency}, ['amount', 'currency'])

export async function getBasket(client = getMirvakApiClient()): Promise<Basket> {
  const {items = []} = unwrap(await client.get<{items?: unknown}>(PATH)) ?? {}
  return {items: readRows<BasketItem>(list(item)(items), ['id'])}
}

export async function getBasketSummary(client = getMirvakApiClient()): Promise<BasketSummary> {
  const reply = unwrap(await client.get<{itemCount?: unknown; totals?: unknown}>(`${PATH}/summary`))
  return {
    itemCount: (amount(reply?.itemCount) as number | undefined) ?? 0,
    totals: (list(sum)(reply?.totals) as Amount[] | undefined) ?? [],
  }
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
  const reply = unwrap(await client.get<Partial<CheckoutCapabilities>>(`${CHECKOUT}/capabilities`))
  return {
    card: reply?.card === true,
    cod: reply?.cod === true,
    codBlockedBy: reply?.codBlockedBy ?? null,
  }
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

const placed = record<PlacedOrder>({id: text, total: amount, currency}, ['id'])

/** Nothing when a part of it is missing: the card sheet names the sum in any case. */
export const readPresentment = record<Presentment>(
  {displayCurrency: currency, chargeCurrency: currency, chargeAmount: amount},
  ['displayCurrency', 'chargeCurrency', 'chargeAmount'],
)
const session = record<CheckoutSession>({
  orderId: text,
  id: text,
  orderIds: list(text),
  orders: list(placed),
  orderNumber: value => (typeof value === 'number' ? String(value) : text(value)),
  total: amount,
  currency,
  clientSecret: text,
  ephemeralKey: text,
  customerId: text,
  presentment: readPresentment,
  paid: flag,
  sessionUrl: text,
})
/** Under a success the order is placed, whatever the reply lacks. */
const readSession = (reply: unknown) => (session(reply) ?? {}) as CheckoutSession

/** Buys one product, past the basket. */
export async function createCheckoutSession(
  purchase: ProductPurchase,
  client = getMirvakApiClient(),
) {
  return readSession(unwrap(await client.post(CHECKOUT, purchase)))
}

/** Buys these lines of the basket. */
export async function createBulkCheckout(purchase: BasketPurchase, client = getMirvakApiClient()) {
  return readSession(unwrap(await client.post(`${CHECKOUT}/bulk`, purchase)))
}

const check = record<DiscountCheck>({valid: flag, amount, currency, message: text}, ['valid'])

export async function validateDiscount(
  code: string,
  basketItemIds: string[],
  client = getMirvakApiClient(),
) {
  const reply = await client.post(`${COMMERCE}/discounts/validate`, {code, basketItemIds})
  return (check(unwrap(reply)) ?? {valid: false}) as DiscountCheck
}

const rate = record<ShippingRate>(
  {
    id: text,
    rateName: text,
    rateAmount: amount,
    currency,
    estimatedDaysMin: amount,
    estimatedDaysMax: amount,
  },
  ['id', 'rateAmount', 'currency'],
)

export async function getShippingRates(
  basketItemIds: string[],
  country: string,
  client = getMirvakApiClient(),
) {
  const reply = await client.post(`${COMMERCE}/shipping/rates`, {basketItemIds, country})
  return readRows<ShippingRate>(list(rate)(unwrap(reply) ?? []), ['id'])
}
