import {Hono} from 'hono'
import {type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

/** Addresses of their own that sellers give their stores. */
export function domains(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  return app
}
