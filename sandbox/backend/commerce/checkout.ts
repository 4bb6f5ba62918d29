import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {linesOf, thingsOf} from './basket'
import {reductionOf} from './discounts'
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
import {parcelOf, ratesFor} from './shipping'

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
    const wanted = wantedOf(world, {
      productId: body.text('productId'),
      variantId: body.textOr('variantId', undefined),
      quantity: body.number('quantity', 1),
    })
    const [order] = placeOrders(world, [wanted], termsOf(world, c.get('did'), body, [wanted]))
    const {id: orderId, orderNumber, total, currency} = order
    return ok(c, {orderId, orderNumber, total, currency, ...cardSheet([order])})
  })

  app.post('/bulk', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const {ids, things} = thingsOf(world, did, body)
    const terms = termsOf(world, did, body, things)
    const reduction = reductionOf(world, body.textOr('discountCode', ''), things)
    if (reduction && !reduction.valid) throw refused(reduction.message, 'DISCOUNT_INVALID')
    const [parcel, delivery] = [parcelOf(things), deliveryOf(body, things)]
    const extra = (wanted: Wanted) =>
      (wanted === parcel ? delivery : 0) - (reduction?.shares.get(wanted) ?? 0)
    const orders = placeOrders(world, things, {...terms, extra})
    if (reduction) reduction.discount.usageCount++
    for (const id of ids) market.baskets.remove(id)
    const placed = orders.map(({id, total, currency}) => ({id, total, currency}))
    return ok(c, {orders: placed, ...cardSheet(orders)})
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

function deliveryOf(body: Fields, things: Wanted[]) {
  const id = body.textOr('shippingRateId', '')
  if (!id) return 0
  const country = String(body.record('shippingAddress').country)
  const rate = ratesFor(things, country).find(one => one.id === id)
  if (!rate) throw refused('Choose how it should be sent', 'RATE_UNKNOWN')
  return rate.rateAmount
}

/** What the phone's card sheet asks for. */
const cardSheet = ([{paymentMethod, buyerDid}]: Order[]) =>
  paymentMethod === 'stripe' && {
    clientSecret: `pi_${randomUUID()}_secret_sandbox`,
    ephemeralKey: `ek_${randomUUID()}`,
    customerId: `cus_${buyerDid.slice(-8)}`,
  }
