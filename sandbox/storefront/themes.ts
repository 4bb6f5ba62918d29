import {Hono} from 'hono'
import {type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

/** The looks and pages of web stores. */
export function themes(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  return app
}
