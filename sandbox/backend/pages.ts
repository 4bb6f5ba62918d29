import {Hono} from 'hono'
import {ok, type Signed} from '../http/backend'
import type {World} from '../world/world'
import {missing} from './commerce/requests'
import {sitePages} from './studio/site-pages'

/** The pages of the web site. Whose shop one is, anybody may ask. */
export function pages(world: World) {
  const {market} = world
  const app = new Hono<Signed>()
  app.get('/web/:name', c => {
    const name = c.req.param('name').toLowerCase()
    const found = market.stores.find(({storefrontSlug}) => storefrontSlug === name)
    if (!found) throw missing('Page')
    return ok(c, {sellerDid: found.sellerDid})
  })
  app.route('/', sitePages(world))
  return app
}
