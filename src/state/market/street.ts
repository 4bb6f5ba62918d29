import {BROWSE, searchProducts} from '@/lib/api/mirvak/commerce/products'
import type {Stall} from '@/lib/api/mirvak/commerce/stalls'
import type {CommerceProduct} from '@/lib/api/mirvak/commerce/types'
import {kindOrder} from '@/lib/market/lanes'
import type {FoodStore, ServiceRecord} from '@/lib/market/records'
import {
  interleave,
  type MarketThing,
  type Stalls,
  type ThingKind,
  thingOfKitchen,
  thingOfProduct,
  thingOfService,
} from '@/lib/market/things'
import {STALE} from '@/state/queries'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'
import {rowsOf, useCommercePages} from '@/state/queries/commerce/pages'
import {useStallsQuery} from '@/state/queries/commerce/stalls'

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

/** What was made of each product: with every page that comes, only the new ones are drawn. */
const made = new WeakMap<CommerceProduct, {stalls: Stalls; thing: MarketThing | undefined}>()

function onceOfProduct(product: CommerceProduct, stalls: Stalls) {
  const before = made.get(product)
  if (before?.stalls === stalls) return before.thing
  const thing = thingOfProduct(product, stalls)
  made.set(product, {stalls, thing})
  return thing
}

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
    product: products.flatMap(product => onceOfProduct(product, stalls) ?? []),
    service: services.flatMap(service => thingOfService(service, stalls, false) ?? []),
    stay: stays.flatMap(stay => thingOfService(stay, stalls, true) ?? []),
    kitchen: kitchens.map(thingOfKitchen),
  }
  return interleave(kindOrder(hour).map(kind => lists[kind]))
}

const PAGE = 40
const NO_STALLS: Stall[] = []
const NO_SERVICES: ServiceRecord[] = []
const NO_KITCHENS: FoodStore[] = []

interface StreetState extends Street {
  /** That of the products. */
  query: ReturnType<typeof useProducts>
  /** The other sources have not answered yet. */
  isPending: boolean
}

/** What is offered around. A source that fails leaves its things out. */
export function useStreet(hour: number): StreetState {
  const query = useProducts()
  const {data: stalls = NO_STALLS, isPending} = useStallsQuery()
  const products = rowsOf(query.data, page => page.products)
  const byDid = mapOf(stalls)
  const others = {services: NO_SERVICES, stays: NO_SERVICES, kitchens: NO_KITCHENS}
  const things = mixStreet({products, ...others}, byDid, hour)
  return {stalls, kitchens: others.kitchens, things, query, isPending}
}

export const STREET_KEY = [KEYS.productSearch, BROWSE, 'street']

const useProducts = () =>
  useCommercePages(
    STREET_KEY,
    cursor => searchProducts({q: BROWSE, cursor, limit: PAGE}),
    // Whoever wants the newest pulls: all the pages that were scrolled through would be loaded again.
    {staleTime: STALE.INFINITY},
  )
