import {isDigital} from '@/lib/orders/goods'
import type {SavedAddress} from '@/lib/trade/api/types'
import {didOf} from '../identities'
import type {Discount, Market, Order, Subscription} from './market'

const HOUR = 3600_000
const DAY = 24
const ago = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString()

const ADDRESSES: Record<string, Omit<SavedAddress, 'id'>[]> = {
  amina: [
    {
      label: 'Home',
      name: 'Amina Haddad',
      line1: 'Rue Oukaïmeden 12',
      city: 'Rabat',
      postalCode: '10090',
      country: 'MA',
      phone: '+212600000101',
      isDefault: true,
    },
    {
      label: 'Workshop',
      name: 'Amina Haddad',
      line1: 'Avenue Laalou 3',
      line2: 'The green gate',
      city: 'Rabat',
      postalCode: '10040',
      country: 'MA',
      phone: '+212600000101',
      isDefault: false,
    },
  ],
  youssef: [
    {
      name: 'Youssef Bennani',
      line1: 'Rue Souika 3',
      city: 'Rabat',
      country: 'MA',
      phone: '+212600000102',
      isDefault: true,
    },
  ],
}

type Bought = [
  buyer: string,
  productId: string,
  status: Order['status'],
  hours: number,
  more?: {quantity?: number; variant?: number} & Partial<Order>,
]

/** The latest first. */
const BOUGHT: Bought[] = [
  ['lea', 'tea-bowl', 'confirmed', 3],
  ['lea', 'preserved-lemons', 'pending', 3, {quantity: 5}],
  ['amina', 'argan-kitchen', 'pending', 5, {variant: 1}],
  ['kenza', 'small-plate', 'completed', 1],
  ['nadia', 'left-jug', 'completed', 2],
  ['samir', 'small-plate', 'shipped', 28, {quantity: 2}],
  ['samir', 'kitchen-cloths', 'confirmed', 28, {quantity: 2}],
  ['amina', 'night-lantern', 'shipped', 3 * DAY, {variant: 1}],
  ['amina', 'light-presets', 'completed', 8 * DAY, {paymentMethod: 'stripe'}],
  [
    'amina',
    'ten-books',
    'delivered',
    11 * DAY,
    {buyerNotes: 'Potter, early riser, afraid of goats.'},
  ],
  ['lea', 'tea-bowl', 'completed', 14 * DAY],
  ['amina', 'pierced-lamp', 'disputed', 15 * DAY, {paidAt: ago(14 * DAY)}],
  [
    'amina',
    'sun-hat',
    'cancelled',
    19 * DAY,
    {sellerNotes: 'Le vent en a pris trois, dont le vôtre. Pardon !'},
  ],
  ['kenza', 'teapot', 'disputed', 16 * DAY, {paidAt: ago(15 * DAY)}],
  ['amina', 'babouches', 'completed', 33 * DAY, {variant: 1}],
  ['tom', 'harbour-etching', 'confirmed', 5],
  ['kenza', 'small-sea', 'confirmed', 26],
  // Files that are no longer on sale.
  ['amina', 'wind-map', 'completed', 45 * DAY, {paymentMethod: 'stripe'}],
  ['amina', 'train-weaving', 'completed', 52 * DAY, {paymentMethod: 'stripe'}],
  ['amina', 'early-presets', 'completed', 70 * DAY, {paymentMethod: 'stripe'}],
  ['amina', 'towel-folding', 'completed', 96 * DAY, {paymentMethod: 'stripe'}],
  ['amina', 'port-letters', 'completed', 240 * DAY, {paymentMethod: 'stripe'}],
]

const SUBSCRIPTIONS: [
  productId: string,
  interval: Subscription['interval'],
  status: Subscription['status'],
][] = [
  ['chermoula', 'month', 'active'],
  ['market-basket', 'week', 'paused'],
  ['thyme-honey', 'month', 'past_due'],
]

const DISCOUNTS: Record<string, Omit<Discount, 'id'>[]> = {
  copper: [
    {code: 'MARHABA', discountType: 'percentage', discountValue: 10, usageCount: 12, active: true},
  ],
  amina: [
    {
      code: 'TUESDAY',
      discountType: 'fixed',
      discountValue: 40,
      currency: 'MAD',
      description: 'For whoever knows what our mistake is called.',
      minOrderAmount: 200,
      usageCount: 3,
      active: true,
    },
    {code: 'KILN24', discountType: 'percentage', discountValue: 15, usageCount: 31, active: false},
    {
      code: 'FIRSTBOWL',
      discountType: 'percentage',
      discountValue: 10,
      usageCount: 8,
      active: true,
      description: 'For a first bowl.',
      perUserLimit: 1,
    },
    {
      code: 'SPRING',
      discountType: 'percentage',
      discountValue: 20,
      usageCount: 14,
      active: true,
      expiresAt: ago(3 * DAY),
    },
    {
      code: 'FIRST50',
      discountType: 'fixed',
      discountValue: 50,
      currency: 'MAD',
      usageLimit: 50,
      usageCount: 50,
      active: true,
    },
    {
      code: 'NEIGHBOUR',
      discountType: 'percentage',
      discountValue: 12.5,
      usageCount: 2,
      active: true,
      expiresAt: ago(-9 * DAY),
      description: 'Rue des Consuls, both sides.',
    },
  ],
}

/** Who bought what before the sandbox started, and where it went. */
export function seedPurchases(market: Market) {
  for (const [name, addresses] of Object.entries(ADDRESSES)) {
    for (const [index, address] of addresses.toReversed().entries()) {
      market.addresses.add(didOf(name), {...address, id: `address-${name}-${index + 1}`})
    }
  }
  for (const [name, discounts] of Object.entries(DISCOUNTS)) {
    for (const discount of discounts) {
      market.discounts.add(didOf(name), {...discount, id: `discount-${discount.code}`})
    }
  }
  for (const [productId, interval, status] of SUBSCRIPTIONS) {
    const {title, images, price, currency} = market.products.get(productId)!
    const nextAt = ago(-9 * DAY)
    const about = {productId, productTitle: title, productImage: images[0], price, currency}
    market.subscriptions.add(didOf('amina'), {
      ...about,
      id: `subscription-${productId}`,
      interval,
      nextAt,
      status,
    })
  }
  market.orders.push(...BOUGHT.map((bought, index) => orderOf(market, bought, index)))
}

function orderOf(market: Market, bought: Bought, index: number): Order {
  const [buyer, productId, status, hours, {quantity = 1, variant, ...more} = {}] = bought
  const product = market.products.get(productId)!
  const chosen = variant === undefined ? undefined : product.variants[variant]
  const home = ADDRESSES[buyer]?.[0]
  const after = (share: number) => ago(hours * share)
  const isDone = status === 'delivered' || status === 'completed'
  const isPaid = more.paymentMethod === 'stripe'
  return {
    id: `order-${index + 1}`,
    orderNumber: String(10_399 - index),
    status,
    buyerDid: didOf(buyer),
    sellerDid: product.sellerDid,
    productId,
    variantId: chosen?.id,
    productTitle: chosen ? `${product.title} (${chosen.label})` : product.title,
    productImage: product.images[0],
    quantity,
    total: (chosen?.price ?? product.price) * quantity,
    currency: product.currency,
    paymentMethod: 'cod',
    fulfillmentType: isDigital(product) ? 'digital' : 'delivery',
    deliveryMethod: isDigital(product) ? 'digital' : product.deliveryMethod,
    createdAt: ago(hours),
    ...(isPaid ? {paidAt: ago(hours)} : isDone && {paidAt: after(0.6)}),
    ...(status !== 'pending' && status !== 'cancelled' && {confirmedAt: after(0.9)}),
    ...((isDone || status === 'disputed') && {deliveredAt: after(0.6)}),
    ...(status === 'completed' && {completedAt: after(0.5)}),
    shippingAddress: home ?? {
      name: buyer[0].toUpperCase() + buyer.slice(1),
      line1: '12 rue Longue',
      city: 'Lyon',
      postalCode: '69001',
      country: 'FR',
      phone: '+33639980104',
    },
    ...more,
  }
}
