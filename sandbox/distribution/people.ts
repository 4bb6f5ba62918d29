/*
 * Adds single people, takes in confirmations and keeps the choice of columns, while spreadsheets
 * go to the routes mounted under "/import". New and confirmed people are both written with the
 * register's put, which numbers the change so that phones hear of it. Answers to confirmations are
 * remembered by account and event, so an event that is sent twice takes effect once.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {Confirmation, CreatedPerson} from '@/lib/distribution/api/types'
import {jsonBody, ok} from '../http/backend'
import type {Fields} from '../http/fields'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {invalid, missing} from './answers'
import {describedBy, sameCard} from './described'
import {spreadsheets} from './imports'
import {type Distribution, distributionOf} from './office'
import {type Entry, toldOf} from './register'
import {checkFor, type OfAgent, supervisorsOnly} from './session'

/** First answers, by account and event. */
const answersOf = perWorld(() => new Map<string, Confirmation>())

/**
 * Cards are compared in the form that sameCard gives. Of several holders, the one whose last
 * change is oldest is found.
 */
function holderOf({register}: Distribution, cin: string | undefined) {
  if (!cin) return
  return register.all().find(entry => entry.cin && sameCard(entry.cin) === sameCard(cin))
}

/**
 * The entry's agent is known only after the lookup, so the right to confirm is checked through a
 * callback. Its result is ignored: it can refuse only by throwing.
 */
function confirm(made: Distribution, fields: Fields, mayConfirm: (entry: Entry) => void) {
  const kind = fields.text('kind')
  if (kind !== 'confirm' && kind !== 'unconfirm') throw invalid(`Unknown kind "${kind}"`)
  const at = new Date(fields.text('occurredAt'))
  if (Number.isNaN(at.getTime())) throw invalid('"occurredAt" must be a time')
  const entry = made.register.get(fields.text('personId'))
  if (!entry) throw missing('Person')
  mayConfirm(entry)
  const confirmed = kind === 'confirm'
  // Writes only a real change, so confirming twice keeps the first time and does not send the
  // person to the phones again.
  if (Boolean(entry.confirmed) !== confirmed) {
    const confirmedAt = confirmed ? at.toISOString() : undefined
    made.register.put({...entry, confirmed, confirmedAt})
  }
  return {state: confirmed ? 'confirmed' : 'unconfirmed'} satisfies Confirmation
}

export function people(world: World) {
  const app = new Hono<OfAgent>()
  app.route('/import', spreadsheets(world))

  app.post('/', async c => {
    const made = distributionOf(world)
    const fields = await jsonBody(c)
    const agentId = fields.text('targetAgentId')
    checkFor(c.get('agent'), agentId)
    if (!made.agents.has(agentId)) throw missing('Agent')
    const described = describedBy(fields)
    if (!described.firstName && !described.lastName) throw invalid('A name is needed')
    // Has to come before the put, or the new entry could be found as its own double. Unlike in a
    // spreadsheet, a known card does not stop the adding; it is only told in the answer.
    const before = holderOf(made, described.cin)
    const code = made.register.nextCode()
    const entry: Entry = {...described, id: randomUUID(), code, agentId, confirmed: false}
    made.register.put(entry)
    const duplicateOf = before ? {code: before.code, agentName: made.nameOf(before.agentId)} : null
    return ok(c, {person: {...toldOf(entry), code}, duplicateOf} satisfies CreatedPerson)
  })

  app.post('/confirmations', async c => {
    const agent = c.get('agent')
    const fields = await jsonBody(c)
    const key = `${agent.did} ${fields.text('clientEventId')}`
    const answers = answersOf(world)
    // The first answer stands: if a confirmation is sent again after a later "unconfirm", it is
    // answered "confirmed" but changes nothing. A failure throws before anything is remembered, so
    // the same event can be tried again.
    const answer =
      answers.get(key) ??
      confirm(distributionOf(world), fields, ({agentId}) => checkFor(agent, agentId))
    answers.set(key, answer)
    return ok(c, answer)
  })

  app.get('/columns', c => ok(c, {columns: distributionOf(world).columns}))
  app.put('/columns', supervisorsOnly, async c => {
    const columns = (await jsonBody(c)).texts('columns')
    // Drops repeats and keeps the first place of each: cin, phone, cin becomes cin, phone.
    distributionOf(world).columns = [...new Set(columns)]
    return ok(c, {columns: distributionOf(world).columns})
  })

  return app
}
