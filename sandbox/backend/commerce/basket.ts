import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {missing, ownRow, refused} from './requests'
import {checkWanted, labelOf, priceOf, stockOf, totalsOf, wantedOf} from './selling'
import {productView} from './views'

/** What a buyer has put aside. A thing whose seller took it away is gone from here, too. */
export function linesOf({market}: World, did: string) {
  return market.baskets.of(did).filter(({productId}) => market.products.has(productId))
}

/** The basket's lines that a request names. */
export function thingsOf(world: World, did: string, body: Fields) {
  const ids = body.texts('basketItemIds')
  if (!ids.length) throw refused('The basket is empty', 'EMPTY_BASKET')
  const mine = linesOf(world, did)
  const things = [...new Set(ids)].map(id => {
    const line = mine.find(one => one.id === id)
    if (!line) throw missing('Basket line')
    return wantedOf(world, line)
  })
  return {ids, things}
}

export function basket(world: World) {
  const {baskets} = world.market
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => {
    const items = linesOf(world, c.get('did')).map(line => {
      const wanted = wantedOf(world, line)
      const inItsForm = {price: priceOf(wanted), stock: stockOf(wanted)}
      const product = {...productView(world, wanted.product), ...inItsForm}
      const {id, quantity, variantId} = line
      return {id, quantity, variantId, variantLabel: labelOf(wanted), product}
    })
    return ok(c, {items})
  })

  app.get('/summary', c => {
    const lines = linesOf(world, c.get('did'))
    const itemCount = lines.reduce((sum, {quantity}) => sum + quantity, 0)
    return ok(c, {itemCount, totals: totalsOf(lines.map(line => wantedOf(world, line)))})
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const productId = body.text('productId')
    const variantId = body.textOr('variantId', undefined)
    const before = baskets
      .of(c.get('did'))
      .find(line => line.productId === productId && line.variantId === variantId)
    const isSet = body.textOr('mode', '') === 'set'
    const quantity = body.number('quantity', 1) + (isSet ? 0 : (before?.quantity ?? 0))
    checkWanted(c.get('did'), wantedOf(world, {productId, variantId, quantity}))
    if (before) before.quantity = quantity
    else baskets.add(c.get('did'), {id: `line-${randomUUID()}`, productId, variantId, quantity})
    return ok(c)
  })

  app.patch('/:id', async c => {
    const line = ownRow(c, baskets, 'Basket line')
    const quantity = (await jsonBody(c)).number('quantity')
    checkWanted(c.get('did'), wantedOf(world, {...line, quantity}))
    line.quantity = quantity
    return ok(c)
  })

  app.delete('/:id', c => {
    baskets.remove(ownRow(c, baskets, 'Basket line').id)
    return ok(c)
  })

  return app
}
