import {Hono} from 'hono'
import {ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {didOf} from '../../world/identities'
import type {World} from '../../world/world'
import {mariassTablesOf} from './service'

const BEST = {youssef: 214, hafsa: 187, khadija: 96, amina: 61, salma: 12}
const SHARES: Record<string, number> = {week: 0.1, month: 0.4, all: 1}

/** What phones ask of the card tables beside their sockets. */
export function mariass(world: World) {
  const tables = mariassTablesOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/tables', c => {
    const open = [...tables.all.values()].filter(
      ({phase, opening}) => phase !== 'over' && !opening.isPrivate,
    )
    return ok(c, {tables: open.map(table => table.view())})
  })
  app.get('/tables/:code', c => {
    const table = tables.all.get(c.req.param('code').toUpperCase())
    return ok(c, table ? {table: table.view()} : null)
  })
  app.get('/live/:streamId', c => {
    const table = tables.ofLive(c.req.param('streamId'))
    return ok(c, table?.view() ?? null)
  })
  app.get('/leaderboard', c => {
    const share = SHARES[queryOf(c).text('period')]
    if (!share) throw new BackendError(400, 'There is no such period', 'BAD_PERIOD')
    const rows = Object.entries(BEST).map(([name, points]) => ({
      ...tables.person(didOf(name)),
      points: Math.round(points * share),
    }))
    return ok(c, {rows})
  })
  return app
}
