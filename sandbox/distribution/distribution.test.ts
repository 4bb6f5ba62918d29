/*
 * Runs the app's own distribution requests against one sandbox, to show that the client and the
 * endpoints agree. The tests share the sandbox and run in order, and each signs in whom it needs,
 * because the clients hold one person at a time. Most work the same way: take a cursor with
 * `sync`, change something, then sync from that cursor and look at just what changed. Lost answers
 * are staged with `sandbox.faults`, to show that a repeated request does its work once.
 */
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {Person} from '@/lib/distribution/api/types'
import {startSandbox} from '../server'
import {callsTo} from '../test-calls'

const sandbox = await startSandbox({port: 0})
// Has to be set before the client modules load. That is why they are imported with await below:
// static imports would run ahead of this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getDistributionApiClient} = await import('@/lib/distribution/api/client')
const app = await import('@/lib/distribution/api/requests')

const calls = callsTo(sandbox)
const tokens: Record<string, string> = {}

beforeAll(async () => {
  for (const name of ['amina', 'youssef', 'karim', 'lea']) {
    tokens[name] = await calls.backendToken(name)
  }
})
// A fault that no request used up would otherwise hit the next test.
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

/** From now on the app's own client asks for them. */
function signInAs(name: string) {
  const {did} = sandbox.accounts[name]
  // Replaces whoever was signed in before; requests made from here on are this person's.
  getMirvakApiClient().setAuth(did, tokens[name])
  return getDistributionApiClient().checkAgentStatus(did)
}

/** Every page from this cursor on. */
async function sync(since?: string) {
  const pages: Person[][] = []
  let page = await app.syncPeople({since})
  pages.push(page.people!)
  while (page.hasMore) {
    page = await app.syncPeople({since: page.cursor})
    pages.push(page.people!)
  }
  // The last cursor marks the point up to which everything was read. Given to a later `sync`, it
  // brings what changed since.
  return {pages, people: pages.flat(), cursor: page.cursor!}
}

test('agents who are at work get a session, and all others a word', async () => {
  expect(await signInAs('youssef')).toMatchObject({isAgent: true, token: expect.any(String)})
  expect((await app.getOwnAgent()).agent.role).toBe('super_agent')
  expect(await signInAs('karim')).toMatchObject({isAgent: false})
  expect(await signInAs('lea')).toMatchObject({isAgent: false})
})

test('a supervisor gets everybody in twenty pages, a plain agent their own', async () => {
  await signInAs('youssef')
  const all = await sync()
  expect(all.pages.map(({length}) => length)).toEqual(Array(20).fill(1000))
  // Twenty full pages could still repeat somebody, so the ids are counted as well.
  expect(new Set(all.people.map(({id}) => id)).size).toBe(20_000)
  await signInAs('amina')
  const {agent} = await app.getOwnAgent()
  const own = await sync()
  expect(own.people).toHaveLength(2400)
  expect(own.people.every(({agentId}) => agentId === agent.id)).toBe(true)
})

/**
 * `clientEventId` names the event, not the person: sending the same id again is a repeat, a new id
 * is a new event.
 */
const confirmed = (person: Person, clientEventId: string, kind: 'confirm' | 'unconfirm') =>
  app.confirmPerson({
    personId: person.id,
    clientEventId,
    kind,
    occurredAt: new Date().toISOString(),
  })
const waiting = (people: Person[]) => people.find(person => !person.confirmed)!
const ownRow = async () => {
  const {agent} = await app.getOwnAgent()
  const {people} = await sync()
  return {agent, people, confirmed: people.filter(person => person.confirmed).length}
}

test('what changes while pages are read comes in a later one, and nothing comes twice', async () => {
  await signInAs('amina')
  const first = await app.syncPeople()
  const early = waiting(first.people!)
  await confirmed(early, 'while reading', 'confirm')
  // Amina has 2400 people. The first page took 1000, which leaves 1400, and the one confirmed
  // meanwhile comes once more: 1401.
  const rest = await sync(first.cursor)
  expect(rest.people.filter(({id}) => id === early.id)).toEqual([{...early, confirmed: true}])
  expect(rest.people).toHaveLength(1401)
  expect((await sync(rest.cursor)).people).toEqual([])
  await expect(app.syncPeople({since: 'x'})).rejects.toMatchObject({status: 400})
})

test('an event counts once, also when its answer was lost, and others’ people are refused', async () => {
  await signInAs('amina')
  const before = await ownRow()
  const person = waiting(before.people)
  // The server does the work and the answer gets lost, so the client sees an error for something
  // that has happened.
  sandbox.faults.next('/distribution/people/confirmations', {lose: true})
  await expect(confirmed(person, 'lost', 'confirm')).rejects.toThrow()
  expect(await confirmed(person, 'back', 'unconfirm')).toEqual({state: 'unconfirmed'})
  // The repeat gets the answer of its first run but changes nothing. Were it applied again, the
  // person would end up confirmed and the count below would be one higher.
  expect(await confirmed(person, 'lost', 'confirm')).toEqual({state: 'confirmed'})
  expect((await ownRow()).confirmed).toBe(before.confirmed)
  await signInAs('youssef')
  // Fetched as youssef, since amina's own sync does not show other agents' people.
  const stranger = (await sync()).people.find(({agentId}) => agentId !== before.agent.id)!
  await signInAs('amina')
  await expect(confirmed(stranger, 'strange', 'confirm')).rejects.toMatchObject({status: 403})
})

test('plain agents may do for themselves what they need, and nothing else', async () => {
  await signInAs('youssef')
  const others = (await app.listAgents()).find(({name}) => name === 'Hamza Sebti')!
  await signInAs('amina')
  const {id} = (await app.getOwnAgent()).agent
  const may = [
    app.getPeopleColumns(),
    app.listNeighborhoods(),
    app.listMyImports(),
    app.createPerson({targetAgentId: id, lastName: 'Haddad'}),
  ]
  await Promise.all(may)
  // Functions, not promises: each request starts in the loop, where its rejection is awaited at
  // once. Started together, a later one could fail before anything listens.
  const mayNot = [
    app.listAgents,
    app.listOffices,
    app.listImports,
    app.listRuns,
    app.listIssues,
    app.getMetrics,
    app.backupRun,
    () => app.setPeopleColumns(['code']),
    () => app.createNeighborhood({name: 'Mine'}),
    () => app.previewPurge({scope: 'everything'}),
    () => app.createPerson({targetAgentId: others.id, lastName: 'Haddad'}),
    () => app.syncPeople({agentId: others.id}),
  ]
  for (const ask of mayNot) await expect(ask()).rejects.toMatchObject({status: 403})
})

test('a spreadsheet goes in once, its refused rows are named, and a rollback takes it out', async () => {
  await signInAs('amina')
  const {agent, people, confirmed: _} = await ownRow()
  const {cursor} = await sync()
  const known = people.find(({cin}) => cin)!
  // Row 2 goes in. Row 3 has no name, row 4 has the card of row 2 once spaces and case are
  // ignored, and row 6 has a card that is registered already. The numbers are those of the sheet,
  // so they may skip.
  const file = {
    targetAgentId: agent.id,
    fileName: 'P.CSV',
    fileKind: 'csv' as const,
    requestKey: 'file',
    columnMapping: {Nom: 'lastName', CIN: 'cin'},
    rows: [
      {row: 2, lastName: 'Haddad', cin: 'ZZ 00123'},
      {row: 3, cin: 'ZZ1'},
      {row: 4, lastName: 'Again', cin: 'zz00123'},
      {row: 6, lastName: 'Known', cin: known.cin},
    ],
  }
  sandbox.faults.next('/distribution/people/import', {lose: true})
  await expect(app.importPeopleForAgent(file)).rejects.toThrow()
  // Sent with the same `requestKey`, this returns the first result. A second real import would
  // find the card of row 2 already there and bring in nobody.
  const result = await app.importPeopleForAgent(file)
  expect(result).toMatchObject({imported: 1, totalRows: 4})
  expect(result.errors!.map(({row}) => row)).toEqual([3, 4, 6])
  const after = await sync(cursor)
  expect(after.people).toMatchObject([{lastName: 'Haddad', cin: 'ZZ 00123'}])

  const [batch] = await app.listMyImports()
  expect(batch).toMatchObject({id: result.batchId, imported_count: 1, error_count: 3})
  await app.rollbackImport(batch.id)
  // Whoever was taken out still comes through sync, as an id marked deleted, so that a phone can
  // drop them.
  const gone = after.people.map(({id}) => ({id, deleted: true}))
  expect((await sync(after.cursor)).people).toEqual(gone)
  expect((await app.listMyImports())[0].status).toBe('rolled_back')
})

test('each kind of issue has records behind it; a merge leaves one person, a dismissal nothing', async () => {
  await signInAs('youssef')
  const issues = await app.listIssues()
  expect(new Set(issues.map(({kind}) => kind)).size).toBe(8)
  // The count in the list must match the records behind the issue.
  for (const {id, count} of issues) {
    expect((await app.getIssueDetail(id)).records).toHaveLength(count)
  }
  const {cursor} = await sync()
  const triple = issues.find(({kind, count}) => kind === 'duplicate_cin' && count === 3)!
  const ids = (await app.getIssueDetail(triple.id)).records.map(({id}) => id)
  // Keeps the middle one of three, so that a merge which simply keeps the first or last would fail
  // here.
  await app.mergeIssue({id: triple.id, keepId: ids[1], ids})
  const {people} = await sync(cursor)
  expect(people.find(({id}) => id === ids[1])).toMatchObject({cin: expect.any(String)})
  expect(people.filter(({deleted}) => deleted).map(({id}) => id)).toEqual([ids[0], ids[2]])
  const claims = issues.find(({kind}) => kind === 'open_claims')!
  await app.dismissIssue(claims.id)
  const left = (await app.listIssues()).map(({id}) => id)
  expect([triple.id, claims.id].filter(id => left.includes(id))).toEqual([])
})

test('whoever was registered by hand stays when the file of their double is rolled back', async () => {
  await signInAs('youssef')
  const {cursor} = await sync()
  // The ids of the issues that exist already; the one not among them later is the one this test
  // causes.
  const before = new Set((await app.listIssues()).map(({id}) => id))
  const targetAgentId = (await app.getOwnAgent()).agent.id
  const row = {lastName: 'Double', cin: 'DOUBLE1'}
  const {batchId} = await app.importPeopleForAgent({
    targetAgentId,
    fileName: 'a.csv',
    fileKind: 'csv',
    columnMapping: {},
    rows: [row],
    requestKey: 'double',
  })
  // A card that is already known is refused in a spreadsheet but accepted by hand, which is how
  // the pair of doubles comes about.
  await app.createPerson({...row, targetAgentId})
  // Sync gives the earlier change first, so the imported person stands before the one added by
  // hand.
  const [imported, byHand] = (await sync(cursor)).people.map(({id}) => id)
  const issue = (await app.listIssues()).find(({id}) => !before.has(id))!
  await app.mergeIssue({id: issue.id, keepId: byHand!, ids: [imported!, byHand!]})
  // The batch brought in the one that was merged away. Rolling it back must not reach the person
  // who was kept.
  await app.rollbackImport(batchId!)
  const left = (await sync(cursor)).people.filter(({deleted}) => !deleted)
  expect(left.map(({id}) => id)).toEqual([byHand])
})

test('a purge whose answer was lost gives the same copy again, and the copy brings all back', async () => {
  await signInAs('youssef')
  const before = await sync()
  const agent = (await app.listAgents()).find(({name}) => name === 'Hamza Sebti')!
  const wish = {scope: 'agent', agentId: agent.id, requestKey: 'purge'} as const
  expect(await app.previewPurge(wish)).toEqual({people: 2320, agents: 0})
  sandbox.faults.next('/distribution/maintenance/purge', {lose: true})
  await expect(app.purge(wish)).rejects.toThrow()
  // The same `requestKey` again: the people are gone by now, so a purge that really ran twice
  // would return a copy with nobody in it.
  const {backup, removed} = await app.purge(wish)
  expect([backup.counts.people, removed]).toEqual([2320, {people: 2320, agents: 0}])
  const gone = await sync(before.cursor)
  expect(gone.people.filter(({deleted}) => deleted)).toHaveLength(2320)
  // A phone that begins now hears nothing of them.
  const left = (await sync()).people
  expect(left).toHaveLength(before.people.length - 2320)

  expect((await app.restore(backup)).restored.people).toBe(2320)
  // Those brought back count as new changes, so a phone that had dropped them gets them again.
  expect((await sync(gone.cursor)).people.filter(({deleted}) => !deleted)).toHaveLength(2320)
  const whole = await app.backupRun()
  await app.purge({scope: 'everything', requestKey: 'all'})
  // A purge of everything spares the supervisor, who can therefore still restore the copy.
  expect((await app.listAgents()).map(({role}) => role)).toEqual(['super_agent'])
  expect((await sync()).people).toEqual([])
  await app.restore(whole)
  expect((await sync()).people).toHaveLength(before.people.length)
  // A person in a copy has to be a record; a bare number makes the restore fail.
  await expect(app.restore({version: 1, tables: {people: [1]}, counts: {}})).rejects.toThrow()
})

test('a rehearsal makes a run that can be purged whole', async () => {
  await signInAs('youssef')
  const had = (await app.listAgents()).length
  const before = await app.backupRun()
  const wish = {agents: 8, offices: 4, people: 500, confirmedRatio: 0.35}
  await app.generateRehearsal(wish)
  expect((await app.listRuns())[0].kind).toBe('rehearsal')
  // New agents stand at the end of the list, so cutting off the earlier ones leaves those of the
  // rehearsal.
  const made = (await app.listAgents()).slice(had)
  // 0.35 of 500 people is 175, spread over the new agents.
  expect(made.reduce((sum, {confirmedCount}) => sum + confirmedCount, 0)).toBe(175)
  expect(await app.previewPurge({scope: 'rehearsal'})).toEqual({people: 500, agents: 8})
  await app.purge({scope: 'rehearsal', requestKey: 'rehearsal'})
  expect([(await app.listAgents()).length, await app.listRuns()]).toEqual([had, []])
  await app.generateRehearsal(wish)
  // Restoring also takes away what came after the copy: the second rehearsal's run is gone.
  await app.restore(before)
  expect(await app.listRuns()).toEqual([])
})
