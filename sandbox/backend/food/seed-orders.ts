import type {OrderStatus} from '@/lib/trade/api/types'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import type {Kitchen} from './kitchens'

type Placed = [
  buyer: string,
  status: OrderStatus,
  minutes: number,
  dishes: [section: number, dish: number, count: number, note?: string][],
  more?: Partial<Order>,
]

const fetched = {fulfillment: 'pickup'} as const
const byCard = {paymentMethod: 'stripe'} as const

/** A busy noon: something in every state, half of it in cash. */
const NOON: Placed[] = [
  [
    'Imane B.',
    'received',
    2,
    [
      [0, 0, 2, 'No onions, please'],
      [3, 0, 2],
    ],
  ],
  ['Youness Alami', 'paid', 4, [[0, 1, 1]], byCard],
  ['Café Maure', 'received', 7, [[1, 0, 6]], fetched],
  [
    'سعاد',
    'preparing',
    12,
    [
      [0, 2, 1],
      [2, 0, 1],
    ],
    byCard,
  ],
  ['Hamza', 'ready', 21, [[0, 0, 1]], fetched],
  [
    'Madame Tazi',
    'out_for_delivery',
    33,
    [
      [0, 3, 2],
      [1, 2, 1],
    ],
  ],
  ['Nabil', 'picked_up', 41, [[2, 1, 3]], {...byCard, ...fetched}],
  ['Rim', 'delivered', 55, [[0, 0, 3]], byCard],
]

export function seedFoodOrders({market}: World, kitchen: Kitchen) {
  const {sellerDid, menus, settings} = kitchen
  const ago = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString()
  const orders = NOON.map(([name, status, minutes, dishes, more = {}], index): Order => {
    const items = dishes.map(([section, dish, quantity, note]) => {
      const {product_id, title, price} = menus[0].sections[section].items[dish]
      return {product_id, title, quantity, unit_price: price, modifiers: [], note}
    })
    const isFetched = more.fulfillment === 'pickup'
    const fee = isFetched ? 0 : settings.delivery_fee_cents
    const sum = items.reduce((total, {quantity, unit_price}) => total + quantity * unit_price, 0)
    const line1 = `Rue Souika ${index * 4 + 3}`
    const isOver = ['picked_up', 'delivered'].includes(status)
    const isPaid = more.paymentMethod === 'stripe' || isOver
    return {
      id: `meal-${index + 1}`,
      orderNumber: String(9901 + index),
      status,
      items,
      sellerDid,
      buyerDid: `did:guest:meal-${index}`,
      buyerDisplayName: name,
      total: sum + fee / 100,
      currency: 'MAD',
      paymentMethod: 'cod',
      source: 'app',
      productTitle: items[0].title,
      quantity: 1,
      fulfillment: 'delivery',
      delivery_fee_cents: fee,
      createdAt: ago(minutes),
      ...(isPaid && {paidAt: ago(minutes)}),
      ...(isOver && {deliveredAt: ago(minutes)}),
      shippingAddress: {name, line1, city: 'Rabat', country: 'MA', phone: '+212612000140'},
      ...(!isFetched && {address: {text: `${line1}, Rabat`, lat: 34.024, lng: -6.829}}),
      ...more,
    }
  })
  market.orders.push(...orders)
  market.orders.sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt))
}
