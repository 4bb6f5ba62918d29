import {Hono} from 'hono'
import {type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

/** The assistant makes a whole store. */
export function storefrontBuild(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  return app
}
