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

export interface SavedAddress extends ShippingAddress {
  id: string
  label?: string
  isDefault: boolean
}

export interface CommerceOrder {
  id: string
  orderNumber?: string
  status: OrderStatus
  sellerDid?: string
  sellerStoreName?: string
  sellerDisplayName?: string
  sellerHandle?: string
  productId?: string
  productTitle?: string
  productImage?: string
  quantity?: number
  /** Some replies write it as text. */
  total: number | string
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
  /** Where it was ordered: "app", "website" … */
  source?: string
  serviceStartsAt?: string
  serviceTimezone?: string
  trackingNumber?: string
}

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

export interface Amount {
  amount: number
  currency: string
}

export interface PlacedOrder {
  id: string
  total?: number
  currency?: string
}

/** The card is charged in another currency than that of the price. */
export interface Presentment {
  displayCurrency: string
  chargeCurrency: string
  /** In whole units. */
  chargeAmount: number
}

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

export interface BasketItem {
  id: string
  quantity: number
  variantId?: string
  variantLabel?: string
  product: CommerceProduct
}

export interface Basket {
  items: BasketItem[]
}

export interface BasketSummary {
  itemCount: number
  /** One sum for each currency. */
  totals: Amount[]
}

export interface CheckoutCapabilities {
  card: boolean
  cod: boolean
  /** The basket's line that rules out cash on delivery. */
  codBlockedBy: string | null
}

export interface ShippingRate {
  id: string
  rateName: string
  rateAmount: number
  currency: string
  estimatedDaysMin?: number
  estimatedDaysMax?: number
}

export interface DiscountCheck {
  valid: boolean
  amount?: number
  currency?: string
  message?: string
}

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

export interface DigitalAsset {
  id: string
  fileName: string
  size: number
  /** How many buyers hold it. */
  grantCount: number
}

export interface Category {
  id: string
  slug: string
  name: string
  iconUrl?: string
  icon?: string
}

export interface ShopCity {
  name: string
  stallCount: number
}

export interface Collection {
  id: string
  name: string
  coverImage?: string
  productCount?: number
}
