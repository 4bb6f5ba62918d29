import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {refused} from './requests'
import {cents} from './selling'
import {productView} from './views'

const DAY = 24 * 3600_000
const STEPS = ['page_view', 'product_view', 'add_to_cart', 'begin_checkout', 'purchase']
/** For one purchase, so many get as far as each step. */
const USUAL = [48, 21, 6, 2, 1]

/** A shop's figures, which only its seller gets. */
export function analytics(world: World) {
  const {market} = world
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const salesOf = (did: string, days: number) =>
    market.orders.filter(
      ({sellerDid, status, createdAt}) =>
        sellerDid === did &&
        status !== 'cancelled' &&
        Date.parse(createdAt) > Date.now() - days * DAY,
    )

  app.post('/events', async c => {
    const body = await jsonBody(c)
    const name = body.text('eventType')
    if (!STEPS.includes(name)) throw refused(`Unknown event "${name}"`)
    const sellerDid = body.text('sellerDid')
    body.text('productId')
    body.text('source')
    market.events.push({sellerDid, name, at: Date.now()})
    return ok(c)
  })

  app.get('/funnel', c => {
    const did = c.get('did')
    const days = queryOf(c).number('days', 30)
    const sales = salesOf(did, days).length
    const counts = STEPS.map((step, index) => {
      const seen = market.events.filter(({sellerDid, name}) => sellerDid === did && name === step)
      return sales * USUAL[index] + seen.length
    })
    const funnel = STEPS.map((name, index) => ({
      name,
      count: counts[index],
      overallRate: counts[0] ? cents((counts[index] / counts[0]) * 100) : 0,
    }))
    return ok(c, {funnel})
  })

  app.get('/revenue', c => {
    const days = queryOf(c).number('days', 30)
    const sales = salesOf(c.get('did'), days)
    const sum = (some: typeof sales) => cents(some.reduce((all, {total}) => all + total, 0))
    const daily = Array.from({length: days}, (_, index) => {
      const date = new Date(Date.now() - (days - 1 - index) * DAY).toISOString().slice(0, 10)
      const its = sales.filter(({createdAt}) => createdAt.startsWith(date))
      return {date, revenue: sum(its), total: sum(its), orders: its.length}
    })
    const totals = {total: sum(sales), orders: sales.length}
    return ok(c, {period: `${days}d`, totals, daily})
  })

  /** The days until now, and as many before them. */
  app.get('/revenue-compare', c => {
    const days = queryOf(c).number('days', 30)
    const [now, both] = [days, 2 * days].map(span =>
      salesOf(c.get('did'), span).reduce((all, {total}) => all + total, 0),
    )
    const previous = {totalRevenue: cents(both - now)}
    return ok(c, {current: {totalRevenue: cents(now)}, previous})
  })

  app.get('/top-products', c => {
    const mine = market.onShow().filter(({sellerDid}) => sellerDid === c.get('did'))
    const best = mine.toSorted((a, b) => b.saleCount - a.saleCount)
    return ok(
      c,
      best.slice(0, queryOf(c).limit(10)).map(product => productView(world, product)),
    )
  })

  app.get('/attribution', c => {
    const sales = salesOf(c.get('did'), queryOf(c).number('days', 30))
    const total = cents(sales.reduce((all, one) => all + one.total, 0))
    return ok(c, {content: [], days: [], revenueBySource: [{source: 'app', total}]})
  })

  app.post('/attribution', async c => {
    await jsonBody(c)
    return ok(c)
  })

  return app
}
