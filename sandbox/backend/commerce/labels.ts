import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {accountOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {ownProduct} from './product-of'
import {missing, refused} from './requests'

/** A change to several products at once, by what it changes. */
const CHANGES: Record<string, (body: Fields, product: Product) => Partial<Product>> = {
  status: body => ({status: body.text('status') as Product['status']}),
  prices: (body, {price}) => ({
    price: body.has('price')
      ? body.number('price')
      : Math.round(price * (100 + body.number('percent'))) / 100,
  }),
  stock: body => ({stock: body.number('stock')}),
  category: body => ({category: body.text('category')}),
  labels: body => ({labels: body.texts('labels')}),
}

/** The words by which sellers sort their products, and changes to many of them. */
export function labels(world: World) {
  const app = new Hono<Signed>()

  app.get('/:id/labels', c => ok(c, ownProduct(world, c).labels))

  app.put('/:id/labels', async c => {
    const product = ownProduct(world, c)
    product.labels = (await jsonBody(c)).texts('labels')
    return ok(c, product.labels)
  })

  app.patch('/:id/affiliate', async c => {
    ownProduct(world, c)
    return ok(c, (await jsonBody(c)).all)
  })

  app.post('/bulk/:change', async c => {
    const body = await jsonBody(c)
    const change = CHANGES[c.req.param('change')]
    if (!change) throw missing('Change')
    const things = body.texts('productIds').map(id => world.market.products.get(id))
    if (things.some(product => product?.sellerDid !== accountOf(c))) throw missing('Product')
    if (!things.length) throw refused('Choose what to change')
    for (const product of things) Object.assign(product!, change(body, product!))
    return ok(c)
  })

  return app
}

export function labelSuggestions(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/suggest', c => {
    const start = plainText(queryOf(c).text('q'))
    const mine = [...world.market.products.values()].filter(
      ({sellerDid}) => sellerDid === c.get('did'),
    )
    const all = [...new Set(mine.flatMap(product => product.labels))]
    return ok(
      c,
      all.filter(label => plainText(label).startsWith(start)),
    )
  })
  return app
}
