/*
 * Takes spreadsheet rows into the register, lists the batches and rolls them back. An upload is
 * checked as a request first; then takeIn stores each row or refuses it with a reason in three
 * languages, and the outcome is kept as a batch. Each stored entry bears the id of its batch,
 * which is the link by which a rollback later finds its people.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {ImportBatch, ImportResult} from '@/lib/distribution/api/types'
import {isSupervisor} from '@/lib/distribution/rights'
import {inLanguageOf, jsonBody, ok} from '../http/backend'
import {Fields, isRecord} from '../http/fields'
import type {World} from '../world/world'
import {forbidden, invalid, missing} from './answers'
import {describedBy, sameCard} from './described'
import {type Batch, type Distribution, distributionOf} from './office'
import type {Entry} from './register'
import {checkFor, type OfAgent, supervisorsOnly} from './session'

type Reason = readonly [en: string, fr: string, ar: string]

const NO_NAME: Reason = ['No name', 'Sans nom', 'لا اسم']
const registeredAs = (code: string): Reason => [
  `This identity number is registered already, with the code ${code}`,
  `Ce numéro de carte est déjà enregistré, sous le code ${code}`,
  `رقم البطاقة هذا مسجّل من قبل بالرمز ${code}`,
]

/** Takes in each row that names somebody new, and says why it leaves out the others. */
function takeIn(made: Distribution, rows: Record<string, unknown>[], common: Partial<Entry>) {
  const codes = new Map<string, string>()
  // Built once, so that the rows need no search through the register each. Cards are keyed in the
  // form that sameCard gives, and so must be each lookup.
  for (const {cin, code} of made.register.all()) if (cin) codes.set(sameCard(cin), code)
  const refused: {row?: number; reason: Reason}[] = []
  for (const given of rows) {
    const described = describedBy(new Fields(given, invalid))
    // Echoed back only with a refusal, so that the sender can find the row. Anything but a number
    // is left out.
    const row = typeof given.row === 'number' ? given.row : undefined
    const card = described.cin && sameCard(described.cin)
    const known = card && codes.get(card)
    // The name is checked first, so a nameless row with a known card is told only of the name. A
    // row without a card is never refused as known.
    if (!described.firstName && !described.lastName) refused.push({row, reason: NO_NAME})
    else if (known) refused.push({row, reason: registeredAs(known)})
    else {
      const code = made.register.nextCode()
      // Noted at once, so that a later row of the same upload is caught too: if the first of two
      // rows with one card gets 210001, the second is refused as registered with the code 210001.
      if (card) codes.set(card, code)
      // The common fields come after the described ones, so the agent and batch of this upload
      // win.
      made.register.put({...described, ...common, id: randomUUID(), code, confirmed: false})
    }
  }
  return refused
}

/**
 * The agent's name is looked up at this moment: a renamed agent shows the new name, a deleted one
 * an empty string.
 */
function toldOf(batch: Batch, made: Distribution): ImportBatch {
  return {
    id: batch.id,
    status: batch.isRolledBack ? 'rolled_back' : 'imported',
    file_name: batch.fileName,
    imported_count: batch.imported,
    total_rows: batch.total,
    error_count: batch.errors,
    agent_name: made.nameOf(batch.agentId) ?? '',
  }
}

/** Spreadsheets go in under "/people", and their list stands under "/imports". */
export function spreadsheets(world: World) {
  const app = new Hono<OfAgent>()
  app.post('/', async c => {
    const made = distributionOf(world)
    const fields = await jsonBody(c)
    const agentId = fields.text('targetAgentId')
    const byId = c.get('agent').id
    checkFor(c.get('agent'), agentId)
    if (!made.agents.has(agentId)) throw missing('Agent')
    if (!['csv', 'xlsx'].includes(fields.text('fileKind'))) throw invalid('Unknown "fileKind"')
    const fileName = fields.text('fileName')
    fields.record('columnMapping')
    const rows = fields.list('rows')
    if (!rows.length || !rows.every(isRecord)) throw invalid('"rows" must hold records')

    // Needed before the rows go in, because each entry carries it.
    const id = randomUUID()
    const refused = takeIn(made, rows, {agentId, batchId: id})
    const total = rows.length
    const errors = refused.length
    // Of 10 rows with 3 refused, 7 count as imported.
    const imported = total - errors
    // Goes to the front, which keeps the list newest first.
    made.imports.unshift({
      id,
      fileName,
      isRolledBack: false,
      imported,
      total,
      errors,
      agentId,
      byId,
    })
    return ok(c, {
      imported,
      totalRows: total,
      batchId: id,
      errors: refused.map(({row, reason}) => ({row, message: inLanguageOf(c, reason)})),
    } satisfies ImportResult)
  })
  return app
}

export function imports(world: World) {
  const app = new Hono<OfAgent>()
  app.get('/', supervisorsOnly, c => {
    const made = distributionOf(world)
    return ok(
      c,
      made.imports.map(batch => toldOf(batch, made)),
    )
  })
  app.get('/mine', c => {
    const made = distributionOf(world)
    // Goes by who uploaded, not for whom: what a supervisor uploads for an agent is listed for the
    // supervisor.
    const own = made.imports.filter(({byId}) => byId === c.get('agent').id)
    return ok(
      c,
      own.map(batch => toldOf(batch, made)),
    )
  })
  app.post('/:id/rollback', c => {
    const {imports: batches, register} = distributionOf(world)
    const batch = batches.find(({id}) => id === c.req.param('id'))
    if (!batch) throw missing('Import')
    const {id, role} = c.get('agent')
    if (batch.byId !== id && !isSupervisor(role)) throw forbidden('Somebody else imported this')
    // Goes by the batch id alone, so people who were edited since the upload are removed as well.
    // The loop runs over the fresh array from all(), so it is not disturbed when remove() moves
    // entries to the end of the register.
    for (const entry of register.all()) if (entry.batchId === batch.id) register.remove(entry)
    batch.isRolledBack = true
    return ok(c)
  })
  return app
}
