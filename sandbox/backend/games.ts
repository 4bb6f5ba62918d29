import {Hono} from 'hono'
import {Viewer} from '../appview/viewer'
import {ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'

/** Whom the games know: own accounts only. */
export function games(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/players/:did', c => {
    const account = world.accounts.find(c.req.param('did'))
    if (account?.host !== 'own' || account.status) {
      throw new BackendError(404, 'Player not found', 'NOT_FOUND')
    }
    const {did, handle, displayName, avatar, description} = new Viewer(world, 'pds').person(
      account.did,
    )
    return ok(c, {did, handle, displayName, avatar, bio: description?.split('\n')[0]})
  })
  return app
}
