import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {InventoryLocation} from '@/lib/api/mirvak/commerce/inventory'
import {accountOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {keepRows, missing, refused} from './requests'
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

/** Where a seller's things lie. This world keeps one number for each thing, wherever it lies. */
export function inventory(world: World) {
  const {market} = world
  const locations = new Shelf<InventoryLocation>()
  const adjustments = new Shelf<{
    id: string
    productId: string
    quantityDelta: number
    reason: string
    createdAt: string
  }>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  for (const {sellerDid, address, city, country} of market.stores) {
    const place = {name: 'Shop', address, city, country, isDefault: true}
    locations.add(sellerDid, {id: `location-${sellerDid.slice(-6)}`, ...place})
  }
  const stockOf = (c: Context<Signed>, productId: string, variantId: string | undefined) => {
    const product = market.products.get(productId)
    if (product?.sellerDid !== accountOf(c)) throw missing('Product')
    const variant = product.variants.find(({id}) => id === variantId)
    if (variantId && !variant) throw missing('Variant')
    return variant ?? product
  }
  const change = async (c: Context<Signed>, quantityDelta: (body: Fields) => number) => {
    const body = await jsonBody(c)
    const productId = body.text('productId')
    const held = stockOf(c, productId, body.textOr('variantId', undefined))
    const delta = quantityDelta(body)
    const left = (held.stock ?? 0) + delta
    if (!Number.isInteger(left) || left < 0) throw refused('There are not so many')
    held.stock = left
    const createdAt = new Date().toISOString()
    const about = {productId, quantityDelta: delta, reason: body.textOr('reason', ''), createdAt}
    adjustments.add(accountOf(c), {id: `adjustment-${randomUUID()}`, ...about})
    return ok(c)
  }

  keepRows(app, '/locations', {shelf: locations, what: 'Location', fields: LOCATION})

  app.get('/levels/:product', c => {
    const variantId = queryOf(c).textOr('variantId', undefined)
    const onHand = stockOf(c, c.req.param('product'), variantId).stock ?? 0
    const [{id: locationId}] = locations.of(accountOf(c))
    return ok(c, [{variantId, locationId, onHand, committed: 0, available: onHand}])
  })
  app.put('/levels/:product', async c => {
    const body = await jsonBody(c)
    const held = stockOf(c, c.req.param('product'), body.textOr('variantId', undefined))
    held.stock = body.number('onHand')
    return ok(c)
  })
  app.post('/adjust', c => change(c, body => body.number('quantityDelta')))
  app.post('/transfer', c =>
    change(c, body => {
      body.number('quantity')
      return 0
    }),
  )
  app.get('/adjustments', c => {
    const product = queryOf(c).textOr('productId', '')
    const mine = adjustments.of(accountOf(c))
    return ok(
      c,
      mine.filter(({productId}) => !product || productId === product),
    )
  })

  const countedOf = (did: string) =>
    market.onShow().filter(({sellerDid, stock = -1}) => sellerDid === did && stock >= 0)
  app.get('/low-stock', c => {
    const most = queryOf(c).number('threshold', 5)
    const found = countedOf(accountOf(c)).filter(({stock = 0}) => stock <= most)
    return ok(
      c,
      found.map(product => productView(world, product)),
    )
  })
  app.get('/dashboard', c => {
    const counted = countedOf(accountOf(c))
    const soldOut = counted.filter(({stock}) => stock === 0).length
    const pieces = counted.reduce((sum, {stock = 0}) => sum + stock, 0)
    return ok(c, {products: counted.length, soldOut, pieces})
  })

  return app
}
