import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {inLanguageOf, ok, queryOf, type Signed} from '../../http/backend'
import {CATEGORIES} from '../../world/market/categories'
import type {Store} from '../../world/market/market'
import type {World} from '../../world/world'
import {storeView} from './views'

/** Who sells, and where. */
export function stalls(world: World) {
  const app = new Hono<Signed>()
  app.get('/', c => {
    const city = plainText(queryOf(c).textOr('city', ''))
    const found = open(world).filter(one => !city || plainText(one.city ?? '') === city)
    return ok(c, {stalls: found.map(one => stallView(world, one))})
  })
  return app
}

export function cities(world: World) {
  const app = new Hono<Signed>()
  app.get('/', c => {
    const counts = new Map<string, number>()
    for (const {city} of open(world)) if (city) counts.set(city, (counts.get(city) ?? 0) + 1)
    const found = [...counts].map(([name, stallCount]) => ({name, stallCount}))
    return ok(
      c,
      found.toSorted((a, b) => b.stallCount - a.stallCount || (a.name < b.name ? -1 : 1)),
    )
  })
  return app
}

export function categories() {
  const app = new Hono<Signed>()
  app.get('/', c =>
    ok(
      c,
      CATEGORIES.map(({slug, icon, names}) => ({
        id: `category-${slug}`,
        slug,
        icon,
        name: inLanguageOf(c, names),
      })),
    ),
  )
  return app
}

/** Shops that have something to sell. */
function open({market}: World): Store[] {
  const sellers = new Set(market.onShow().map(({sellerDid}) => sellerDid))
  return market.stores.filter(
    store => sellers.has(store.sellerDid) && store === market.storeOf(store.sellerDid),
  )
}

function stallView(world: World, store: Store) {
  const {sellerDid, storeName, logoUrl, city, country, codEnabled, openNow} = store
  const {productCount} = storeView(world, store)
  return {
    sellerDid,
    name: storeName,
    handle: world.accounts.get(sellerDid)?.handle,
    avatar: logoUrl,
    city,
    country,
    codEnabled: codEnabled !== false,
    productCount,
    serviceCount: 0,
    offeringCount: productCount,
    hasHours: openNow !== undefined,
    openNow: openNow ?? null,
  }
}
