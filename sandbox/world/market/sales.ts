import type {CommerceOrder} from '@/lib/trade/api/types'
import {didOf} from '../identities'
import type {Market, Order} from './market'

const DAY = 24
const ago = (hours: number) => new Date(Date.now() - hours * 3600_000).toISOString()

/** What a shop of bowls sold over the months: something in every state that an order can be in. */

type Buyer = {
  /** The short name of an account. Without one the buyer has none. */
  by?: string
  name: string
  phone?: string
  city?: string
  country?: string
}

const BUYERS: Buyer[] = [
  {by: 'lea', name: 'Léa Martin', phone: '06 39 98 01 04', city: 'Lyon', country: 'FR'},
  {by: 'samir', name: 'Samir', phone: '0612 00 01 05'},
  {by: 'kenza', name: 'Kenza', phone: '+212600000106', city: 'Fès'},
  {by: 'leila', name: 'ليلى', phone: '٠٦١٢٠٠٠١٠٧'},
  {by: 'hugo', name: 'Hugo', phone: '06.39.98.01.08', city: 'Marseille', country: 'FR'},
  {by: 'mehdi', name: 'Mehdi', phone: '0612000109', city: 'Casablanca'},
  {by: 'nadia', name: 'Nadia', phone: '0612000110'},
  {by: 'omar', name: 'Omar', phone: '0612000111', city: 'Tanger'},
  {name: 'Madame Tazi', phone: '0612 00 01 12'},
  {name: 'يوسف العلوي', phone: '0612000113', city: 'Meknès'},
  {name: 'Grace O’Neill', phone: '+353 85 012 3456', city: 'Cork', country: 'IE'},
  {name: 'Paolo Conti', phone: '+39 312 345 6789', city: 'Torino', country: 'IT'},
  {name: 'Café Maure', phone: '0612000116', city: 'Rabat'},
  {name: 'Monsieur Berrada', phone: '0612000117', city: 'Salé'},
  {by: 'jonas', name: 'Jonas', phone: '+49 1520 0000118', city: 'Leipzig', country: 'DE'},
  {by: 'tom', name: 'Tom', phone: '+44 7700 900119', city: 'Leeds', country: 'GB'},
]

type Sold = [
  buyer: number,
  productId: string,
  status: Order['status'],
  days: number,
  more?: Partial<Order> & {phone?: string},
]

const card = {paymentMethod: 'stripe'} as const

const LUNCH = {
  productId: undefined,
  productTitle: 'Lunch at the workshop',
  productImage: undefined,
  total: 130,
  items: [
    {title: 'Msemen with honey', quantity: 2, unitPrice: 25, modifiers: ['Extra honey']},
    {title: 'Tea in the bowl that you keep', quantity: 1, unitPrice: 80},
  ],
}

const TOLD: Sold[] = [
  [5, 'small-plate', 'received', 0.1, {...LUNCH, fulfillment: 'delivery'}],
  [1, 'small-plate', 'preparing', 0.15, {...LUNCH, ...card, fulfillment: 'pickup'}],
  [2, 'small-plate', 'ready', 0.2, {...LUNCH, fulfillment: 'delivery'}],
  [3, 'small-plate', 'out_for_delivery', 0.22, {...LUNCH, fulfillment: 'delivery'}],
  [7, 'small-plate', 'picked_up', 0.3, {...LUNCH, fulfillment: 'pickup'}],
  [8, 'teapot', 'confirmed', 1.5, {deliveryMethod: 'pickup'}],
  [10, 'espresso-cups', 'paid', 2, {...card, currency: 'EUR', total: 36}],
  [6, 'left-jug', 'shipped', 2.5, {trackingNumber: 'MV10371MA'}],
  [0, 'tea-bowl', 'shipped', 3, {...card, quantity: 2, currency: 'EUR', total: 48}],
  [4, 'teapot', 'delivered', 3.5, card],
  [12, 'small-plate', 'delivered', 5, {quantity: 6, phone: '', deliveryMethod: 'in_person'}],
  [0, 'left-jug', 'disputed', 6, card],
  [11, 'teapot', 'payment_failed', 6.5, card],
  [9, 'tea-bowl', 'cancelled', 8],
  [1, 'honest-bowl', 'refunded', 9, card],
  [2, 'espresso-cups', 'partially_refunded', 12, card],
  [3, 'left-jug', 'dispute_won', 40, card],
  [10, 'tea-bowl', 'dispute_lost', 52, {...card, currency: 'EUR', total: 24}],
]

/** Done, and within the time that the phone looks back on. */
const THINGS = ['tea-bowl', 'small-plate', 'espresso-cups', 'left-jug', 'teapot', 'honest-bowl']
const EARLIER: Sold[] = Array.from({length: 16}, (_, index) => [
  (index * 5 + 3) % 13,
  THINGS[(index * 7) % THINGS.length],
  'completed',
  15 + index * 4,
  index % 3 ? {} : card,
])

/** Somebody left at the card sheet, and may come back to it. */
const UNPAID: Sold = [4, 'small-plate', 'pending', 0.4, {...card, paidAt: undefined}]

const LONG_AGO: Sold[] = [
  [15, 'espresso-cups', 'completed', 80, {}],
  [14, 'teapot', 'completed', 150, card],
]

/** It is older than everything else, and still waits for a yes. */
const FORGOTTEN: Sold = [
  ...([13, 'tea-bowl', 'pending', 200] as const),
  {quantity: 2, buyerNotes: 'For my mother. There is no hurry, she says.'},
]

/** Paid in euros, which are paid out by themselves. */
const ABROAD: Sold[] = [
  [10, 'tea-bowl', 'completed', 110, {...card, quantity: 4, currency: 'EUR', total: 96}],
  [10, 'espresso-cups', 'completed', 130, {...card, quantity: 2, currency: 'EUR', total: 72}],
]

const UNCONFIRMED: Order['status'][] = [
  ...(['pending', 'received', 'paid', 'payment_failed', 'cancelled'] as const),
]
const OVER: Order['status'][] = [
  ...(['delivered', 'completed', 'picked_up', 'disputed', 'refunded'] as const),
  ...(['partially_refunded', 'dispute_won', 'dispute_lost'] as const),
]

function saleOf(
  market: Market,
  [who, productId, status, days, more = {}]: Sold,
  at: number,
): Order {
  const {by, name, phone = '', city = 'Rabat', country = 'MA'} = BUYERS[who]
  const {phone: otherPhone, ...told} = more
  const product = market.products.get(productId)!
  const quantity = more.quantity ?? 1
  const total = more.total ?? product.price * quantity
  const after = (share: number) => ago(days * DAY * share)
  const isOver = OVER.includes(status)
  const isPaid = more.paymentMethod === 'stripe' && status !== 'payment_failed'
  return {
    id: `sale-${at + 1}`,
    orderNumber: String(10_371 - at),
    status,
    quantity,
    sellerDid: product.sellerDid,
    buyerDid: by ? didOf(by) : `did:guest:${who}`,
    ...(!by && {guestEmail: `guest-${who}@example.com`}),
    productId,
    productTitle: product.title,
    productImage: product.images[0],
    total,
    currency: product.currency,
    paymentMethod: 'cod',
    fulfillmentType: 'delivery',
    deliveryMethod: 'shipping',
    source: 'app',
    createdAt: ago(days * DAY),
    ...(isPaid ? {paidAt: ago(days * DAY)} : isOver && {paidAt: after(0.4)}),
    ...(!UNCONFIRMED.includes(status) && {confirmedAt: after(0.9)}),
    ...(isOver && {deliveredAt: after(0.4)}),
    ...(status === 'completed' && {completedAt: after(0.3)}),
    ...((status === 'refunded' || status === 'dispute_lost') && {refunded: total}),
    ...(status === 'partially_refunded' && {refunded: Math.round(total / 3)}),
    shippingAddress: {
      name,
      line1: country === 'MA' ? 'Rue Souika 11' : '3 rue Longue',
      city,
      country,
      phone: otherPhone ?? phone,
    },
    ...told,
  } as Order
}

/** The order that the booking of an afternoon at the wheel belongs to. */
export const BOOKED_ORDER = 'sale-booked'

export function seedSales(market: Market, count = 0) {
  const more: Sold[] = Array.from({length: count}, (_, index) => [
    index % BUYERS.length,
    THINGS[index % THINGS.length],
    'confirmed',
    1 + index * 0.25,
  ])
  const told = [...TOLD, ...EARLIER, UNPAID, ...LONG_AGO, FORGOTTEN, ...ABROAD, ...more]
  const sales = told.map((sold, at) => saleOf(market, sold, at))
  const [bowl] = sales
  const booked: Order = {
    ...bowl,
    id: BOOKED_ORDER,
    orderNumber: '10400',
    status: 'pending',
    items: undefined,
    buyerDid: didOf('houda'),
    productId: undefined,
    productImage: undefined,
    total: 350,
    serviceTitle: 'An afternoon at the wheel',
    productTitle: undefined,
    createdAt: ago(20),
    fulfillmentType: 'service',
    deliveryMethod: 'in_person',
    fulfillment: undefined,
    shippingAddress: undefined,
  }
  market.orders.push(booked, ...sales)
  market.orders.sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt))
}

/** What the app reads of it, with what only this world keeps left out. */
export function toldOf({variantId, refunded, before, files, ...order}: Order): CommerceOrder {
  return order
}
