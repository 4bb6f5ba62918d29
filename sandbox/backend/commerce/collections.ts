import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {given, missing, ownRow} from './requests'
import {productView} from './views'

/** Some things of a shop, under one name. */
export function collections(world: World) {
  const {market} = world
  const shelf = market.collections
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  const shown = (ids: string[]) => market.onShow().filter(({id}) => ids.includes(id))
  const view = ({productIds, ...told}: ReturnType<typeof shelf.all>[number]) => ({
    ...told,
    productCount: shown(productIds).length,
  })

  app.get('/', c => {
    const seller = queryOf(c).textOr('seller', '') || accountOf(c)
    return ok(c, shelf.of(seller).toReversed().map(view))
  })

  app.get('/:id/products', c => {
    const found = shelf.get(c.req.param('id'))
    if (!found) throw missing('Collection')
    return ok(
      c,
      shown(found.row.productIds).map(product => productView(world, product)),
    )
  })

  app.post('/', async c => {
    const id = `collection-${randomUUID()}`
    const name = (await jsonBody(c)).text('name')
    return ok(c, view(shelf.add(accountOf(c), {id, name, productIds: []})))
  })

  app.patch('/:id', async c => {
    const collection = ownRow(c, shelf, 'Collection')
    const changes = given(await jsonBody(c), {name: 'text', coverImage: 'text'})
    return ok(c, view(Object.assign(collection, changes)))
  })

  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Collection').id)
    return ok(c)
  })

  app.post('/:id/products', async c => {
    const collection = ownRow(c, shelf, 'Collection')
    const id = (await jsonBody(c)).text('productId')
    if (market.products.get(id)?.sellerDid !== accountOf(c)) throw missing('Product')
    collection.productIds = [...new Set([...collection.productIds, id])]
    return ok(c, view(collection))
  })

  app.delete('/:id/products/:product', c => {
    const collection = ownRow(c, shelf, 'Collection')
    const {product} = c.req.param()
    collection.productIds = collection.productIds.filter(id => id !== product)
    return ok(c, view(collection))
  })

  return app
}
