import {isFileOrder} from '@/lib/orders/goods'
import {type Intent, processorOf} from '../../outside/card-processor'
import type {Discount, Order} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {countUse} from './discounts'
import {refused} from './requests'
import {cents, checkWanted, enterOrders, giveBack, takeAgain, wantedOf} from './selling'

/** So long an order keeps its pieces for a buyer who is about to pay. */
const KEPT_MS = 30 * 60_000

type Waiting = {
  orders: Order[]
  lineIds: string[]
  discount?: Discount
  intent: Intent
  state: 'open' | 'paid' | 'late' | 'replaced'
}

const waitingIn = perWorld(() => new Set<Waiting>())

/** Currencies that no card is charged in, and how many of the other they are. */
const CHARGED_OTHERWISE: Record<string, {currency: string; rate: number}> = {
  MRU: {currency: 'USD', rate: 0.025},
}

/** What a card is charged, and the question for its owner where that is another currency. */
export function chargeOf(amount: number, currency: string) {
  const other = CHARGED_OTHERWISE[currency]
  if (!other) return {amount, currency}
  const chargeCurrency = other.currency
  const chargeAmount = cents(amount * other.rate)
  const presentment = {displayCurrency: currency, chargeCurrency, chargeAmount}
  return {amount: chargeAmount, currency: chargeCurrency, presentment}
}

const totalOf = (orders: Order[]) => cents(orders.reduce((sum, {total}) => sum + total, 0))

const thingsOf = (world: World, orders: Order[]) =>
  orders.map(({productId = '', variantId, quantity = 1}) =>
    wantedOf(world, {productId, variantId, quantity}),
  )

/** Orders that are made once their card is charged. Until then nobody sees them. */
export function awaitPayment(
  world: World,
  {orders, lineIds = [], discount}: Pick<Waiting, 'orders' | 'discount'> & {lineIds?: string[]},
): Waiting {
  const [{buyerDid: customer, currency = 'MAD'}] = orders
  const intent = processorOf(world).open({
    kind: 'payment',
    customer,
    ...chargeOf(totalOf(orders), currency),
    onSucceeded: () => finish(world, waiting),
  })
  const waiting: Waiting = {orders, lineIds, discount, intent, state: 'open'}
  waitingIn(world).add(waiting)
  // No card is charged nothing.
  if (totalOf(orders)) keepForAWhile(world, waiting)
  else finish(world, waiting)
  return waiting
}

function keepForAWhile(world: World, waiting: Waiting) {
  setTimeout(() => letGo(world, waiting, 'late'), KEPT_MS).unref()
}

function letGo(world: World, waiting: Waiting, state: 'late' | 'replaced') {
  // What is paid stands, also before the news of it.
  if (waiting.state !== 'open' || waiting.intent.status === 'succeeded') return
  waiting.state = state
  for (const order of waiting.orders) giveBack(world, order)
  if (state === 'replaced') waiting.intent.status = 'cancelled'
}

function finish(world: World, waiting: Waiting) {
  const {orders, lineIds, discount, state} = waiting
  if (state === 'late') for (const wanted of thingsOf(world, orders)) takeAgain(wanted)
  waiting.state = 'paid'
  const paidAt = new Date().toISOString()
  for (const order of orders) {
    // Nobody has to do anything for a file.
    const done = {
      status: 'completed',
      confirmedAt: paidAt,
      deliveredAt: paidAt,
      completedAt: paidAt,
    }
    Object.assign(order, {status: 'paid', paidAt}, isFileOrder(order) && done)
  }
  enterOrders(world, orders)
  for (const id of lineIds) world.market.baskets.remove(id)
  if (discount) countUse(discount, orders[0].buyerDid)
}

/** A new order for the same things takes the place of one that is not paid. */
export function replaceWaiting(world: World, buyer: string, things: {product: {id: string}}[]) {
  const ids = new Set(things.map(({product}) => product.id))
  for (const waiting of waitingIn(world)) {
    const isSame = waiting.orders.some(
      ({buyerDid, productId = ''}) => buyerDid === buyer && ids.has(productId),
    )
    if (isSame) letGo(world, waiting, 'replaced')
  }
}

/** What the reply says of the payment, now and whenever its request comes again. */
export function paymentOf(world: World, waiting: Waiting) {
  const {orders, intent, state} = waiting
  if (state === 'replaced') throw refused('This order was replaced by another one', 'ORDER_GONE')
  if (state === 'paid') return {paid: true}
  if (state === 'late') {
    const things = thingsOf(world, orders)
    for (const wanted of things) checkWanted(orders[0].buyerDid, wanted)
    for (const wanted of things) takeAgain(wanted)
    waiting.state = 'open'
    keepForAWhile(world, waiting)
  }
  const {presentment} = chargeOf(totalOf(orders), orders[0].currency ?? 'MAD')
  return {...processorOf(world).secretsOf(intent), presentment, paid: false}
}
