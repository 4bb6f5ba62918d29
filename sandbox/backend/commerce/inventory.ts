import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {InventoryLocation, StockLevel} from '@/lib/shop/api/inventory'
import {isOnlyOne} from '@/lib/shop/stock'
import {accountOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Product} from '../../world/market/market'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {given, keepRows, missing, ownRow, refused} from './requests'
import {amountOf} from './selling'
import {productView} from './views'

const LOCATION = {
  name: 'text',
  address: 'text',
  city: 'text',
  state: 'text',
  country: 'text',
  postalCode: 'text',
  isDefault: 'flag',
} as const

/** Their pieces are promised, and still on the shelf. */
const PROMISED = ['pending', 'paid', 'confirmed', 'received', 'preparing', 'ready']

interface Adjustment {
  id: string
  productId: string
  quantityDelta: number
  reason: string
  createdAt: string
}

/**
 * Where a seller's things lie. What can be bought is the product's own number; what is promised is told by
 * the orders, and what lies elsewhere by `elsewhere`. So shelf, market and orders can't disagree.
 */
export function inventory(world: World) {
  const {market} = world
  const locations = new Shelf<InventoryLocation>()
  const adjustments = new Shelf<Adjustment>()
  /** Pieces that don't lie at the first location, by thing and place. */
  const elsewhere = new Map<string, number>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  for (const {sellerDid, address, city, country, storeName} of market.stores) {
    const place = {name: 'Shop', address, city, country, isDefault: true}
    if (storeName === 'Bowls by Amina') {
      const store = {name: 'Workshop', address: 'Avenue Laalou 3', city, country}
      locations.add(sellerDid, {...store, id: 'location-workshop', isDefault: false})
    }
    locations.add(sellerDid, {id: `location-${sellerDid.slice(-6)}`, ...place})
  }

  const ownProduct = (c: Context<Signed>, id: string) => {
    const product = market.products.get(id)
    if (product?.sellerDid !== accountOf(c)) throw missing('Product')
    return product
  }
  const heldOf = (product: Product, variantId?: string) => {
    const variant = product.variants.find(({id}) => id === variantId)
    if (variantId && !variant) throw missing('Variant')
    return variant ?? product
  }
  const firstPlace = (did: string) =>
    locations.of(did).find(({isDefault}) => isDefault) ?? locations.of(did)[0]

  function levelsOf(c: Context<Signed>, product: Product, variantId?: string): StockLevel[] {
    const promised = market.orders
      .filter(
        one =>
          one.productId === product.id &&
          one.variantId === variantId &&
          PROMISED.includes(one.status),
      )
      .reduce((sum, {quantity = 1}) => sum + quantity, 0)
    const places = locations.of(accountOf(c))
    const first = firstPlace(accountOf(c))
    const at = (id: string) => elsewhere.get(`${product.id} ${variantId} ${id}`) ?? 0
    const others = places.filter(({id}) => id !== first.id)
    const away = others.reduce((sum, {id}) => sum + at(id), 0)
    const free = Math.max(0, heldOf(product, variantId).stock ?? 0)
    return places.map(({id: locationId}) => {
      const isFirst = locationId === first.id
      const [available, committed] = isFirst ? [free - away, promised] : [at(locationId), 0]
      return {variantId, locationId, onHand: available + committed, committed, available}
    })
  }

  interface Change {
    product: Product
    variantId?: string
    locationId: string
    delta: number
    reason?: string
  }

  /** More or less of a thing in one place. */
  function change(
    c: Context<Signed>,
    {product, variantId, locationId, delta, reason = ''}: Change,
  ) {
    if (!Number.isInteger(delta)) throw refused('Only whole pieces can be counted')
    const place = ownRow(c, locations, 'Location', locationId)
    const level = levelsOf(c, product, variantId).find(one => one.locationId === place.id)
    if ((level?.available ?? 0) + delta < 0) throw refused('There are not so many')
    const held = heldOf(product, variantId)
    held.stock = Math.max(0, held.stock ?? 0) + delta
    if (place.id !== firstPlace(accountOf(c)).id) put(product, variantId, place.id, delta)
    if (product.status === 'sold_out' && held.stock > 0) product.status = 'active'
    const createdAt = new Date().toISOString()
    const about = {productId: product.id, quantityDelta: delta, reason, createdAt}
    adjustments.add(accountOf(c), {id: `adjustment-${randomUUID()}`, ...about})
  }

  function put(product: Product, variantId: string | undefined, place: string, delta: number) {
    const key = `${product.id} ${variantId} ${place}`
    elsewhere.set(key, (elsewhere.get(key) ?? 0) + delta)
  }

  /** What lies at the first place is what lies nowhere else: it moves with no mark. */
  function stayPut(did: string, before: string, now: string) {
    const places = locations.of(did).filter(({id}) => id !== before)
    for (const product of market.products.values()) {
      if (product.sellerDid !== did) continue
      for (const {id, stock = 0} of product.variants.length
        ? product.variants
        : [{id: undefined, stock: product.stock}]) {
        const at = (place: string) => elsewhere.get(`${product.id} ${id} ${place}`) ?? 0
        const away = places.reduce((sum, place) => sum + at(place.id), 0)
        put(product, id, before, Math.max(0, stock) - away - at(before))
        elsewhere.delete(`${product.id} ${id} ${now}`)
      }
    }
  }

  // There is always one default; a new one takes the mark from the old.
  const markFirst = (did: string, chosen: InventoryLocation) => {
    if (!chosen.isDefault) return
    const before = locations.of(did).find(one => one.isDefault && one !== chosen)
    if (before) stayPut(did, before.id, chosen.id)
    for (const one of locations.of(did)) one.isDefault = one.id === chosen.id
  }
  app.post('/locations', async (c, next) => {
    await next()
    markFirst(accountOf(c), locations.of(accountOf(c))[0])
  })
  app.patch('/locations/:id', async c => {
    const place = ownRow(c, locations, 'Location')
    const changes = given(await jsonBody(c), LOCATION)
    if (place.isDefault && changes.isDefault === false) throw refused('One has to be the first')
    Object.assign(place, changes)
    markFirst(accountOf(c), place)
    return ok(c, place)
  })
  app.delete('/locations/:id', async (c, next) => {
    if (ownRow(c, locations, 'Location').isDefault) throw refused('This is where things lie')
    return next()
  })
  keepRows(app, '/locations', {shelf: locations, what: 'Location', fields: LOCATION})

  app.get('/levels/:product', c => {
    const product = ownProduct(c, c.req.param('product'))
    const chosen = queryOf(c).textOr('variantId', undefined)
    const all = product.variants.length ? product.variants.map(({id}) => id) : [undefined]
    const wanted = chosen ? [chosen] : all
    return ok(
      c,
      wanted.flatMap(variantId => levelsOf(c, product, variantId)),
    )
  })

  app.put('/levels/:product', async c => {
    const body = await jsonBody(c)
    const product = ownProduct(c, c.req.param('product'))
    const variantId = body.textOr('variantId', undefined)
    const locationId = body.text('locationId')
    const level = levelsOf(c, product, variantId).find(one => one.locationId === locationId)
    const delta = body.number('onHand') - (level?.onHand ?? 0)
    change(c, {product, variantId, locationId, delta, reason: 'Counted'})
    return ok(c)
  })

  app.post('/adjust', async c => {
    const body = await jsonBody(c)
    const delta = body.number('quantityDelta')
    if (!delta) throw refused('Nothing would change')
    change(c, {
      product: ownProduct(c, body.text('productId')),
      delta,
      variantId: body.textOr('variantId', undefined),
      locationId: body.textOr('locationId', firstPlace(accountOf(c)).id),
      reason: body.textOr('reason', undefined),
    })
    return ok(c)
  })

  app.post('/transfer', async c => {
    const body = await jsonBody(c)
    const product = ownProduct(c, body.text('productId'))
    const variantId = body.textOr('variantId', undefined)
    const [from, to] = ['fromLocationId', 'toLocationId'].map(
      name => ownRow(c, locations, 'Location', body.text(name)).id,
    )
    const quantity = body.number('quantity')
    if (from === to || !Number.isInteger(quantity) || quantity < 1) throw refused('Check the move')
    const level = levelsOf(c, product, variantId).find(one => one.locationId === from)
    if ((level?.available ?? 0) < quantity) throw refused('There are not so many')
    const first = firstPlace(accountOf(c)).id
    if (from !== first) put(product, variantId, from, -quantity)
    if (to !== first) put(product, variantId, to, quantity)
    return ok(c)
  })

  app.get('/adjustments', c => {
    const product = queryOf(c).textOr('productId', '')
    const mine = adjustments.of(accountOf(c))
    return ok(
      c,
      mine.filter(({productId}) => !product || productId === product),
    )
  })

  const LOW = 5
  const countedOf = (did: string) =>
    market
      .onShow()
      .filter(({sellerDid}) => sellerDid === did)
      .filter(product => (productView(world, product).stock ?? -1) >= 0)
  const stockOf = (product: Product) => productView(world, product).stock ?? 0
  const runsLow = (product: Product, most = LOW) =>
    stockOf(product) <= most && !isOnlyOne(productView(world, product))

  app.get('/low-stock', c => {
    const most = queryOf(c).number('threshold', LOW)
    const found = countedOf(accountOf(c)).filter(product => runsLow(product, most))
    return ok(
      c,
      found.map(product => productView(world, product)),
    )
  })

  app.get('/dashboard', c => {
    const counted = countedOf(accountOf(c))
    const values = new Map<string, number>()
    for (const product of counted) {
      const {currency} = product
      const forms = product.variants.length ? product.variants : [{id: undefined, stock: undefined}]
      const value = forms.reduce((sum, {id: variantId, stock}) => {
        const quantity = Math.max(0, stock ?? product.stock ?? 0)
        return sum + amountOf({product, variantId, quantity})
      }, 0)
      values.set(currency, (values.get(currency) ?? 0) + value)
    }
    return ok(c, {
      products: market.onShow().filter(({sellerDid}) => sellerDid === accountOf(c)).length,
      lowStock: counted.filter(one => stockOf(one) > 0 && runsLow(one)).length,
      outOfStock: counted.filter(one => stockOf(one) === 0).length,
      stockValue: [...values].map(([currency, amount]) => ({amount, currency})),
    })
  })

  return app
}
