import {Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'

const HOUR = 3600_000

/** News of the own backend: orders and the like. */
export function notifications(world: World) {
  const news = ['amina', 'youssef'].map(name => ({
    id: `news-${name}`,
    did: didOf(name),
    type: 'order.created',
    payload: {buyerDid: didOf('lea'), productTitle: 'Hand-thrown tea bowl'},
    createdAt: new Date(Date.now() - 3 * HOUR).toISOString(),
    readAt: null,
  }))
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => {
    const query = queryOf(c)
    const mine = news.filter(
      one => one.did === c.get('did') && !(query.flag('unreadOnly') && one.readAt),
    )
    const page = pageBy(mine, query, ({id}) => id, 20)
    return ok(c, page.items, {pagination: {cursor: page.cursor, hasMore: Boolean(page.cursor)}})
  })
  app.post('/tokens', async c => {
    const body = await jsonBody(c)
    for (const field of ['platform', 'token', 'userDid', 'deviceId']) body.text(field)
    return ok(c)
  })
  return app
}
