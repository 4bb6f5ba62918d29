import {
  currency,
  currencyOrUsd,
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  price,
  type Read,
  row,
  text,
  withId,
} from '@/atproto/lexicon/read'
import {jsonOf} from '@/base/values'
import {givenName} from '../shop-name'

/** One page of a list, its rows under the name that the call gives them. */
export type CommercePage<Name extends string, Row> = Record<Name, Row[]> & {
  /** Where the next page begins; absent on the last one. */
  cursor?: string
  hasMore: boolean
}

export type ProductStatus = 'draft' | 'active' | 'sold_out' | 'archived'
export type ProductCondition = 'new' | 'used' | 'refurbished' | 'digital'
export type DeliveryMethod = 'shipping' | 'pickup' | 'cod' | 'digital'

export interface CommerceProduct {
  id: string
  sellerDid: string
  sellerHandle?: string
  sellerDisplayName?: string
  sellerAvatar?: string
  /** The store's name, where a list gives it. */
  sellerName?: string
  title: string
  description?: string
  /** What buyers pay, in whole units of `currency`. */
  price: number
  /** The price before a reduction. */
  compareAtPrice?: number | null
  currency: string
  /** Addresses of pictures, and of videos among them. The first is the cover. */
  images: string[]
  /** 0 is sold out; -1 or nothing: not counted. */
  stock?: number
  status: ProductStatus
  condition?: ProductCondition
  deliveryMethod?: DeliveryMethod
  category?: string
  city?: string
  /** The post that announces it. */
  postUri?: string
  projectId?: string
  /** It was reached through somebody who recommends it. */
  affiliateLink?: {isOwn: boolean; affiliateDid: string}
  variantCount?: number
  hasVideo?: boolean
  saleCount?: number
  createdAt: string
}

/** Pictures come as a list, as a list written as text, or as one address. */
const images: Read<string[]> = value => {
  if (Array.isArray(value)) return value.filter(one => typeof one === 'string' && one)
  if (typeof value !== 'string' || !value.trim()) return
  return value.trim().startsWith('[') ? images(jsonOf(value)) : [value]
}

/** One that lacks its name or price can't be sold, and is none. */
export const readCommerceProduct = withId(
  row<CommerceProduct>({
    id: need(id),
    sellerDid: or(text, ''),
    sellerHandle: text,
    sellerDisplayName: text,
    sellerAvatar: text,
    sellerName: text,
    title: need(text),
    description: text,
    price: need(price),
    compareAtPrice: price,
    currency: currencyOrUsd,
    images: or(images, []),
    stock: number,
    status: or(text, 'active'),
    condition: text,
    deliveryMethod: text,
    category: text,
    city: text,
    postUri: text,
    projectId: id,
    affiliateLink: row({isOwn: or(flag, false), affiliateDid: need(text)}),
    variantCount: number,
    hasVideo: flag,
    saleCount: number,
    createdAt: or(date, ''),
  }),
)

export interface ProductVariant {
  id: string
  label?: string
  /** Where it differs from the product's. */
  price?: number | null
  stock?: number
  sku?: string
  isActive: boolean
  optionValues: {optionName: string; value: string}[]
}

export const readProductVariant = row<ProductVariant>({
  id: need(id),
  label: text,
  price,
  stock: number,
  sku: text,
  isActive: or(flag, true),
  optionValues: or(list(having({optionName: need(text), value: need(text)})), []),
})

export type OrderStatus =
  | 'pending'
  | 'paid'
  | 'confirmed'
  | 'shipped'
  | 'delivered'
  | 'completed'
  | 'cancelled'
  | 'refunded'
  | 'partially_refunded'
  | 'disputed'
  | 'dispute_won'
  | 'dispute_lost'
  | 'payment_failed'
  // Orders of food alone.
  | 'received'
  | 'preparing'
  | 'ready'
  | 'picked_up'
  | 'out_for_delivery'

/** One of those, or a word that this app doesn't know yet. */
export type AnyOrderStatus = OrderStatus | (string & {})

export type PaymentMethod = 'cod' | 'stripe'

export type OrderDelivery = DeliveryMethod | 'in_person'

export interface ShippingAddress {
  name: string
  line1: string
  line2?: string
  city: string
  state?: string
  postalCode?: string
  country: string
  phone: string
}

const readShippingAddress = row<ShippingAddress>({
  name: or(text, ''),
  line1: or(text, ''),
  line2: text,
  city: or(text, ''),
  state: text,
  postalCode: text,
  country: or(text, ''),
  phone: or(text, ''),
})

export interface SavedAddress extends ShippingAddress {
  id: string
  label?: string
  isDefault: boolean
}

export const readSavedAddress = row<SavedAddress>({
  ...readShippingAddress.fields,
  id: need(id),
  label: text,
  isDefault: or(flag, false),
})

export interface CommerceOrder {
  id: string
  orderNumber?: string
  status: AnyOrderStatus
  sellerDid?: string
  sellerStoreName?: string
  sellerDisplayName?: string
  sellerHandle?: string
  productId?: string
  productTitle?: string
  productImage?: string
  quantity?: number
  total: number
  currency?: string
  paymentMethod?: PaymentMethod
  paidAt?: string
  confirmedAt?: string
  deliveredAt?: string
  completedAt?: string
  createdAt: string
  /** Begins with "did:guest:" for a buyer without an account. */
  buyerDid?: string
  buyerHandle?: string
  buyerDisplayName?: string
  buyerAvatar?: string
  guestEmail?: string
  shippingAddress?: ShippingAddress
  buyerNotes?: string
  sellerNotes?: string
  /** "service" pays for a service that is booked. */
  fulfillmentType?: string
  projectId?: string
  /** Stands in the place of `productTitle` where a service was sold. */
  serviceTitle?: string
  deliveryMethod?: OrderDelivery
  /** The way of delivery that its buyer chose and paid: "Courier", "Express" … */
  shippingRateName?: string
  /** Where it was ordered: "app", "website" … */
  source?: string
  serviceStartsAt?: string
  serviceTimezone?: string
  trackingNumber?: string
}

export const readCommerceOrder = withId(
  row<CommerceOrder>({
    id: need(id),
    orderNumber: id,
    status: need(text),
    sellerDid: text,
    sellerStoreName: value => givenName(text(value)),
    sellerDisplayName: text,
    sellerHandle: text,
    productId: id,
    productTitle: text,
    productImage: text,
    quantity: number,
    total: or(number, 0),
    currency,
    paymentMethod: text,
    paidAt: date,
    confirmedAt: date,
    deliveredAt: date,
    completedAt: date,
    createdAt: or(date, ''),
    buyerDid: text,
    buyerHandle: text,
    buyerDisplayName: text,
    buyerAvatar: text,
    guestEmail: text,
    shippingAddress: readShippingAddress,
    buyerNotes: text,
    sellerNotes: text,
    fulfillmentType: text,
    projectId: id,
    serviceTitle: text,
    deliveryMethod: text,
    shippingRateName: text,
    source: text,
    serviceStartsAt: date,
    serviceTimezone: text,
    trackingNumber: id,
  }),
)

export interface StoreProfile {
  sellerDid?: string
  /** Whoever has one sells. */
  storeName?: string
  storeDescription?: string
  logoUrl?: string | null
  coverImageUrl?: string | null
  address?: string
  city?: string
  whatsappNumber?: string | null
  /** What the shop writes to its buyers in. */
  storeLanguage?: string | null
  paymentInstructions?: string | null
  country?: string
  /** Wins over `country`. */
  sellerCountry?: string
  defaultCurrency?: string | null
  storefrontSlug?: string
  customDomain?: string
  storefrontCustomDomain?: string
  returnPolicy?: '30_days' | '14_days' | '7_days' | 'no_returns'
  codEnabled?: boolean
  stripeAccountId?: string
  stripeOnboardingComplete?: boolean
  settlementModePref?: string
  cardPayEnabled?: boolean
  productCount?: number
  reviewCount?: number
  averageRating?: number
}

export const readStoreProfile = row<StoreProfile>({
  sellerDid: text,
  storeName: text,
  storeDescription: text,
  logoUrl: text,
  coverImageUrl: text,
  address: text,
  city: text,
  whatsappNumber: text,
  storeLanguage: text,
  paymentInstructions: text,
  country: text,
  sellerCountry: text,
  defaultCurrency: text,
  storefrontSlug: text,
  customDomain: text,
  storefrontCustomDomain: text,
  returnPolicy: text,
  codEnabled: flag,
  stripeAccountId: id,
  stripeOnboardingComplete: flag,
  settlementModePref: text,
  cardPayEnabled: flag,
  productCount: number,
  reviewCount: number,
  averageRating: number,
})

export interface Amount {
  amount: number
  currency: string
}

export const readAmount = row<Amount>({amount: need(number), currency: currencyOrUsd})

export interface PlacedOrder {
  id: string
  total?: number
  currency?: string
}

const readPlacedOrder = row<PlacedOrder>({id: need(id), total: number, currency})

/** The card is charged in another currency than that of the price. */
export interface Presentment {
  displayCurrency: string
  chargeCurrency: string
  /** In whole units. */
  chargeAmount: number
}

export const readPresentment = row<Presentment>({
  displayCurrency: need(currency),
  chargeCurrency: need(currency),
  chargeAmount: need(number),
})

/** The reply of every checkout. */
export interface CheckoutSession {
  orderId?: string
  id?: string
  orderIds?: string[]
  orders?: PlacedOrder[]
  orderNumber?: string
  total?: number
  currency?: string
  /** For the card sheet. They reach no log and no kept cache. */
  clientSecret?: string
  ephemeralKey?: string
  customerId?: string
  presentment?: Presentment
  /** It was paid by card already, with an earlier request of the same key. */
  paid?: boolean
  /** Where the buyer pays in the browser. */
  sessionUrl?: string
}

const readSession = row<CheckoutSession>({
  orderId: id,
  id,
  orderIds: list(id),
  orders: list(readPlacedOrder),
  orderNumber: id,
  total: number,
  currency,
  clientSecret: text,
  ephemeralKey: text,
  customerId: text,
  presentment: readPresentment,
  paid: flag,
  sessionUrl: text,
})

/**
 * The answer to a checkout names what was ordered, or how to pay for it. With neither, nobody knows whether anything
 * was.
 */
export const readCheckoutSession: Read<CheckoutSession> = value => {
  const session = readSession(value)
  if (!session) return
  const {orderId, id, orderIds, orders, clientSecret, sessionUrl} = session
  const told = orderId ?? id ?? orderIds?.[0] ?? orders?.[0] ?? clientSecret ?? sessionUrl
  return told === undefined ? undefined : session
}

export interface BasketItem {
  id: string
  quantity: number
  variantId?: string
  variantLabel?: string
  product: CommerceProduct
  /** A file that lies on its buyer's shelf already, as far as that is known. */
  isOwned?: boolean
}

/** A line is ordered by its own id: its product need not name its own, nor its seller. */
const readBasketProduct = withId(
  row<CommerceProduct>({...readCommerceProduct.fields, id: or(id, '')}),
)

export const readBasketItem = row<Omit<BasketItem, 'isOwned'>>({
  id: need(id),
  quantity: or(number, 1),
  variantId: id,
  variantLabel: text,
  product: need(readBasketProduct),
})

export interface Basket {
  items: BasketItem[]
}

export interface BasketSummary {
  itemCount: number
  /** One sum for each currency. */
  totals: Amount[]
}

/** How a basket can be paid for, as far as the backend says it. */
export interface CheckoutCapabilities {
  card?: boolean
  cod?: boolean
  /** The basket's line that rules out cash on delivery. */
  codBlockedBy: string | null
}

export const readCheckoutCapabilities = row<CheckoutCapabilities>({
  card: flag,
  cod: flag,
  codBlockedBy: or(text, null),
})

export interface ShippingRate {
  id: string
  rateName: string
  rateAmount: number
  /** Empty where nobody tells it: `payableWays` knows it then. */
  currency: string
  estimatedDaysMin?: number
  estimatedDaysMax?: number
}

export const readShippingRate = row<ShippingRate>({
  id: need(id),
  rateName: or(text, ''),
  rateAmount: or(price, 0),
  currency: or(currency, ''),
  estimatedDaysMin: number,
  estimatedDaysMax: number,
})

export interface DiscountCheck {
  valid: boolean
  amount?: number
  currency?: string
  message?: string
}

export const readDiscountCheck = row<DiscountCheck>({
  valid: need(flag),
  amount: number,
  currency,
  message: text,
})

export interface ProductReview {
  id: string
  rating: number
  text?: string
  images?: string[]
  createdAt: string
  buyerDisplayName?: string
  buyerAvatar?: string
  reply?: string
  helpful?: number
}

export const readProductReview = row<ProductReview>({
  id: need(id),
  rating: need(number),
  text,
  images: list(text),
  createdAt: or(date, ''),
  buyerDisplayName: text,
  buyerAvatar: text,
  reply: text,
  helpful: number,
})

export interface ProductTag {
  id: string
  productId: string
  title: string
  price: number
  currency: string
  /** Which of the post's pictures. */
  image: number
  /** From 0 to 1 across and down the picture. */
  x: number
  y: number
}

export const readProductTag = row<ProductTag>({
  id: need(id),
  productId: need(id),
  title: or(text, ''),
  price: need(price),
  currency: currencyOrUsd,
  image: or(number, 0),
  x: need(number),
  y: need(number),
})

export interface DigitalAsset {
  id: string
  /** May be empty. */
  fileName: string
  /** In bytes; 0 where nobody says. */
  size: number
  /** How many buyers hold it. */
  grantCount: number
}

export const readDigitalAsset = row<DigitalAsset>({
  id: need(id),
  fileName: or(text, ''),
  size: or(number, 0),
  grantCount: or(number, 0),
})

export interface Category {
  id: string
  slug: string
  name: string
  iconUrl?: string
  icon?: string
}

export const readCategory = row<Category>({
  id: need(id),
  slug: need(text),
  name: need(text),
  iconUrl: text,
  icon: text,
})

interface ShopCity {
  name: string
  stallCount: number
}

export const readShopCity = row<ShopCity>({name: need(text), stallCount: or(number, 0)})

export interface Collection {
  id: string
  name: string
  coverImage?: string
  productCount?: number
}

export const readCollection = row<Collection>({
  id: need(id),
  name: or(text, ''),
  coverImage: text,
  productCount: number,
})
