import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Subscription} from '../../world/market/market'
import type {World} from '../../world/world'
import {given, ownRow} from './requests'
import {checkWanted, wantedOf} from './selling'
import {productView} from './views'

const MONTH = 30 * 24 * 3600_000

/** What each step asks for, and gives. */
const STEPS: Record<string, [from: Subscription['status'][], to: Subscription['status']]> = {
  cancel: [['active', 'paused', 'past_due'], 'cancelled'],
  pause: [['active'], 'paused'],
  unpause: [['paused'], 'active'],
  resume: [['cancelled', 'past_due'], 'active'],
}

/** Things that come again and again. */
export function subscriptions(world: World) {
  const {market} = world
  const shelf = market.subscriptions
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const sellerNameOf = ({productId}: Subscription) => {
    const product = market.products.get(productId ?? '')
    const {sellerName, sellerDisplayName} = product ? productView(world, product) : {}
    return sellerName ?? sellerDisplayName
  }

  app.get('/buyer', c => {
    const status = queryOf(c).textOr('status', '')
    return ok(
      c,
      shelf
        .of(c.get('did'))
        .filter(one => !status || one.status === status)
        .map(one => ({...one, sellerName: sellerNameOf(one)})),
    )
  })

  app.get('/seller', c =>
    ok(
      c,
      shelf
        .all()
        .filter(({productId}) => market.products.get(productId)?.sellerDid === c.get('did')),
    ),
  )

  app.post('/', async c => {
    const productId = (await jsonBody(c)).text('productId')
    const wanted = wantedOf(world, {productId, quantity: 1})
    checkWanted(c.get('did'), wanted)
    const {title, images, price, currency} = wanted.product
    return ok(
      c,
      shelf.add(c.get('did'), {
        id: `subscription-${randomUUID()}`,
        productId,
        productTitle: title,
        productImage: images[0],
        price,
        currency,
        interval: 'month',
        status: 'active',
        nextAt: new Date(Date.now() + MONTH).toISOString(),
      }),
    )
  })

  app.patch('/:id', async c => {
    const subscription = ownRow(c, shelf, 'Subscription')
    return ok(
      c,
      Object.assign(subscription, given(await jsonBody(c), {interval: 'text', nextAt: 'text'})),
    )
  })

  for (const [step, [from, to]] of Object.entries(STEPS)) {
    app.post(`/:id/${step}`, c => {
      const subscription = ownRow(c, shelf, 'Subscription')
      if (!from.includes(subscription.status)) {
        const message = `A subscription that is ${subscription.status} can’t do this`
        throw new BackendError(409, message, 'NO_SUCH_STEP')
      }
      // A payment that failed is put right on the processor's page.
      if (step === 'resume' && subscription.status === 'past_due') {
        return ok(c, {...subscription, url: 'https://cards.example/subscription'})
      }
      const product = market.products.get(subscription.productId ?? '')
      if (to === 'active' && (!product || product.status === 'archived')) {
        throw new BackendError(409, 'This is no longer on sale', 'UNAVAILABLE')
      }
      subscription.status = to
      return ok(c, subscription)
    })
  }

  return app
}
