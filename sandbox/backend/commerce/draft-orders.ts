import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {missing, ownRow, refused} from './requests'
import {amountOf, cents, checkWanted, labelOf, takeAgain, wantedOf} from './selling'
import {orderView} from './views'

/** Orders that a seller writes down for somebody who ordered by word of mouth. */
export function draftOrders(world: World) {
  const {market} = world
  const shelf = market.drafts
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  let made = 0

  const wantedIn = ({productId = '', variantId, quantity = 1}: Order) =>
    wantedOf(world, {productId, variantId, quantity})

  app.get('/', c =>
    ok(
      c,
      shelf.of(c.get('did')).map(order => orderView(world, order)),
    ),
  )

  app.post('/', async c => {
    const body = await jsonBody(c)
    const wanted = wantedOf(world, {
      productId: body.text('productId'),
      quantity: body.number('quantity'),
      variantId: body.textOr('variantId', undefined),
    })
    const {product, variantId, quantity} = wanted
    if (product.sellerDid !== c.get('did')) throw missing('Product')
    // The buyer is somebody else, whoever writes it down.
    checkWanted('', wanted)
    const total = cents(amountOf(wanted) - body.number('discountAmount', 0))
    if (total < 0) throw refused('The discount is more than the price')
    const number = ++made
    const label = labelOf(wanted)
    const order: Order = {
      id: `draft-order-${number}`,
      orderNumber: `D${number}`,
      status: 'pending',
      sellerDid: product.sellerDid,
      buyerDid: `did:guest:draft-${number}`,
      productId: product.id,
      variantId,
      productImage: product.images[0],
      productTitle: label ? `${product.title} (${label})` : product.title,
      quantity,
      total,
      currency: product.currency,
      paymentMethod: 'cod',
      deliveryMethod: 'cod',
      fulfillmentType: 'delivery',
      source: 'draft',
      buyerDisplayName: body.textOr('buyerName', undefined),
      guestEmail: body.textOr('buyerEmail', undefined),
      buyerNotes: body.textOr('notes', undefined),
      createdAt: new Date().toISOString(),
    }
    return ok(c, orderView(world, shelf.add(c.get('did'), order)))
  })

  app.post('/:id/complete', c => {
    const draft = ownRow(c, shelf, 'Draft order')
    const wanted = wantedIn(draft)
    checkWanted('', wanted)
    takeAgain(wanted)
    shelf.remove(draft.id)
    const now = new Date().toISOString()
    const order: Order = {...draft, status: 'confirmed', confirmedAt: now, createdAt: now}
    order.orderNumber = String(market.nextOrderNumber++)
    market.orders.unshift(order)
    return ok(c, orderView(world, order))
  })

  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Draft order').id)
    return ok(c)
  })

  return app
}
