import {Hono} from 'hono'
import {currencyOfCountry} from '@/lib/currency/countries'
import {shopCurrencyOf} from '@/lib/listings/rules'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {purseOf} from '../wallet/purse'
import {cents} from './selling'

const LOST = ['cancelled', 'refunded', 'payment_failed', 'dispute_lost']
const TO_DO = ['pending', 'paid', 'confirmed', 'received', 'preparing', 'ready']

const own = (world: World) => {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  return app
}

/** Today's sales, and card money that waits for its order to be finished. */
export function salesSummary(world: World) {
  const sum = (some: {total: number}[]) => cents(some.reduce((all, {total}) => all + total, 0))
  return own(world).get('/', c => {
    const today = new Date().toISOString().slice(0, 10)
    const did = c.get('did')
    const store = world.market.storeOf(did)
    const country = store?.country || store?.sellerCountry
    const currency = shopCurrencyOf(store) ?? currencyOfCountry(country) ?? 'MAD'
    const mine = world.market.orders.filter(({sellerDid}) => sellerDid === did)
    // Amounts of other currencies are never added to these.
    const sales = mine.filter(one => one.currency === currency && !LOST.includes(one.status))
    const held = sales.filter(
      ({paymentMethod, status}) => paymentMethod === 'stripe' && status !== 'completed',
    )
    const since = (start: string) => sum(sales.filter(({createdAt}) => createdAt >= start))
    return ok(c, {
      ...{todayRevenue: since(today), month_revenue: since(today.slice(0, 7)), currency},
      pending_orders: mine.filter(({status}) => TO_DO.includes(status)).length,
      escrow: {availableAmount: sum(held)},
    })
  })
}

/** The seller's account with the card processor. */
export function stripe(world: World) {
  const app = own(world)
  app.get('/status', c => {
    const store = world.market.storeOf(c.get('did'))
    const onboardingComplete = Boolean(store?.stripeOnboardingComplete)
    return ok(c, {connected: Boolean(store?.stripeAccountId), onboardingComplete})
  })
  app.post('/onboarding', c => ok(c, {url: 'https://cards.example/onboarding'}))
  return app
}

/** What the seller pays the platform for. */
export const subscription = (world: World) => own(world).get('/', c => ok(c, {plan: 'free'}))

export function storeHealth(world: World) {
  const score = (did: string) => (world.market.storeOf(did) ? 86 : 0)
  const app = own(world)
  app.get('/', c => ok(c, {score: score(c.get('did'))}))
  app.post('/compute', c => ok(c, {score: score(c.get('did'))}))
  return app
}

/** Whether the seller has shown who they are. A check that was begun takes until a test ends it. */
export function kyc(world: World) {
  const {identities} = purseOf(world)
  const app = own(world)
  app.get('/', c => ok(c, {status: identities.get(c.get('did')) ?? 'not_started'}))
  app.post('/start', c => {
    identities.set(c.get('did'), 'pending')
    return ok(c, {url: 'https://cards.example/identity'})
  })
  return app
}

export const pay = (world: World) =>
  own(world).post('/charge', async c => {
    await jsonBody(c)
    return ok(c, {status: 'succeeded'})
  })
