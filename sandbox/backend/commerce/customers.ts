import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {given, missing} from './requests'
import {cents} from './selling'
import {personOf} from './views'

const SEGMENTS = ['new', 'returning', 'loyal', 'vip', 'at_risk', 'churned']

/** Who bought from a seller. */
export function customers(world: World) {
  const notes = new Map<string, object>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const of = (seller: string) => {
    const sales = world.market.orders.filter(({sellerDid}) => sellerDid === seller)
    return [...new Set(sales.map(({buyerDid}) => buyerDid))].map(id => {
      const its = sales.filter(({buyerDid}) => buyerDid === id)
      const {displayName, handle, avatar} = personOf(world, id)
      const totalSpent = cents(its.reduce((sum, {total}) => sum + total, 0))
      const segment = its.length > 2 ? 'loyal' : its.length > 1 ? 'returning' : 'new'
      const {createdAt: lastOrderAt, currency} = its[0]
      return {
        ...{id, displayName, handle, avatar, orderCount: its.length, totalSpent, currency},
        ...{lastOrderAt, segment, tags: [] as string[], ...notes.get(`${seller} ${id}`)},
      }
    })
  }
  const segmentsOf = (seller: string) => {
    const all = of(seller)
    const counts = SEGMENTS.map(name => [name, all.filter(({segment}) => segment === name).length])
    return Object.fromEntries(counts) as Record<string, number>
  }

  app.get('/', c => {
    const query = queryOf(c)
    const [search, segment] = [
      query.textOr('search', '').toLowerCase(),
      query.textOr('segment', ''),
    ]
    const limit = query.limit(20)
    const start = (query.number('page', 1) - 1) * limit
    const found = of(c.get('did')).filter(
      one =>
        `${one.displayName} ${one.handle}`.toLowerCase().includes(search) &&
        (!segment || segment === 'all' || one.segment === segment),
    )
    return ok(c, {customers: found.slice(start, start + limit), segments: segmentsOf(c.get('did'))})
  })

  app.get('/segments', c => ok(c, segmentsOf(c.get('did'))))

  const named = (seller: string, id: string) => {
    const found = of(seller).find(one => one.id === id)
    if (!found) throw missing('Customer')
    return found
  }
  app.get('/:id', c => ok(c, named(c.get('did'), c.req.param('id'))))
  app.patch('/:id', async c => {
    const [seller, {id}] = [c.get('did'), c.req.param()]
    named(seller, id)
    notes.set(`${seller} ${id}`, {
      ...notes.get(`${seller} ${id}`),
      ...given(await jsonBody(c), {tags: 'texts', notes: 'text'}),
    })
    return ok(c, named(seller, id))
  })

  return app
}
