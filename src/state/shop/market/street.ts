import {useQueryClient} from '@tanstack/react-query'
import {isStay} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import type {FoodStore} from '@/lib/food/api/records'
import {inStreetOrder} from '@/lib/food/kitchen'
import {BROWSE} from '@/lib/shop/api/products'
import type {Stall} from '@/lib/shop/api/stalls'
import {kindOrder} from '@/lib/shop/market/lanes'
import type {ServiceRecord} from '@/lib/shop/market/records'
import {
  interleave,
  type MarketThing,
  type Stalls,
  type ThingKind,
  thingOfKitchen,
  thingOfProduct,
  thingOfService,
} from '@/lib/shop/market/things'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useServiceSearchQuery} from '@/state/bookings/queries/services/services'
import type {EatSpot} from '@/state/food/food-page'
import {useStreetSpot} from '@/state/food/place'
import {useFoodNearQuery} from '@/state/food/queries/kitchens'
import {useAvoided} from '@/state/people/queries/my-accounts/avoided'
import {STALE} from '@/state/queries'
import {useStallsQuery} from '@/state/shop/queries/stalls'
import {
  joinPages,
  type Pages,
  rowsOf,
  useCommercePages,
  useRetryMissing,
} from '@/state/trade/queries/pages'
import {readStreetPage, STREET_KEY} from './sight'

export interface Street {
  stalls: readonly Stall[]
  kitchens: readonly FoodStore[]
  things: readonly MarketThing[]
}

interface Offers {
  products: readonly CommerceProduct[]
  services: readonly ServiceRecord[]
  stays: readonly ServiceRecord[]
  kitchens: readonly FoodStore[]
  stalls: readonly Stall[]
}

/** What was made of each record: with every page that comes, only the new ones are drawn. */
const made = new WeakMap<object, {stalls: Stalls; make: unknown; thing?: MarketThing}>()

function onceOf<Offer extends object>(
  offer: Offer,
  stalls: Stalls,
  make: (offer: Offer, stalls: Stalls) => MarketThing | undefined,
): MarketThing[] {
  let known = made.get(offer)
  if (known?.stalls !== stalls || known.make !== make) {
    known = {stalls, make, thing: make(offer, stalls)}
    made.set(offer, known)
  }
  return known.thing ? [known.thing] : []
}

const thingOfVisit = (service: ServiceRecord, stalls: Stalls) =>
  thingOfService(service, stalls, false)
const thingOfStay = (stay: ServiceRecord, stalls: Stalls) => thingOfService(stay, stalls, true)

const maps = new WeakMap<readonly Stall[], Stalls>()

function mapOf(stalls: readonly Stall[]): Stalls {
  const map = maps.get(stalls) ?? new Map(stalls.map(stall => [stall.sellerDid, stall]))
  maps.set(stalls, map)
  return map
}

/** Everything side by side, first what people look for at that hour. */
export function mixStreet(offers: Omit<Offers, 'stalls'>, stalls: Stalls, hour: number) {
  const {products, services, stays, kitchens} = offers
  const lists: Record<ThingKind, MarketThing[]> = {
    product: products.flatMap(product => onceOf(product, stalls, thingOfProduct)),
    service: services.flatMap(service => onceOf(service, stalls, thingOfVisit)),
    stay: stays.flatMap(stay => onceOf(stay, stalls, thingOfStay)),
    kitchen: kitchens.flatMap(kitchen => onceOf(kitchen, stalls, thingOfKitchen)),
  }
  return interleave(kindOrder(hour).map(kind => lists[kind]))
}

const NO_STALLS: Stall[] = []
const NO_KITCHENS: FoodStore[] = []

export interface StreetState extends Street {
  /** The pages of products and services; whether they could be loaded is told of the products. */
  query: Pages
  /** Around which place kitchens were looked for. */
  spot: EatSpot | null
  /** The other sources have not answered yet. */
  isPending: boolean
  retry?: () => void
}

/** What is offered around. A source that fails leaves its things out. */
export function useStreet(hour: number): StreetState {
  const query = useProducts()
  const {data: shown, isPending: isFirstPending} = query
  const {data: allStalls = NO_STALLS, isPending} = useStallsQuery()
  const bookable = useServiceSearchQuery(BROWSE)
  const spot = useStreetSpot()
  const near = useFoodNearQuery(spot)
  const {data: nearby = NO_KITCHENS, isLoading: isNearLate} = near
  const {isAvoided, isPending: isJudging} = useAvoided()
  const retry = useRetryMissing(query, bookable, near)
  // Without a hook among them, they are kept for as long as no source has anything new.
  const products = once(rowsOf(shown, page => page.products))
  const [stays, services] = apart(rowsOf(bookable.data, page => page.services))
  const stalls = allStalls.filter(({sellerDid}) => !isAvoided(sellerDid))
  // They don't stand alone in front because they came first.
  const kitchens = isFirstPending ? NO_KITCHENS : nearby
  const things = mixStreet(
    {products, services, stays, kitchens: inStreetOrder(kitchens)},
    mapOf(allStalls),
    hour,
  ).filter(({seller}) => !isAvoided(seller.did))
  return {
    stalls,
    kitchens,
    things,
    spot,
    query: joinPages(query, bookable),
    isPending: isPending || isJudging || bookable.isLoading || isNearLate,
    retry,
  }
}

/** Rooms for the night, and what is done by the hour or the day. */
const apart = (all: readonly Service[]): [stays: Service[], services: Service[]] => [
  all.filter(isStay),
  all.filter(one => !isStay(one)),
]

export const STREET_SERVICES = ['services', 'search', BROWSE]

function useProducts() {
  const queryClient = useQueryClient()
  return useCommercePages(
    STREET_KEY,
    cursor => readStreetPage(queryClient, cursor),
    // Whoever wants the newest pulls.
    {staleTime: STALE.INFINITY},
  )
}

/** Pages that were read at different times can hold the same thing. */
const once = (products: CommerceProduct[]) => [
  ...new Map(products.map(product => [product.id, product])).values(),
]
