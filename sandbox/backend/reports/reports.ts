import {type Context, Hono} from 'hono'
import {ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'

type Report = (did: string, c: Context<Signed>) => unknown

/** What an account alone learns about itself, by path. `null` says that there is nothing to tell. */
export function reports(world: World, all: Record<string, Report>) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  for (const [path, report] of Object.entries(all)) {
    app.get(path, async c => ok(c, await report(c.get('did'), c)))
  }
  return app
}
