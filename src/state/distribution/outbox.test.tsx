import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {ConfirmationEvent} from '@/lib/distribution/api/types'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp, signIn, signOut} = await import('@/state/queries/testing')
const {getLocalPerson, searchLocalPeople} = await import('@/lib/distribution/api/localStore')
const {confirmPerson, listMyImports, syncPeople} = await import('@/lib/distribution/api/requests')
const {forgetRegister} = await import('@/lib/distribution/api/kept')
const {account} = await import('@/storage')
const {preview} = await import('@/platform/preview')
const outbox = await import('./outbox')
const {syncLocalPeople} = await import('./sync')
const {useArea} = await import('./testing')

const {amina, youssef} = sandbox.accounts
const CONFIRMATIONS = '/distribution/people/confirmations'

const sent = () =>
  sandbox.requests
    .filter(({path}) => path === CONFIRMATIONS)
    .map(({body}) => body as ConfirmationEvent)
const written = (did: string) =>
  account.get([did, 'distributionOutbox']) as {waiting: unknown[]} | undefined
const isConfirmed = (id: string) => !!getLocalPerson(id)?.confirmed
const counts = () => [outbox.getPendingCount(), outbox.getDeadLetterCount()]

/** On the server, as a phone hears of it that has nothing yet. */
async function isConfirmedThere(id: string) {
  for (let since: string | undefined; ; ) {
    const {people = [], cursor, hasMore} = await syncPeople({since})
    const found = people.find(person => person.id === id)
    if (found || !hasMore) return found?.confirmed
    since = cursor
  }
}

const goOffline = () => {
  sandbox.faults.next('/distribution/*', {drop: true, times: 1000})
  preview.network.set('none')
}
const comeBack = () => {
  sandbox.faults.clear()
  preview.network.set('wifi')
}

type App = Awaited<ReturnType<typeof openApp<ReturnType<typeof useArea>>>>
let app: App
let one: string
let other: string

const openArea = async (person = amina) => {
  app = await openApp(person, useArea)
  await app.find(({status, people}) => status.data && people.state === 'idle')
}

beforeEach(async () => {
  await openArea()
  await app.find(() => searchLocalPeople('').length === 2400)
  const [first, second] = searchLocalPeople('', {confirmed: false})
  one = first!.id
  other = second!.id
  sandbox.requests.length = 0
})
afterEach(() => {
  comeBack()
  closeApp()
  for (const {did} of [amina, youssef]) {
    forgetRegister(did)
    account.remove([did, 'distributionOutbox'])
  }
})
afterAll(() => sandbox.close())

const confirm = (personId: string, kind: ConfirmationEvent['kind'] = 'confirm') =>
  app.now.confirm({personId, kind})

test('a confirmation is written down before it is sent, and shows at once', async () => {
  const held = sandbox.faults.hold(CONFIRMATIONS)
  const answer = confirm(one)
  await waitFor(() => expect(isConfirmed(one)).toBe(true))
  await held.arrived
  expect(written(amina.did)?.waiting).toMatchObject([{payload: {personId: one}}])
  expect(counts()).toEqual([0, 0])
  held.letGo()
  expect(await answer).toEqual({state: 'confirmed'})
  expect([written(amina.did), isConfirmed(one)]).toEqual([undefined, true])
})

test('what is done without a network is sent once and in order when it is back', async () => {
  goOffline()
  for (const kind of ['confirm', 'unconfirm', 'confirm'] as const) {
    expect(await confirm(one, kind)).toEqual({
      state: kind === 'confirm' ? 'confirmed' : 'unconfirmed',
    })
  }
  await confirm(other)
  expect([counts(), isConfirmed(one)]).toEqual([[4, 0], true])
  sandbox.requests.length = 0
  comeBack()
  await waitFor(() => expect(counts()).toEqual([0, 0]))
  expect(sent().map(({personId, kind}) => [personId, kind])).toEqual([
    [one, 'confirm'],
    [one, 'unconfirm'],
    [one, 'confirm'],
    [other, 'confirm'],
  ])
  expect(await isConfirmedThere(one)).toBe(true)
  expect(isConfirmed(one)).toBe(true)
})

test.each([
  [500, 'the others go out', 4],
  [503, 'all wait', 1],
])('a person whom the backend answers with %i: %s', async (status, _, requests) => {
  goOffline()
  const people = searchLocalPeople('', {confirmed: false}).slice(0, 4)
  for (const {id} of people) await confirm(id)
  sandbox.requests.length = 0
  sandbox.faults.clear()
  sandbox.faults.next(CONFIRMATIONS, {status})
  preview.network.set('wifi')
  await waitFor(() => expect(sent()).toHaveLength(requests))
  await waitFor(() => expect(counts()).toEqual([5 - requests, 0]))
  expect(sent()).toHaveLength(requests)
  await waitFor(() => expect(counts()).toEqual([0, 0]), {timeout: 4000})
  expect(isConfirmed(people[0].id)).toBe(true)
})

test('what is taken back waits for what was done before it', async () => {
  const held = sandbox.faults.hold(CONFIRMATIONS)
  const first = confirm(one)
  await held.arrived
  const second = confirm(one, 'unconfirm')
  await waitFor(() => expect(isConfirmed(one)).toBe(false))
  expect(sent()).toHaveLength(1)
  held.letGo()
  expect([(await first).state, isConfirmed(one)]).toEqual(['confirmed', false])
  expect(await second).toEqual({state: 'unconfirmed'})
  expect([await isConfirmedThere(one), isConfirmed(one)]).toEqual([false, false])
})

test('after a lost answer the same event goes out again', async () => {
  sandbox.faults.next(CONFIRMATIONS, {lose: true})
  await confirm(one)
  expect(counts()).toEqual([1, 0])
  await waitFor(() => expect(counts()).toEqual([0, 0]), {timeout: 4000})
  const [first, again] = sent()
  expect([sent().length, again]).toEqual([2, first])

  // The next trouble has nothing to do with this one.
  sandbox.faults.next(CONFIRMATIONS, {status: 503})
  await confirm(other)
  expect(counts()).toEqual([1, 0])
  await waitFor(() => expect(counts()).toEqual([0, 0]), {timeout: 3000})
})

test('an older page takes no check away', async () => {
  const page = sandbox.faults.hold('/distribution/super/people/sync')
  const run = syncLocalPeople(app.now.agentKey, {full: true})
  await page.arrived
  await confirm(one)
  page.letGo()
  await run
  expect(isConfirmed(one)).toBe(true)
})

test('a late answer takes nothing back that was done elsewhere since', async () => {
  const held = sandbox.faults.hold(CONFIRMATIONS)
  const done = confirm(one)
  await held.arrived
  const elsewhere = {personId: one, clientEventId: crypto.randomUUID(), kind: 'unconfirm'} as const
  await confirmPerson({...elsewhere, occurredAt: new Date().toISOString()})
  await syncLocalPeople(app.now.agentKey)
  held.letGo()
  await done
  await syncLocalPeople(app.now.agentKey)
  expect([isConfirmed(one), await isConfirmedThere(one)]).toEqual([false, false])
})

test('a refusal for good takes the check back and can be tried again or given up', async () => {
  const refusal = {status: 409, body: {success: false, error: {message: 'Another agent has them'}}}
  sandbox.faults.next(CONFIRMATIONS, {...refusal, times: 2})
  await confirm(one)
  await confirm(other)
  expect([isConfirmed(one), isConfirmed(other), counts()]).toEqual([false, false, [0, 2]])
  expect(outbox.getDeadLetters()).toMatchObject([
    {event: {personId: one}, message: 'Another agent has them'},
    {event: {personId: other}},
  ])
  const [first, second] = outbox.getDeadLetters().map(({event}) => event.clientEventId)
  outbox.discardDeadLetter(second!)
  outbox.retryDeadLetter(first!)
  await waitFor(() => expect(written(amina.did)).toBeUndefined())
  expect([isConfirmed(one), counts()]).toEqual([true, [0, 0]])
  expect(sent().map(({clientEventId}) => clientEventId)).toEqual([first, second, first])
  expect(await isConfirmedThere(one)).toBe(true)
})

test('what was taken back, or done anew, can not be tried again', async () => {
  const refusal = {status: 409, body: {success: false, error: {message: 'Another agent has them'}}}
  goOffline()
  await confirm(one)
  await confirm(one, 'unconfirm')
  sandbox.faults.clear()
  sandbox.faults.next(CONFIRMATIONS, refusal)
  preview.network.set('wifi')
  await waitFor(() => expect(sent().slice(-1)).toMatchObject([{kind: 'unconfirm'}]))
  await waitFor(() => expect(counts()).toEqual([0, 0]))

  sandbox.faults.next(CONFIRMATIONS, refusal)
  await confirm(other)
  expect(counts()).toEqual([0, 1])
  await confirm(other)
  expect(counts()).toEqual([0, 0])
})

test.each([401, 408, 429, 503])('status %d is no refusal', async status => {
  sandbox.faults.next(CONFIRMATIONS, {status, body: {success: false}})
  await confirm(one)
  expect(isConfirmed(one)).toBe(true)
  await waitFor(() => expect(counts()).toEqual([0, 0]), {timeout: 4000})
  expect(await isConfirmedThere(one)).toBe(true)
})

test('what waits stays through a sign-out, and never goes out in the name of another', async () => {
  goOffline()
  await confirm(one)
  sandbox.faults.clear()
  await signIn(youssef)
  await app.find(({did, status}) => did === youssef.did && status.data?.isAgent)
  preview.network.set('wifi')
  await listMyImports()
  expect([counts(), sent().length]).toEqual([[0, 0], 1])
  await signIn(amina)
  signOut()
  expect(written(amina.did)?.waiting).toHaveLength(1)

  closeApp()
  await openArea()
  await waitFor(() => expect(written(amina.did)).toBeUndefined())
  expect(await isConfirmedThere(one)).toBe(true)
})
