/*
 * Serves the issues that inspect finds, and mends them by merging people or waving records away.
 * No issue is stored: each request scans again and looks for the id in the result, so one that was
 * mended or dismissed in the meantime is answered as missing. Merging changes the register, while
 * dismissing only adds keys to a set.
 */
import {Hono} from 'hono'
import type {Issue, IssueDetail} from '@/lib/distribution/api/types'
import {jsonBody, ok} from '../http/backend'
import type {World} from '../world/world'
import {invalid, missing} from './answers'
import {type Found, inspect} from './found'
import {type Distribution, distributionOf} from './office'
import type {Entry} from './register'
import type {OfAgent} from './session'

function issueIn(made: Distribution, id: string): Found {
  const found = inspect(made).find(issue => issue.id === id)
  if (!found) throw missing('Issue')
  return found
}

/** One stays, with what only the others knew. */
function merge({register}: Distribution, keepId: string, others: string[]) {
  const kept = register.get(keepId)!
  const gone = others.flatMap(id => register.get(id) ?? [])
  // Object.assign copies undefined too, so without this filter an unset field would wipe out a
  // known value.
  const known = (entry: Entry) =>
    Object.fromEntries(Object.entries(entry).filter(([, value]) => value !== undefined))
  // The one that stays is asked first, so their own time of confirmation wins over the others'.
  const confirmed = [kept, ...gone].find(entry => entry.confirmed)
  // Later sources win: id and code come from the one that stays, and if they lack a phone while
  // two others have one, the last of those is taken.
  register.put({
    ...(Object.assign({}, ...gone.map(known), known(kept)) as Entry),
    confirmed: Boolean(confirmed),
    confirmedAt: confirmed?.confirmedAt,
    // Or they would go with a file that they did not come with.
    batchId: kept.batchId,
    runId: kept.runId,
  })
  for (const entry of gone) register.remove(entry)
}

/** What is wrong with the register, and its mending. */
export function issues(world: World) {
  const app = new Hono<OfAgent>()
  app.get('/', c => {
    const told = inspect(distributionOf(world)).map(
      ({id, kind, about, records}): Issue => ({id, kind, about, count: records.length}),
    )
    return ok(c, told)
  })
  app.get('/:id', c => {
    const {kind, records} = issueIn(distributionOf(world), c.req.param('id'))
    return ok(c, {kind, records} satisfies IssueDetail)
  })
  app.post('/:id/merge', async c => {
    const made = distributionOf(world)
    const {kind, records} = issueIn(made, c.req.param('id'))
    if (kind !== 'duplicate_cin') throw invalid('Only people can be merged')
    const fields = await jsonBody(c)
    const keepId = fields.text('keepId')
    const ids = fields.texts('ids')
    const isHere = (id: string) => records.some(record => record.id === id)
    if (![keepId, ...ids].every(isHere)) throw invalid('Somebody of another issue')
    // The one to keep may stand among the ids; left in, they would be removed with the others.
    merge(
      made,
      keepId,
      ids.filter(id => id !== keepId),
    )
    return ok(c)
  })
  app.post('/:id/dismiss', c => {
    const made = distributionOf(world)
    const {id, records} = issueIn(made, c.req.param('id'))
    // Covers only the records that are open now, so somebody added later without a phone raises
    // "missing_phone" again.
    for (const record of records) made.dismissed.add(`${id} ${record.id}`)
    return ok(c)
  })
  return app
}
