import {Hono} from 'hono'
import {ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'

/** What is worth a post: the shop's own things that none has offered. */
export function brief(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  /** By account: what was taken up. */
  const acted = new Set<string>()
  const idOf = (did: string) => `unposted-${did}`

  app.get('/', c => {
    const did = c.get('did')
    const unposted = [...world.market.products.values()].filter(
      ({sellerDid, status, postUri}) => sellerDid === did && status === 'active' && !postUri,
    )
    const [first] = unposted
    if (!first || acted.has(did)) return ok(c, {items: []})
    const {title, price, currency} = first
    const composeItem = {kind: 'product', title, price, currency, unpostedCount: unposted.length}
    const item = {id: idOf(did), kind: 'unposted_inventory', suggestedAction: {composeItem}}
    return ok(c, {items: [item]})
  })

  app.post('/:id/act', c => {
    if (c.req.param('id') !== idOf(c.get('did'))) throw missing('Item')
    acted.add(c.get('did'))
    return ok(c)
  })
  return app
}
