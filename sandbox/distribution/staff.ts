/*
 * Serves agents, offices and metrics from the maps of the shared distribution. Counts are not
 * stored: countsOf walks through the whole register for each request, and both the list of agents
 * and the metrics are built from its result. Forms for new and changed agents pass through
 * describedAgent, which checks them before anything is written. The handlers change the stored
 * objects in place, so a change shows in the next answer.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {DistributionAgent, MetricsRow, Office} from '@/lib/distribution/api/types'
import {jsonBody, ok} from '../http/backend'
import {BackendError} from '../http/errors'
import type {Fields} from '../http/fields'
import type {World} from '../world/world'
import {invalid, missing, nameIn} from './answers'
import {type Agent, type Distribution, distributionOf} from './office'
import type {OfAgent} from './session'

const ROLES = ['agent', 'super_agent', 'admin']

/**
 * Each number is a part of the one before: today lies within confirmed, and confirmed within
 * people.
 */
interface Count {
  people: number
  confirmed: number
  today: number
}

/** How far each agent is. */
function countsOf({register, agents}: Distribution) {
  const counts = new Map<string | undefined, Count>()
  // Every agent gets a count beforehand, so those without people show up with zeros and agentsOf
  // can rely on finding one.
  for (const id of agents.keys()) counts.set(id, {people: 0, confirmed: 0, today: 0})
  // The calendar day in the time zone of this process, not the last 24 hours.
  const today = new Date().toDateString()
  for (const {agentId, confirmed, confirmedAt} of register.all()) {
    const count = counts.get(agentId)
    // Entries without an agent, or with one that is not in the map, count for nobody.
    if (!count) continue
    count.people++
    if (!confirmed) continue
    count.confirmed++
    if (confirmedAt && new Date(confirmedAt).toDateString() === today) count.today++
  }
  return counts
}

function agentsOf(made: Distribution): DistributionAgent[] {
  const counts = countsOf(made)
  // Takes did and runId out, so that they stay out of the answer.
  return [...made.agents.values()].map(({did: _, runId: _run, ...agent}) => {
    const {people, confirmed} = counts.get(agent.id)!
    const officeName = agent.officeId && made.offices.get(agent.officeId)?.name
    return {...agent, officeName, peopleCount: people, confirmedCount: confirmed}
  })
}

/**
 * With 160 people and 40 confirmed the rate is 0.25. Without people it is null, since 0 / 0 would
 * give NaN.
 */
function metricsOf(made: Distribution): MetricsRow[] {
  return [...countsOf(made)].map(([id = '', {people, confirmed, today}]) => ({
    agentId: id,
    agentName: made.nameOf(id) ?? null,
    confirmed,
    assigned: people,
    confirmedToday: today,
    rate: people ? confirmed / people : null,
  }))
}

/** What a form says of an agent: what it leaves out stays. */
function describedAgent(fields: Fields, {offices}: Distribution) {
  // Holds just the fields that were sent. Callers lay it over defaults or over a stored agent, so
  // an absent field must not appear here even as undefined: it would overwrite the old value.
  const told: Partial<Agent> = {}
  for (const name of ['name', 'phone', 'officeId', 'role', 'status'] as const) {
    if (fields.has(name)) told[name] = fields.text(name)
  }
  if (fields.has('enabled')) told.enabled = fields.flag('enabled')
  if (told.role && !ROLES.includes(told.role)) throw invalid(`Unknown role "${told.role}"`)
  if (told.officeId && !offices.has(told.officeId)) throw missing('Office')
  return told
}

/** Agents, their offices and how they do. */
export function staff(world: World) {
  const app = new Hono<OfAgent>()

  app.get('/agents', c => ok(c, agentsOf(distributionOf(world))))
  app.post('/agents', async c => {
    const made = distributionOf(world)
    const fields = await jsonBody(c)
    const did = fields.text('did')
    if (!world.accounts.get(did)) throw missing('Account')
    if (made.agentOf(did)) {
      throw new BackendError(409, 'This account is an agent already', 'ALREADY_AGENT')
    }
    // The form is spread last and therefore wins over the defaults, but it cannot set id or did,
    // which describedAgent does not read.
    const agent: Agent = {
      id: randomUUID(),
      did,
      role: 'agent',
      status: 'active',
      enabled: true,
      ...describedAgent(fields, made),
    }
    made.agents.set(agent.id, agent)
    return ok(c, agent)
  })
  app.patch('/agents/:id', async c => {
    const made = distributionOf(world)
    const agent = made.agents.get(c.req.param('id'))
    if (!agent) throw missing('Agent')
    // The form is read and checked in full before Object.assign runs, so a refused one leaves the
    // agent as it was.
    return ok(c, Object.assign(agent, describedAgent(await jsonBody(c), made)))
  })

  app.get('/offices', c =>
    ok(
      c,
      [...distributionOf(world).offices.values()].map(({runId: _, ...office}): Office => office),
    ),
  )
  app.post('/offices', async c => {
    const fields = await jsonBody(c)
    const commune = fields.textOr('commune', undefined)
    const office = {id: randomUUID(), name: nameIn(fields), commune}
    distributionOf(world).offices.set(office.id, office)
    return ok(c, office)
  })
  app.patch('/offices/:id', async c => {
    const office = distributionOf(world).offices.get(c.req.param('id'))
    if (!office) throw missing('Office')
    const fields = await jsonBody(c)
    if (fields.has('name')) office.name = nameIn(fields)
    // Asks for the key itself: a body without commune keeps the old one, while one that names it
    // without a value can clear it.
    if ('commune' in fields.all) office.commune = fields.textOr('commune', undefined)
    return ok(c, office)
  })
  app.delete('/offices/:id', c => {
    const {offices, agents} = distributionOf(world)
    const id = c.req.param('id')
    if (!offices.delete(id)) throw missing('Office')
    // Agents outlive their office and merely lose the reference to it, so none points to an office
    // that is gone.
    for (const agent of agents.values()) if (agent.officeId === id) delete agent.officeId
    return ok(c)
  })

  app.get('/metrics', c => ok(c, {rows: metricsOf(distributionOf(world))}))
  return app
}
