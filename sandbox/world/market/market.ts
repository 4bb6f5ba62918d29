import type {ShippingZone} from '@/lib/orders/api/shipping'
import type {
  Collection,
  CommerceOrder,
  CommerceProduct,
  DigitalAsset,
  ProductReview,
  ProductTag,
  ProductVariant,
  SavedAddress,
  StoreProfile,
} from '@/lib/trade/api/types'
import {Shelf} from './shelf'

/** What readers get is told by the world around it: see `productView`. */
type Told =
  | 'sellerHandle'
  | 'sellerDisplayName'
  | 'sellerAvatar'
  | 'sellerName'
  | 'affiliateLink'
  | 'variantCount'
  | 'hasVideo'
  | 'city'

export type Product = Omit<CommerceProduct, Told> & {
  saleCount: number
  weightKg?: number | null
  variants: ProductVariant[]
  files: DigitalAsset[]
  labels: string[]
  postCid?: string
  /** It only leads to another thing, and stands in no list. */
  linkedProductId?: string
  linkedServiceId?: string
  alsoProductIds?: string[]
}

export type Store = StoreProfile & {
  sellerDid: string
  projectId?: string
  city?: string
  /** Nothing where the shop keeps no hours. */
  openNow?: boolean
  /** It sends by post and by courier until it sets zones of its own. */
  sendsAsUsual?: boolean
}

export type Order = CommerceOrder & {
  sellerDid: string
  buyerDid: string
  total: number
  variantId?: string
  /** What a kitchen is to cook. */
  items?: unknown[]
  fulfillment?: 'delivery' | 'pickup'
  scheduled_for?: string
  tip_cents?: number
  delivery_fee_cents?: number
  /** Where a meal goes. */
  address?: {text: string; lat: number; lng: number; instructions?: string; phone?: string}
  /** So much of the money went back. */
  refunded?: number
  /** What its buyer can open although the product is gone. */
  files?: DigitalAsset[]
  /** Where it stood when the two began to quarrel. */
  before?: CommerceOrder['status']
}

export type Review = ProductReview & {
  productId: string
  buyerDid: string
  /** Of a kitchen: what it cooks stands in no shop. */
  sellerDid?: string
}

/** One thing in somebody's basket. */
export type Line = {id: string; productId: string; variantId?: string; quantity: number}

export type Discount = {
  id: string
  code: string
  discountType: 'percentage' | 'fixed'
  discountValue: number
  currency?: string
  description?: string
  minOrderAmount?: number
  usageLimit?: number
  perUserLimit?: number
  expiresAt?: string
  usageCount: number
  active: boolean
  /** How often each buyer has used it. */
  usedBy?: Map<string, number>
}

export type Subscription = {
  id: string
  productId: string
  productTitle: string
  productImage?: string
  price: number
  currency: string
  interval: 'week' | 'month'
  nextAt: string
  status: 'active' | 'paused' | 'past_due' | 'cancelled'
}

/** Everything that is sold here, and who bought it. */
export class Market {
  readonly products = new Map<string, Product>()
  readonly stores: Store[] = []
  readonly orders: Order[] = []
  /** Not orders yet: written down for somebody by the seller. */
  readonly drafts = new Shelf<Order>()
  nextOrderNumber = 10_414
  readonly reviews: Review[] = []
  readonly baskets = new Shelf<Line>()
  readonly addresses = new Shelf<SavedAddress>()
  readonly discounts = new Shelf<Discount>()
  readonly zones = new Shelf<ShippingZone>()
  readonly collections = new Shelf<Collection & {productIds: string[]}>()
  readonly subscriptions = new Shelf<Subscription>()
  /** By post. */
  readonly tags = new Map<string, ProductTag[]>()
  /** What happened in each shop, for its seller's figures. */
  readonly events: {sellerDid: string; name: string; at: number}[] = []
  /** Product ids by account, the latest first. */
  readonly viewed = new Map<string, string[]>()

  /** Which project holds an account's first store. */
  readonly firstProjects = new Map<string, string>()

  /** Its buyers keep its files, and nobody pays for it any more. */
  remove({id, files}: Product) {
    for (const order of this.orders) if (order.productId === id) order.files = files
    for (const one of this.subscriptions.all()) if (one.productId === id) one.status = 'cancelled'
    this.products.delete(id)
  }

  /** Without a project: the account's own one, which is that of its first project for whoever has no other. */
  storeOf(did: string, projectId?: string) {
    const own = projectId === this.firstProjects.get(did) ? undefined : projectId
    const its = this.stores.filter(({sellerDid}) => sellerDid === did)
    return its.find(store => store.projectId === own) ?? (projectId ? undefined : its[0])
  }

  /** What was sold before there were projects belongs to the one that holds the first store. */
  isOf = (did: string, wanted: string, projectId?: string | null) =>
    (projectId ?? this.firstProjects.get(did)) === wanted

  /** What anybody finds, the newest first. */
  onShow(): Product[] {
    return [...this.products.values()]
      .filter(({status, linkedProductId, linkedServiceId}) => {
        const isShown = status === 'active' || status === 'sold_out'
        return isShown && !linkedProductId && !linkedServiceId
      })
      .toSorted((a, b) => (a.createdAt < b.createdAt ? 1 : -1))
  }
}
