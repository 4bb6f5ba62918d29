import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

/** Who is live in the app itself. Two people are, without a word to the network. */
export const SHOWS = [
  {name: 'youssef', title: 'Bread at six, as every day'},
  {name: 'khadija', title: 'Tea, and whatever you want to ask'},
].map(({name, title}) => ({
  id: `stream-${name}`,
  roomId: `room-${name}`,
  title,
  broadcasterDid: didOf(name),
  status: 'live',
  type: 'video',
  visibility: 'public',
  startedAt: new Date().toISOString(),
}))

/** How many watch each of them. */
const WATCHING = [12, 248]

export function streams(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/rooms/live', c => {
    const type = queryOf(c).textOr('type', undefined)
    return ok(
      c,
      SHOWS.filter(stream => !type || stream.type === type),
    )
  })
  app.get('/:id/viewers', c => {
    const at = SHOWS.findIndex(({id}) => id === c.req.param('id'))
    if (at < 0) throw new BackendError(404, 'There is no such show')
    return ok(c, {count: WATCHING[at]})
  })
  return app
}
