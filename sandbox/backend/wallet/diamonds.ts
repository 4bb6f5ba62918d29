import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {ownRow, refused} from '../commerce/requests'
import {purseOf} from './purse'

export const USD_A_DIAMOND = 0.005
const LEAST = 1000

function methodIn(body: Fields) {
  const paymentMethod = body.text('paymentMethod')
  const paymentDetails = body.record('paymentDetails')
  const needed =
    {paypal: ['email'], bank_transfer: ['accountHolderName', 'bankName']}[paymentMethod] ?? []
  if (needed.some(name => !String(paymentDetails[name] ?? '').trim())) {
    throw refused('Say where the money should go')
  }
  return {paymentMethod, paymentDetails}
}

/** What diamonds, earned with gifts, are paid out for. */
export function diamondPayouts(world: World) {
  const purse = purseOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/balance', c =>
    ok(c, {
      availableDiamonds: purse.walletOf(c.get('did')).diamonds,
      minimumPayout: LEAST,
      minimumPayoutUsd: LEAST * USD_A_DIAMOND,
      conversionRate: USD_A_DIAMOND,
    }),
  )

  app.post('/request', async c => {
    const body = await jsonBody(c)
    const wallet = purse.walletOf(c.get('did'))
    const diamondsAmount = body.number('diamondsAmount')
    methodIn(body)
    if (!Number.isInteger(diamondsAmount) || diamondsAmount < LEAST) {
      throw refused(`${LEAST} diamonds are the least that is paid out`)
    }
    if (diamondsAmount > wallet.diamonds) throw refused('You don’t have so many diamonds')
    wallet.diamonds -= diamondsAmount
    return ok(
      c,
      purse.requests.add(c.get('did'), {
        id: `request-${randomUUID()}`,
        status: 'pending',
        diamondsAmount,
        usdAmount: Math.round(diamondsAmount * USD_A_DIAMOND * 100) / 100,
        createdAt: new Date().toISOString(),
      }),
    )
  })

  app.get('/history', c => {
    const query = queryOf(c)
    const start = query.number('offset', 0)
    const payouts = purse.requests.of(c.get('did')).slice(start, start + query.limit(20))
    return ok(c, {payouts})
  })

  app.delete('/request/:id', c => {
    const request = ownRow(c, purse.requests, 'Request')
    if (request.status !== 'pending') {
      throw new BackendError(409, 'This request can no longer be cancelled', 'TOO_LATE')
    }
    Object.assign(request, {status: 'rejected', adminNotes: 'Cancelled by user'})
    purse.walletOf(c.get('did')).diamonds += request.diamondsAmount
    return ok(c)
  })

  app.get('/settings', c => ok(c, {settings: purse.settings.get(c.get('did'))}))
  app.put('/settings', async c => {
    const settings = methodIn(await jsonBody(c))
    purse.settings.set(c.get('did'), settings)
    return ok(c, {settings})
  })

  return app
}
