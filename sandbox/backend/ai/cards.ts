import {plainText} from '@/lib/strings/plain'
import type {Store} from '../../world/market/market'
import {TOWNS} from '../../world/towns'
import type {World} from '../../world/world'
import {type Diary, diaryOf} from '../bookings/diary'
import type {Booking, Service} from '../bookings/rows'
import {slotsOn} from '../bookings/times'
import {SHOPS_ZONE, shiftDay} from '../bookings/zones'
import {personOf} from '../commerce/views'
import {kitchensOf} from '../food/kitchens'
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

function serviceCard(world: World, service: Service): Card {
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

export const bookingCard = (
  booking: Pick<Booking, 'id' | 'service_title' | 'starts_at' | 'ends_at' | 'status'>,
): Card => ({
  type: 'booking',
  id: booking.id,
  serviceTitle: booking.service_title,
  startsAt: booking.starts_at,
  endsAt: booking.ends_at,
  status: booking.status,
})

export function orderCard(world: World, id: string): Card {
  const {orderNumber, status, total, currency} = world.market.orders.find(one => one.id === id)!
  return {type: 'order', id, orderNumber, status, total, currency}
}

const NOTE: Said = [
  'You pay in cash, at your door.',
  'Vous payez en espèces, à la livraison.',
  'تدفع نقدًا عند الاستلام.',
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

/** Two things that this person could buy, by their names. */
export function bowlsFor(world: World, did: string): Card[] {
  const shown = world.market.onShow().filter(({status, sellerDid}) => {
    return status === 'active' && sellerDid !== did
  })
  const isBowl = ({title}: {title: string}) => /bowl|tea|sugar/i.test(title)
  return [...shown.filter(isBowl), ...shown].slice(0, 2).map(({id}) => productCard(world, id))
}

export function haircutsFor(world: World, did: string): Card[] {
  const services = [...diaryOf(world).services.values()]
  return services
    .filter(({category_id, seller_did}) => category_id === 'hair' && seller_did !== did)
    .slice(0, 2)
    .map(service => serviceCard(world, service))
}

const HANDS_ON = ['crafts', 'food', 'art']

export function workshopsFor(world: World, did: string): Card[] {
  const services = [...diaryOf(world).services.values()]
  return services
    .filter(one => HANDS_ON.includes(one.category_id ?? '') && one.seller_did !== did)
    .slice(0, 2)
    .map(service => serviceCard(world, service))
}

/** Kitchens that cook right now. */
export function kitchensFor(world: World, did: string): Card[] {
  const kitchens = kitchensOf(world)
  return kitchens.all
    .filter(one => one.sellerDid !== did && kitchens.isOpen(one))
    .slice(0, 3)
    .map(({sellerDid}) => storeCard(world, world.market.storeOf(sellerDid)!))
}

function storeCard(world: World, {storeName: name, sellerDid, logoUrl: logo, city}: Store): Card {
  return {type: 'store', name, sellerDid, logo, handle: personOf(world, sellerDid).handle, city}
}

/** Beds in the town that is named, in any of its scripts, or anywhere. */
export function bedsFor(world: World, did: string, query: string): Card[] {
  const isNamed = (town: string) => plainText(query).includes(plainText(town))
  const town = TOWNS.find(({map, english = ''}) =>
    `${map} ${english}`.trim().split(' ').some(isNamed),
  )
  const beds = [...diaryOf(world).services.values()].filter(
    ({booking_unit, seller_did}) => booking_unit === 'night' && seller_did !== did,
  )
  const there = beds.filter(({seller_city}) => seller_city === town?.name)
  return (there.length ? there : beds).slice(0, 2).map(service => serviceCard(world, service))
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
