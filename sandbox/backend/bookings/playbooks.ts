import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'

/** Ready-made businesses. There are none yet. */
export function playbooks(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => ok(c, []))
  app.get('/suggest', c => {
    queryOf(c).text('q')
    return ok(c, [])
  })
  app.get('/:key', () => {
    throw missing('Playbook')
  })
  app.post('/apply', () => {
    throw missing('Playbook')
  })
  return app
}
