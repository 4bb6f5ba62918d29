import {Hono} from 'hono'
import {isToDo} from '@/lib/orders/sale'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {healthOf} from '../reports/shop'
import {purseOf} from '../wallet/purse'
import {currencyAt, dayAgo, salesOf, takingsOf} from './takings'

const own = (world: World) => {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  return app
}

/** Today's sales, and card money that waits for its order to be finished. */
export function salesSummary(world: World) {
  return own(world).get('/', c => {
    const today = dayAgo(0)
    const did = c.get('did')
    const mine = world.market.orders.filter(({sellerDid}) => sellerDid === did)
    const sales = salesOf(world, did)
    const since = (start: string) => takingsOf(sales.filter(({createdAt}) => createdAt >= start))
    return ok(c, {
      todayRevenue: since(today),
      month_revenue: since(today.slice(0, 7)),
      total_revenue: takingsOf(sales),
      currency: currencyAt(world, did),
      total_orders: mine.length,
      pending_orders: mine.filter(isToDo).length,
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
  const app = own(world)
  app.get('/', c => ok(c, healthOf(world, c.get('did'), c)))
  app.post('/compute', c => ok(c, healthOf(world, c.get('did'), c)))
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
