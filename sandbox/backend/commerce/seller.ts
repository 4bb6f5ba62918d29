import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {purseOf} from '../wallet/purse'
import {cents} from './selling'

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
    const sales = world.market.orders.filter(
      ({sellerDid, status}) => sellerDid === c.get('did') && status !== 'cancelled',
    )
    const held = sales.filter(
      ({paymentMethod, status}) => paymentMethod === 'stripe' && status !== 'completed',
    )
    const todayRevenue = sum(sales.filter(({createdAt}) => createdAt.startsWith(today)))
    return ok(c, {todayRevenue, escrow: {availableAmount: sum(held)}})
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
