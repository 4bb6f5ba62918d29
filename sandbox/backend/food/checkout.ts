import type {Context} from 'hono'
import {toCents} from '@/lib/food/cents'
import {groupPickBounds} from '@/lib/food/picks'
import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import type {Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {ok, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {Fields, isRecord} from '../../http/fields'
import {answerAnew} from '../../http/once'
import {type Intent, processorOf} from '../../outside/card-processor'
import type {Order} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {missing, refused} from '../commerce/requests'
import {orderView, personOf} from '../commerce/views'
import {tellOfOrder} from '../news'
import {type Dish, type Kitchen, kitchensOf, newId} from './kitchens'

const gone = (message: string, code: string) => new BackendError(409, message, code)

/** A meal becomes an order. Everything that it costs is worked out here. */
export function foodCheckout(world: World, c: Context<Signed>, body: Fields) {
  const kitchens = kitchensOf(world)
  const buyerDid = c.get('did')
  const kitchen = kitchens.of(body.text('sellerDid'))
  if (!kitchen) throw missing('Kitchen')
  if (kitchen.sellerDid === buyerDid) throw refused('You can’t order from yourself', 'OWN_KITCHEN')
  const order = orderOf(world, kitchen, buyerDid, body)
  if (order.paymentMethod === 'cod') {
    world.market.orders.unshift(order)
    tellOfOrder(world, order, 'created', 'seller')
    return ok(c, placed(world, order))
  }
  const unpaid = awaitCard(world, order)
  answerAnew(c, again => ok(again, {...placed(world, order), ...paymentOf(world, unpaid)}))
  return ok(c, {...placed(world, order), ...paymentOf(world, unpaid)})
}

const placed = (world: World, order: Order) => ({
  orderId: order.id,
  orderNumber: order.orderNumber,
  order: orderView(world, order),
})

function orderOf(world: World, kitchen: Kitchen, buyerDid: string, body: Fields): Order {
  const {settings, sellerDid, projectId} = kitchen
  const items = body.list('items').map(item => lineOf(world, kitchen, fieldsOf(item)))
  if (!items.length) throw refused('There is nothing in this order')
  const sum = items.reduce((total, {unit_price, quantity}) => total + unit_price * quantity, 0)
  const fulfillment = wayOf(kitchen, body.text('fulfillment'))
  const isBrought = fulfillment === 'delivery'
  if (isBrought && toCents(sum) < settings.minimum_cents) {
    throw refused('This is less than the kitchen brings', 'BELOW_MINIMUM')
  }
  const address = isBrought ? dropOf(kitchen, fieldsOf(body.all.address)) : undefined
  const scheduled_for = timeOf(world, kitchen, body.textOr('scheduled_for', undefined))
  const tip_cents = body.number('tip_cents', 0)
  if (tip_cents < 0 || (tip_cents && !settings.tips_enabled)) throw refused('No tips here')
  const fee = isBrought ? settings.delivery_fee_cents : 0
  const paymentMethod = body.text('paymentMethod')
  if (paymentMethod !== 'cod' && paymentMethod !== 'stripe') throw refused('Unknown payment method')
  const isCard = paymentMethod === 'stripe'
  if (isCard && !isCardSurfaceEnabled(world.market.storeOf(sellerDid))) {
    throw refused('This kitchen takes no cards', 'STRIPE_NOT_CONFIGURED')
  }
  const {displayName, handle} = personOf(world, buyerDid)
  return {
    id: newId('meal'),
    orderNumber: String(world.market.nextOrderNumber++),
    status: isCard ? 'pending' : 'received',
    sellerDid,
    projectId,
    buyerDid,
    items,
    fulfillment,
    productTitle: items[0].title,
    quantity: 1,
    currency: 'MAD',
    paymentMethod,
    address,
    scheduled_for,
    delivery_fee_cents: fee,
    tip_cents: tip_cents || undefined,
    total: (toCents(sum) + fee + tip_cents) / 100,
    source: body.textOr('source', 'app'),
    createdAt: new Date().toISOString(),
    shippingAddress: {
      name: displayName || handle,
      line1: address?.text ?? '',
      city: '',
      country: 'MA',
      phone: address?.phone ?? world.accounts.get(buyerDid)?.phone ?? '',
    },
  }
}

const fieldsOf = (value: unknown) =>
  new Fields(isRecord(value) ? value : {}, message => refused(message))

function lineOf(world: World, kitchen: Kitchen, item: Fields) {
  const dish = kitchensOf(world).dishOf(kitchen, item.text('product_id'))
  if (!dish) throw missing('Dish')
  const {title, price, product_id} = dish
  if (!dish.available) throw gone(`“${title}” has run out`, 'UNAVAILABLE')
  const quantity = item.number('quantity')
  if (!Number.isInteger(quantity) || quantity < 1) throw refused('Choose how many you would like')
  const modifiers = chosenOf(dish, item.texts('modifiers'))
  const added = modifiers.reduce((cents, {price_delta_cents}) => cents + price_delta_cents, 0)
  const unit_price = (toCents(price) + added) / 100
  const note = item.textOr('note', undefined)
  return {id: newId('line'), product_id, title, quantity, unit_price, modifiers, note}
}

/** The options by their ids, so many of each group as it wants. */
function chosenOf({title, modifier_groups}: Dish, ids: string[]) {
  const known = modifier_groups.flatMap(group => {
    const chosen = group.modifiers.filter(({id}) => ids.includes(id))
    const {min, max} = groupPickBounds(group)
    if (chosen.length < min || chosen.length > max) {
      throw refused(`Choose again what comes with “${title}”`, 'OPTIONS')
    }
    return chosen
  })
  const out = known.find(({available}) => !available)
  if (out) throw gone(`“${out.name}” has run out`, 'UNAVAILABLE')
  if (known.length !== ids.length) throw gone(`“${title}” no longer comes like this`, 'OPTIONS')
  return known.map(({id, name, price_delta_cents}) => ({id, name, price_delta_cents}))
}

function wayOf({settings}: Kitchen, way: string) {
  if (way === 'delivery' && settings.delivery_enabled) return way
  if (way === 'pickup' && settings.pickup_enabled) return way
  throw refused('This kitchen doesn’t do that', 'FULFILLMENT')
}

function dropOf({settings}: Kitchen, address: Fields): Order['address'] {
  const drop = {lat: address.number('lat'), lng: address.number('lng')}
  const {lat, lng, delivery_radius_km: radius} = settings
  if (radius && lat !== undefined && lng !== undefined && kmApart({lat, lng}, drop) > radius) {
    throw refused('This is further than the kitchen delivers', 'TOO_FAR')
  }
  return {
    ...drop,
    text: address.text('text'),
    instructions: address.textOr('instructions', undefined),
    phone: address.textOr('phone', undefined),
  }
}

function timeOf(world: World, kitchen: Kitchen, at?: string) {
  const kitchens = kitchensOf(world)
  if (!at) {
    if (!kitchens.isOpen(kitchen)) throw gone('This kitchen is closed now', 'CLOSED')
    return
  }
  // A time that was on offer a moment ago is still good.
  const isKnown = kitchens.timesOf(kitchen).includes(at) || Date.parse(at) > Date.now() + 60_000
  if (!kitchen.settings.allow_scheduled || !isKnown || !kitchens.isOpen(kitchen, new Date(at))) {
    throw gone('Choose another time', 'TIME_GONE')
  }
  return at
}

type Unpaid = {order: Order; intent: Intent; state: 'open' | 'paid' | 'replaced'}

/** Meals whose card has not been charged yet. */
const unpaidMealsOf = perWorld(() => new Set<Unpaid>())

function awaitCard(world: World, order: Order): Unpaid {
  const all = unpaidMealsOf(world)
  const {buyerDid, sellerDid, total, currency} = order
  for (const before of all) {
    const {order: old, state} = before
    if (state !== 'open' || old.buyerDid !== buyerDid || old.sellerDid !== sellerDid) continue
    // What is paid stands, also before the news of it.
    if (before.intent.status === 'succeeded') continue
    before.state = 'replaced'
    before.intent.status = 'cancelled'
    old.status = 'cancelled'
  }
  const intent = processorOf(world).open({
    kind: 'payment',
    customer: buyerDid,
    amount: total,
    currency,
    onSucceeded() {
      unpaid.state = 'paid'
      Object.assign(order, {status: 'paid', paidAt: new Date().toISOString()})
      if (!world.market.orders.includes(order)) world.market.orders.unshift(order)
      tellOfOrder(world, order, 'created', 'seller')
    },
  })
  const unpaid: Unpaid = {order, intent, state: 'open'}
  all.add(unpaid)
  // Who pays on a page comes back to the order, and finds it waiting there.
  if (kitchensOf(world).paysOnPage) world.market.orders.unshift(order)
  return unpaid
}

function paymentOf(world: World, {order, intent, state}: Unpaid) {
  if (state === 'replaced') throw refused('This order was replaced by another one', 'ORDER_GONE')
  if (state === 'paid') return {paid: true}
  return kitchensOf(world).paysOnPage
    ? {sessionUrl: `https://pay.mirvak.example/meals/${order.id}`}
    : {...processorOf(world).secretsOf(intent), paid: false}
}

/** As if the buyer had paid on the page. */
export function payMeals(world: World) {
  for (const {intent, state} of unpaidMealsOf(world)) {
    if (state !== 'open') continue
    intent.status = 'succeeded'
    intent.onSucceeded()
  }
}

export const storePoint = ({settings: {lat, lng}}: Kitchen): Point | undefined =>
  lat === undefined || lng === undefined ? undefined : {lat, lng}
