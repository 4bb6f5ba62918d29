import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

/** Who is live in the app itself. One person is when the sandbox starts, without a word to the network. */
export function streams(world: World) {
  const live = [
    {
      id: 'stream-youssef',
      roomId: 'room-youssef',
      title: 'Bread at six, as every day',
      broadcasterDid: didOf('youssef'),
      status: 'live',
      type: 'video',
      visibility: 'public',
      startedAt: new Date().toISOString(),
    },
  ]
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/rooms/live', c => {
    const type = queryOf(c).textOr('type', undefined)
    return ok(
      c,
      live.filter(stream => !type || stream.type === type),
    )
  })
  return app
}
