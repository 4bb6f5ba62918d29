import {Hono} from 'hono'
import {ok, type Signed} from '../http/backend'
import type {World} from '../world/world'
import {missing} from './commerce/requests'

/** Whose shop a page of the web site is. Anybody may ask. */
export function pages({market}: World) {
  const app = new Hono<Signed>()
  app.get('/web/:name', c => {
    const name = c.req.param('name').toLowerCase()
    const found = market.stores.find(({storefrontSlug}) => storefrontSlug === name)
    if (!found) throw missing('Page')
    return ok(c, {sellerDid: found.sellerDid})
  })
  return app
}
