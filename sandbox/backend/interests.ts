import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

export function interests(world: World) {
  const kept = new Map<string, string[]>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => ok(c, {tags: kept.get(c.get('did')) ?? []}))
  app.put('/', async c => {
    const tags = (await jsonBody(c)).texts('tags')
    kept.set(c.get('did'), tags)
    return ok(c, {tags})
  })
  return app
}
