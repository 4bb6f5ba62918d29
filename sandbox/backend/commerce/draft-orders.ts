import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Order} from '../../world/market/market'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {missing, ownRow, refused} from './requests'
import {cents} from './selling'

/** Orders that a seller writes down for somebody who ordered by word of mouth. */
export function draftOrders(world: World) {
  const {market} = world
  const shelf = new Shelf<Order>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  let made = 0

  app.get('/', c => ok(c, shelf.of(c.get('did'))))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const product = market.products.get(body.text('productId'))
    if (product?.sellerDid !== c.get('did')) throw missing('Product')
    const quantity = body.number('quantity')
    const total = cents(product.price * quantity - body.number('discountAmount', 0))
    if (!Number.isInteger(quantity) || quantity < 1 || total < 0) throw refused('Check the amounts')
    const number = ++made
    return ok(
      c,
      shelf.add(c.get('did'), {
        ...{id: `draft-order-${number}`, orderNumber: `D${number}`, status: 'pending'},
        ...{sellerDid: product.sellerDid, buyerDid: `did:guest:${number}`},
        ...{productId: product.id, productTitle: product.title, productImage: product.images[0]},
        ...{quantity, total, currency: product.currency, paymentMethod: 'cod'},
        ...{buyerDisplayName: body.textOr('buyerName', undefined)},
        ...{guestEmail: body.textOr('buyerEmail', undefined)},
        ...{buyerNotes: body.textOr('notes', undefined), createdAt: new Date().toISOString()},
      }),
    )
  })

  app.post('/:id/complete', c => {
    const draft = ownRow(c, shelf, 'Draft order')
    shelf.remove(draft.id)
    const order: Order = {...draft, status: 'confirmed', confirmedAt: new Date().toISOString()}
    market.orders.unshift(order)
    return ok(c, order)
  })

  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Draft order').id)
    return ok(c)
  })

  return app
}
