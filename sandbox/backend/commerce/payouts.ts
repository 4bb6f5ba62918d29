import {type Context, Hono} from 'hono'
import type {Payout, PayoutMethod} from '@/lib/api/mirvak/commerce/payouts'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {forbidden, refused} from './requests'
import {cents} from './selling'

const DAY = 24 * 3600_000
const METHODS = [
  ...['bank_transfer', 'wise', 'western_union', 'moneygram', 'cash'],
  ...['other', 'mobile_money', 'hawala'],
]

/** What the platform owes a seller. */
export function payouts(world: World) {
  const {market} = world
  const shelf = new Shelf<Payout>()
  const methods = new Map<string, PayoutMethod>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  /** Card money of finished orders, less what was asked for. */
  const balances = (did: string) => {
    const sales = market.orders.filter(
      ({sellerDid, status, paymentMethod}) =>
        sellerDid === did && paymentMethod === 'stripe' && status === 'completed',
    )
    return [...new Set(sales.map(({currency = 'MAD'}) => currency))].map(currency => {
      const owed = sales
        .filter(sale => sale.currency === currency)
        .reduce((sum, {total}) => sum + total, 0)
      const its = shelf.of(did).filter(payout => payout.currency === currency)
      const asked = its.reduce((sum, {amount}) => sum + amount, 0)
      const nextPaymentOn = new Date(Date.now() + 5 * DAY).toISOString().slice(0, 10)
      const rest = cents(owed - asked)
      return {
        currency,
        owed: rest,
        available: rest,
        inFlight: asked,
        paid: 0,
        nextPaymentOn,
        payouts: its,
      }
    })
  }
  const ask = async (c: Context<Signed>, method: string) => {
    const body = await jsonBody(c)
    const [first] = balances(c.get('did'))
    const [amount, currency] = [body.number('amount'), body.textOr('currency', first?.currency)]
    const balance = balances(c.get('did')).find(one => one.currency === currency)
    if (!balance || !(amount > 0) || amount > balance.available) {
      throw refused('There is not so much to pay out')
    }
    const requestedAt = new Date().toISOString()
    const id = `payout-${shelf.all().length + 1}`
    const payout = {id, amount, currency: balance.currency, status: 'pending' as const, method}
    return ok(c, shelf.add(c.get('did'), {...payout, requestedAt, date: requestedAt}))
  }

  app.get('/', c => {
    const query = queryOf(c)
    const start = query.number('offset', 0)
    return ok(c, {
      payouts: shelf.of(c.get('did')).slice(start, start + query.limit(20)),
      byCurrency: balances(c.get('did')),
      settlementMode: 'platform_manual',
    })
  })
  app.post('/request', c => ask(c, 'standard'))
  app.post('/instant', c => ask(c, 'instant'))

  app.get('/method', c => ok(c, methods.get(c.get('did')) ?? {}))
  app.put('/method', async c => {
    const body = await jsonBody(c)
    if (!METHODS.includes(body.text('methodPreference'))) throw refused('Unknown payout method')
    methods.set(c.get('did'), body.all)
    return ok(c, body.all)
  })
  app.get('/recovery', c => ok(c, {failureCount: 0}))

  /** Nobody of this world runs the platform. */
  app.all('/admin/*', () => {
    throw forbidden('Only for administrators')
  })

  return app
}
