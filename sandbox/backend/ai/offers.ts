import {CATEGORIES} from '../../world/market/categories'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import type {Service} from '../bookings/rows'
import {personOf} from '../commerce/views'
import {kitchensOf} from '../food/kitchens'
import {liveEvents} from '../live-events'
import {placesOf} from '../places'
import {TEMPLATES} from '../studio/templates'
import {type Card, productCard, serviceCard, storeCard} from './cards'

/** What an answer can show. Without a card it is told of in words. */
export type Offer = {
  kind: 'product' | 'service' | 'stay' | 'kitchen' | 'shop' | 'place' | 'event' | 'person'
  title: string
  about?: (string | null | undefined)[]
  category?: string | null
  town?: string | null
  price?: number | null
  card?: () => Card
}

/** "Colour" alone doesn't say that a hairdresser does it. Handymen and freelancers have a trade of their own each. */
const tradeOf = ({vertical}: Service) =>
  vertical === 'salon' || vertical === 'spa' || vertical === 'automotive'
    ? TEMPLATES.find(({key}) => key === vertical)!.words
    : ''

/** All that this person could find here; nobody is sent to their own shop. */
export function offersFor(world: World, did: string): Offer[] {
  const {market, accounts} = world
  const isOthers = ({sellerDid}: {sellerDid: string}) => sellerDid !== did
  const products = market.onShow().filter(one => one.status === 'active' && isOthers(one))
  const services = diaryOf(world)
    .offered()
    .filter(({status, seller_did}) => status === 'active' && seller_did !== did)
  const kitchens = kitchensOf(world)
  const cooks = kitchens.all.filter(one => isOthers(one) && kitchens.isOpen(one))
  const shops = market.stores.filter(one => isOthers(one) && !kitchens.of(one.sellerDid))
  return [
    ...products.map(({id, title, description, category, price, sellerDid, projectId}): Offer => {
      const names = CATEGORIES.find(({slug}) => slug === category)?.names ?? []
      const town = market.storeOf(sellerDid, projectId)?.city
      const card = () => productCard(world, id)
      return {kind: 'product', title, about: [description, ...names], category, town, price, card}
    }),
    ...services.map((service): Offer => {
      const {description, seller_city: town, price, vertical} = service
      const category = service.category_id ?? (vertical === 'salon' ? 'hair' : null)
      const kind = service.booking_unit === 'night' ? 'stay' : 'service'
      const shop = market.storeOf(service.seller_did, service.project_id ?? undefined)
      const title = `${service.title} ${tradeOf(service)}`
      const card = () => serviceCard(world, service)
      return {kind, title, about: [description, shop?.storeName], category, town, price, card}
    }),
    ...cooks.map(({sellerDid, name, menus}): Offer => {
      const dishes = menus.flatMap(({sections}) => sections.flatMap(({items}) => items))
      // What a meal costs there: the cheapest thing can be water.
      const prices = dishes.map(dish => dish.price).sort((a, b) => a - b)
      const price = prices[Math.floor(prices.length / 2)]
      const title = [name, ...dishes.map(dish => dish.title)].join(', ')
      const store = market.storeOf(sellerDid)!
      return {kind: 'kitchen', title, town: store.city, price, card: () => storeCard(world, store)}
    }),
    ...shops.map((store): Offer => {
      const {storeName = '', storeDescription, sellerDid, city: town} = store
      const {displayName, handle} = personOf(world, sellerDid)
      const title = `${storeName} ${displayName} (@${handle})`
      return {
        kind: 'shop',
        title,
        about: [storeDescription],
        town,
        card: () => storeCard(world, store),
      }
    }),
    ...placesOf(world).map(({id, name, city, lat, lng}): Offer => {
      const card = {type: 'place', id, name, city, lat, lng}
      return {kind: 'place', title: name, town: city, card: () => card}
    }),
    ...liveEvents(world).events.map(({title}): Offer => ({kind: 'event', title})),
    ...accounts.all().flatMap(({did: other, status}): Offer[] => {
      const {displayName, handle} = personOf(world, other)
      const isShown = displayName && !status && !market.storeOf(other)
      return isShown ? [{kind: 'person', title: `${displayName} (@${handle})`}] : []
    }),
  ]
}
