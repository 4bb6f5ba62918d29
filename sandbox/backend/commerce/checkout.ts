import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {answerAnew} from '../../http/once'
import type {World} from '../../world/world'
import {foodCheckout} from '../food/checkout'
import {noteOrigin} from './attribution'
import {linesOf, thingsOf} from './basket'
import {awaitPayment, paymentOf, replaceWaiting} from './card-orders'
import {countUse, reductionOf} from './discounts'
import {refused} from './requests'
import {
  addressOf,
  checkPayment,
  placeOrders,
  takesCards,
  takesCash,
  type Wanted,
  wantedOf,
} from './selling'
import {parcelOf, rateNameOf, ratesFor} from './shipping'

/**
 * Where things become orders. The request's `requestKey` makes a repeated order one: all paths here are
 * watched for it (see `onceForEachKey`).
 */
export function checkout(world: World) {
  const {market} = world
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/capabilities', c => {
    const lines = linesOf(world, c.get('did'))
    const things = lines.map(line => wantedOf(world, line).product)
    const blocking = lines[things.findIndex(product => !takesCash(world, product))]
    const isOneCurrency = new Set(things.map(({currency}) => currency)).size < 2
    const card = isOneCurrency && things.every(product => takesCards(world, product))
    return ok(c, {card, cod: !blocking, codBlockedBy: blocking?.id ?? null})
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    if (body.has('items')) return foodCheckout(world, c, body)
    const wanted = wantedOf(world, {
      productId: body.text('productId'),
      variantId: body.textOr('variantId', undefined),
      quantity: body.number('quantity', 1),
    })
    replaceWaiting(world, c.get('did'), [wanted])
    const terms = termsOf(world, c.get('did'), body, [wanted])
    // Nobody chooses a way of delivery here.
    const [cheapest] = ratesFor(world, [wanted], String(terms.shippingAddress.country))
    const extra = () => cheapest?.rateAmount ?? 0
    const shippingRateName = cheapest && rateNameOf(c, cheapest)
    const orders = placeOrders(world, [wanted], {...terms, extra, shippingRateName})
    noteOrigin(world, orders, body)
    const [{id: orderId, orderNumber, total, currency, paymentMethod}] = orders
    const placed = {orderId, orderNumber, total, currency}
    if (paymentMethod === 'cod') return ok(c, placed)
    const waiting = awaitPayment(world, {orders})
    answerAnew(c, again => ok(again, {...placed, ...paymentOf(world, waiting)}))
    return ok(c, {...placed, ...paymentOf(world, waiting)})
  })

  app.post('/bulk', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const {ids, things} = thingsOf(world, did, body)
    const terms = termsOf(world, did, body, things)
    const reduction = reductionOf(world, body.textOr('discountCode', ''), things, did)
    if (reduction && !reduction.valid) throw refused(reduction.message, 'DISCOUNT_INVALID')
    const parcel = parcelOf(things)
    const rate = deliveryOf(world, body, things)
    const extra = (wanted: Wanted) =>
      (wanted === parcel ? (rate?.rateAmount ?? 0) : 0) - (reduction?.shares.get(wanted) ?? 0)
    replaceWaiting(world, did, things)
    const shippingRateName = rate && rateNameOf(c, rate)
    const orders = placeOrders(world, things, {...terms, extra, shippingRateName})
    noteOrigin(world, orders, body)
    const placed = {orders: orders.map(({id, total, currency}) => ({id, total, currency}))}
    const discount = reduction?.discount
    if (terms.paymentMethod === 'stripe') {
      const waiting = awaitPayment(world, {orders, lineIds: ids, discount})
      answerAnew(c, again => ok(again, {...placed, ...paymentOf(world, waiting)}))
      return ok(c, {...placed, ...paymentOf(world, waiting)})
    }
    if (discount) countUse(discount, did)
    for (const id of ids) market.baskets.remove(id)
    return ok(c, placed)
  })

  return app
}

function termsOf(world: World, buyerDid: string, body: Fields, things: Wanted[]) {
  return {
    buyerDid,
    paymentMethod: checkPayment(world, body.text('paymentMethod'), things),
    shippingAddress: addressOf(body, things),
    guestEmail: body.textOr('buyerEmail', undefined),
  }
}

function deliveryOf(world: World, body: Fields, things: Wanted[]) {
  const id = body.textOr('shippingRateId', '')
  if (!id) return
  const country = String(body.record('shippingAddress').country)
  const rate = ratesFor(world, things, country).find(one => one.id === id)
  if (!rate) throw refused('Choose how it should be sent', 'RATE_UNKNOWN')
  return rate
}
