import {isUnderWay} from '@/lib/orders/sale'
import type {Store} from '../../world/market/market'
import type {World} from '../../world/world'
import {type Diary, diaryOf} from '../bookings/diary'
import {type Booking, isOpen, type Service} from '../bookings/rows'
import {slotsOn} from '../bookings/times'
import {SHOPS_ZONE, shiftDay} from '../bookings/zones'
import {personOf} from '../commerce/views'
import {roadOf} from '../rides/road'
import {type Said, sayIn} from './words'

export type Card = {type: string; [field: string]: unknown}

const sellerOf = (world: World, did: string) => {
  const {handle, displayName} = personOf(world, did)
  return {sellerName: displayName, sellerHandle: handle}
}

export function productCard(world: World, id: string): Card {
  const {title, images, price, currency, sellerDid} = world.market.products.get(id)!
  const seller = sellerOf(world, sellerDid)
  return {type: 'product', id, title, image: images[0], price, currency, ...seller}
}

export function serviceCard(world: World, service: Service): Card {
  const {id, title, images, price, currency, duration_minutes, booking_unit} = service
  return {
    type: 'service',
    id,
    title,
    image: images[0],
    price,
    currency,
    duration_minutes,
    bookingUnit: booking_unit,
    ...sellerOf(world, service.seller_did),
  }
}

const LOOK_AHEAD = 7

/** The free times of a day, or of the first one after it that has any. */
export function availabilityCard(diary: Diary, service: Service, from: string, tz: string): Card {
  const days = Array.from({length: LOOK_AHEAD}, (_, at) => shiftDay(from, at))
  const date = days.find(day => slotsOn(diary, service, day, tz).length) ?? from
  const slots = slotsOn(diary, service, date, tz).map(slot => ({
    startsAt: slot.starts_at,
    endsAt: slot.ends_at,
    resourceIds: slot.available_resource_ids,
  }))
  const {id: serviceId, title: serviceTitle} = service
  return {type: 'availability', serviceId, serviceTitle, date, tz, slots}
}

export const bookingCard = (booking: Booking): Card => ({
  type: 'booking',
  id: booking.id,
  serviceTitle: booking.service_title,
  startsAt: booking.starts_at,
  endsAt: booking.ends_at,
  status: booking.status,
  timezone: booking.timezone,
  bookingUnit: booking.booking_unit,
  dateFrom: booking.date_from,
  dateTo: booking.date_to,
})

export function orderCard(world: World, id: string): Card {
  const {orderNumber, status, total, currency} = world.market.orders.find(one => one.id === id)!
  return {type: 'order', id, orderNumber, status, total, currency}
}

export const ordersFor = (world: World, did: string) =>
  world.market.orders
    .filter(({buyerDid}) => buyerDid === did)
    .toSorted((a, b) => (a.createdAt < b.createdAt ? 1 : -1))
    .slice(0, 2)
    .map(({id}) => orderCard(world, id))

/** What somebody has booked or ordered and doesn't have yet, the next visit first. */
export function waitingFor(world: World, did: string): Card[] {
  const visits = [...diaryOf(world).bookings.values()]
    .filter(one => one.customer_did === did && isOpen(one) && Date.parse(one.ends_at) > Date.now())
    .toSorted((a, b) => (a.starts_at < b.starts_at ? -1 : 1))
  const orders = world.market.orders.filter(one => one.buyerDid === did && isUnderWay(one))
  return [...visits.map(bookingCard), ...orders.map(({id}) => orderCard(world, id))].slice(0, 3)
}

/** Their ride as it stands, or the page where one asks for it. */
export function rideCard(world: World, did: string): Card {
  const {id: requestId, status} = roadOf(world).openOf(did) ?? {}
  return {type: 'ride', requestId, status}
}

const NOTE: Said = [
  'You pay in cash, at your door. Delivery is added, if the shop asks for it.',
  'Vous payez en espèces, à la livraison. Les frais de port s’ajoutent, si la boutique en demande.',
  'تدفع نقدًا عند الاستلام. يُضاف التوصيل إن طلبه المتجر.',
]

/** Asks for the yes to an order, at the price of now. */
function orderConfirmation(world: World, productId: string, language: string): Card {
  const {title, price, currency, sellerDid} = world.market.products.get(productId)!
  return {
    type: 'confirmation',
    action: 'create_order',
    note: sayIn(NOTE, language),
    args: {product_id: productId, quantity: 1, price},
    summary: {title, who: personOf(world, sellerDid).displayName, amount: price, currency},
  }
}

export function storeCard(
  world: World,
  {storeName: name, sellerDid, logoUrl: logo, city}: Store,
): Card {
  return {type: 'store', name, sellerDid, logo, handle: personOf(world, sellerDid).handle, city}
}

const LINE: Said = ['One of each.', 'Une de chaque.', 'واحدة من كل نوع.']

/** One of each type that a shopper gets. */
export function buyerCards(world: World, did: string, language: string): Card[] {
  const diary = diaryOf(world)
  const service = diary.service('surf-lesson')
  const [store] = world.market.stores.filter(({sellerDid}) => sellerDid !== did)
  const booking = [...diary.bookings.values()].find(({customer_did}) => customer_did === did)
  const order = world.market.orders.find(({buyerDid}) => buyerDid === did)
  const today = new Intl.DateTimeFormat('en-CA', {timeZone: SHOPS_ZONE}).format()
  return [
    {type: 'message', text: sayIn(LINE, language)},
    productCard(world, 'pierced-lamp'),
    serviceCard(world, service),
    storeCard(world, store),
    {type: 'place', id: 'harbour', name: 'Bab El Had', city: 'Rabat', lat: 34.0209, lng: -6.8416},
    availabilityCard(diary, service, today, SHOPS_ZONE),
    orderConfirmation(world, 'pierced-lamp', language),
    ...(booking ? [bookingCard(booking)] : []),
    ...(order ? [orderCard(world, order.id)] : []),
    {type: 'ride', requestId: 'ride-1', status: 'open'},
    {type: 'start-store', seed: 'I sell oysters'},
  ]
}
