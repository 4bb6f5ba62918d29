/*
 * Copies people, agents and offices, puts copies back and deletes in bulk. All of it passes the
 * same Tables shape: a backup wraps everything, a purge wraps what it is about to delete, and a
 * restore reads either, with isPart deciding whether it first clears what is there. People leave
 * through the register, which keeps a mark of the deletion, while agents and offices are simply
 * dropped from their maps.
 */
import {Hono} from 'hono'
import type {Backup, Purged, PurgeWish} from '@/lib/distribution/api/types'
import {isSupervisor} from '@/lib/distribution/rights'
import {jsonBody, ok} from '../http/backend'
import {Fields, isRecord} from '../http/fields'
import type {World} from '../world/world'
import {invalid, missing} from './answers'
import {type Agent, type Distribution, distributionOf, type StoredOffice} from './office'
import type {Entry} from './register'
import type {OfAgent} from './session'

interface Tables {
  people: Entry[]
  agents: Agent[]
  offices: StoredOffice[]
}

/** A part, such as the copy of what was deleted, takes nothing away when it is put back. */
type Copy = Backup & {isPart?: boolean}

const copyOf = (tables: Tables): Copy => ({
  version: 1,
  tables: {...tables},
  counts: Object.fromEntries(Object.entries(tables).map(([name, rows]) => [name, rows.length])),
})

/**
 * Deleted people are not in it, as all() leaves them out. Zones, claims, imports and dismissals
 * are not copied either, and a restore does not touch them.
 */
const wholeOf = ({register, agents, offices}: Distribution): Tables => ({
  people: register.all(),
  agents: [...agents.values()],
  offices: [...offices.values()],
})

function tablesIn(fields: Fields): Tables {
  // Must match the version that copyOf writes. The tables are read in full before restore()
  // changes anything.
  if (fields.number('version') !== 1) throw invalid('Unknown version')
  const tables = new Fields(fields.record('tables'), invalid)
  const isRow = (row: unknown) => isRecord(row) && typeof row.id === 'string'
  const rowsOf = <Row>(name: string) => {
    const rows = tables.list(name)
    if (!rows.every(isRow)) throw invalid(`"${name}" must hold records with an id`)
    return rows as Row[]
  }
  return {people: rowsOf('people'), agents: rowsOf('agents'), offices: rowsOf('offices')}
}

/** Phones are told of whoever is gone, back or different. */
function restore(made: Distribution, tables: Tables, isPart: boolean, by: Agent) {
  const ids = new Set(tables.people.map(({id}) => id))
  if (!isPart) {
    // Only those whom the copy lacks are marked as deleted; the others are compared one by one
    // below.
    for (const entry of made.register.all()) if (!ids.has(entry.id)) made.register.remove(entry)
    made.agents.clear()
    made.offices.clear()
    // Whoever does it stays, or nobody could go on.
    made.agents.set(by.id, by)
  }
  for (const entry of tables.people) {
    // Putting somebody gives them a new change number and sends them to the phones again, so
    // whoever is equal is skipped. JSON leaves out undefined fields, which therefore make no
    // difference. Somebody deleted reads as undefined here, differs, and so comes back.
    const same = JSON.stringify(made.register.get(entry.id)) === JSON.stringify(entry)
    if (!same) made.register.put(entry)
  }
  // Comes after the one who restores was set, so a row with their id in the copy replaces the
  // present one.
  for (const agent of tables.agents) made.agents.set(agent.id, agent)
  for (const office of tables.offices) made.offices.set(office.id, office)
  forgetRuns(made)
}

/** Those that nobody is left of. */
function forgetRuns(made: Distribution) {
  // A run stays as long as one agent bears its id; people and offices are not asked.
  const left = new Set([...made.agents.values()].map(({runId}) => runId))
  made.runs = made.runs.filter(({id}) => left.has(id))
}

type Choice = (made: Distribution, agentId: string) => Tables

/**
 * Choices only read and never delete, which lets the preview and the purge share them.
 */
const CHOICES: Record<PurgeWish['scope'], Choice> = {
  rehearsal: made => {
    const {people, agents, offices} = wholeOf(made)
    const isMade = ({runId}: {runId?: string}) => Boolean(runId)
    return {
      people: people.filter(isMade),
      agents: agents.filter(isMade),
      offices: offices.filter(isMade),
    }
  },
  // Takes the agent's people but leaves the agent in place.
  agent: ({register, agents}, agentId) => {
    if (!agents.has(agentId)) throw missing('Agent')
    const people = register.all().filter(entry => entry.agentId === agentId)
    return {people, agents: [], offices: []}
  },
  // Supervisors and offices stay.
  everything: made => ({
    people: made.register.all(),
    agents: [...made.agents.values()].filter(({role}) => !isSupervisor(role)),
    offices: [],
  }),
}

function chosenBy(made: Distribution, fields: Fields) {
  const scope = fields.text('scope')
  // Looks at own keys only, so that an inherited name such as "toString" is refused as well.
  if (!Object.hasOwn(CHOICES, scope)) throw invalid(`Unknown scope "${scope}"`)
  return CHOICES[scope as PurgeWish['scope']](made, fields.textOr('agentId', ''))
}

function purge(made: Distribution, {people, agents, offices}: Tables) {
  for (const entry of people) made.register.remove(entry)
  for (const {id} of agents) made.agents.delete(id)
  for (const {id} of offices) made.offices.delete(id)
  forgetRuns(made)
}

const countOf = ({people, agents}: Tables) => ({people: people.length, agents: agents.length})

/** Copies of everything, and large deletions. */
export function maintenance(world: World) {
  const app = new Hono<OfAgent>()
  app.post('/backup', c => ok(c, copyOf(wholeOf(distributionOf(world)))))
  app.post('/restore', async c => {
    const fields = await jsonBody(c)
    const tables = tablesIn(fields)
    restore(distributionOf(world), tables, fields.flag('isPart'), c.get('agent'))
    return ok(c, {restored: copyOf(tables).counts})
  })
  app.post('/purge/preview', async c =>
    ok(c, countOf(chosenBy(distributionOf(world), await jsonBody(c)))),
  )
  app.post('/purge', async c => {
    const made = distributionOf(world)
    // Chosen before the deletion and held in arrays of their own, so the backup still lists what
    // purge() takes out.
    const tables = chosenBy(made, await jsonBody(c))
    const backup: Copy = {...copyOf(tables), isPart: true}
    purge(made, tables)
    return ok(c, {backup, removed: countOf(tables)} satisfies Purged)
  })
  return app
}
