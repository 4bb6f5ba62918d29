/*
 * Assembles the HTTP app of the distribution: it answers for the session and the caller's own data
 * itself and mounts the other route groups over the same world. The order of registration decides
 * who gets in. The session path stands before agentsOnly because its callers have no distribution
 * token yet. Everything below finds the checked agent in the context, and the groups below
 * supervisorsOnly need a supervisor's role as well.
 */
import {Hono} from 'hono'
import type {OwnAgent} from '@/lib/distribution/api/types'
import {isSupervisor} from '@/lib/distribution/rights'
import {ok, queryOf} from '../http/backend'
import type {World} from '../world/world'
import {imports} from './imports'
import {issues} from './issues'
import {maintenance} from './maintenance'
import {distributionOf} from './office'
import {people} from './people'
import {runs} from './runs'
import {agentsOnly, checkFor, type OfAgent, openSession, supervisorsOnly} from './session'
import {staff} from './staff'
import {zones} from './zones'

/** The backend of the distribution, with a session and a register of its own. */
export function distribution(world: World) {
  const app = new Hono<OfAgent>()
  app.post('/auth/session', c => ok(c, openSession(c, world)))
  app.use(agentsOnly(world))

  app.get('/me', c => {
    const {id, role = 'agent', name} = c.get('agent')
    return ok(c, {agent: {id, role, name}} satisfies OwnAgent)
  })
  app.get('/super/people/sync', c => {
    const agent = c.get('agent')
    const query = queryOf(c)
    // Without agentId a supervisor gets undefined, hence everybody's entries, while a plain agent
    // falls back to their own id.
    const wanted = query.textOr('agentId', isSupervisor(agent.role) ? undefined : agent.id)
    if (wanted) checkFor(agent, wanted)
    const since = query.textOr('since', undefined)
    const {register} = distributionOf(world)
    return ok(
      c,
      register.page(since, entry => !wanted || entry.agentId === wanted),
    )
  })
  app.route('/people', people(world))
  app.route('/imports', imports(world))
  app.route('/neighborhoods', zones(world))

  app.use(supervisorsOnly)
  app.route('/', staff(world))
  app.route('/runs', runs(world))
  app.route('/issues', issues(world))
  app.route('/maintenance', maintenance(world))
  return app
}
