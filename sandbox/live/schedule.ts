import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {missing, refused} from '../backend/commerce/requests'
import {personOf} from '../backend/commerce/views'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

const HOUR = 3600_000

/** Lives that are still to come. */
export function schedule(world: World) {
  const planned = [
    {name: 'khadija', title: 'A tajine from beginning to end', hours: 5},
    {name: 'youssef', title: 'Bread without an oven', hours: 29},
    {name: 'salma', title: 'Your letters, read aloud', hours: 75},
  ].map(({name, title, hours}) => ({
    id: `planned-${name}`,
    hostDid: didOf(name),
    title,
    startsAt: new Date(Date.now() + hours * HOUR).toISOString(),
    reminded: new Set<string>(),
  }))
  const made = new Map<string, (typeof planned)[number]>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const view = ({reminded, ...one}: (typeof planned)[number], did: string) => ({
    ...one,
    hostName: personOf(world, one.hostDid).displayName,
    reminder: reminded.has(did),
  })
  const find = (id: string) => {
    const one = planned.find(known => known.id === id)
    if (!one) throw missing('Planned live')
    return one
  }

  app.get('/', c => {
    const query = queryOf(c)
    const host = query.textOr('hostDid', undefined)
    const rows = planned
      .filter(({hostDid}) => !host || hostDid === host)
      // A host who begins a little late still finds it.
      .filter(({startsAt}) => Date.parse(startsAt) > Date.now() - HOUR)
      .toSorted((a, b) => a.startsAt.localeCompare(b.startsAt))
      .slice(0, query.limit(20))
    return ok(c, {schedules: rows.map(one => view(one, c.get('did')))})
  })
  app.post('/', async c => {
    const body = await jsonBody(c)
    const key = c.get('did') + body.textOr('requestKey', randomUUID())
    const before = made.get(key)
    if (before) return ok(c, view(before, c.get('did')))
    const title = body.text('title').trim()
    const startsAt = body.text('startsAt')
    if (!title) throw refused('A title is needed')
    if (!(Date.parse(startsAt) > Date.now())) throw refused('This time is over')
    const one = {
      id: `planned-${randomUUID()}`,
      hostDid: c.get('did'),
      title,
      startsAt,
      reminded: new Set<string>(),
    }
    planned.push(one)
    made.set(key, one)
    return ok(c, view(one, c.get('did')))
  })
  app.post('/:id/reminder', async c => {
    const {reminded} = find(c.req.param('id'))
    const isOn = (await jsonBody(c)).flag('reminder')
    if (isOn) reminded.add(c.get('did'))
    else reminded.delete(c.get('did'))
    return ok(c)
  })
  app.delete('/:id', c => {
    const one = find(c.req.param('id'))
    if (one.hostDid !== c.get('did')) throw missing('Planned live')
    planned.splice(planned.indexOf(one), 1)
    return ok(c)
  })
  return app
}
