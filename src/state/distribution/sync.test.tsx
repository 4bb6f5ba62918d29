/*
 * Runs the real sync of the register against a sandbox backend, from the first load to the
 * sign-out. The tests open the app as one of two accounts, make the sandbox fail, hold or drop
 * requests, and then compare the people on the phone with the requests that arrived. The sandbox
 * and the phone's stores are shared by all tests, so what one leaves behind is cleared after it.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
/**
 * The app's modules are imported only after the settings are in place: static imports would be
 * evaluated before the lines above.
 */
const {closeApp, openApp, signIn, signOut} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const register = await import('@/lib/distribution/api/localStore')
const {clearLocalStore, getLocalPerson, getSyncCursor, loadLocalPeople} = register
const {localStoreState, mergeLocalPeople, searchLocalPeople} = register
const {forgetRegister, keepAgent, keptAgent, registerStoreOf} = await import(
  '@/lib/distribution/api/kept'
)
const {openSealedStore} = await import('@/platform/sealed-store')
const {preview} = await import('@/platform/preview')
const {syncLocalPeople} = await import('./sync')
const {useArea} = await import('./testing')

const {amina, youssef} = sandbox.accounts
const PAGES = '/distribution/super/people/sync'
/** So many people are hers, and in all. */
const OWN = 2400
const ALL = 20_000

/**
 * The cursor each request for a page came with, in order; an empty text stands for a request
 * without one.
 */
const asked = () =>
  sandbox.requests.filter(({path}) => path === PAGES).map(({query}) => query.since ?? '')
const count = () => searchLocalPeople('').length

async function open(person: typeof amina) {
  sandbox.requests.length = 0
  const app = await openApp(person, useArea)
  await app.find(({agentKey}) => agentKey)
  return app
}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
  for (const {did} of [amina, youssef]) forgetRegister(did)
})
afterAll(() => sandbox.close())

// Eleven pages bring 11,000 people and the twelfth request fails. The thirteenth carries the
// cursor that was kept, and nine more pages complete the 20,000: 12 + 9 = 21 requests. Had it
// begun again, there would be 32.
test('a first load can be searched while it comes; one that fails goes on where it stood', async () => {
  sandbox.faults.next(PAGES, {status: 500, after: 11})
  const app = await open(youssef)
  await app.find(({people}) => people.progress > 0 && people.progress < ALL && count() > 0)
  const {people, agentKey} = await app.find(now => now.people.state === 'error' && now)
  expect([count(), localStoreState(), people.error]).toEqual([11_000, 'partial', 'HTTP 500'])
  const cursor = getSyncCursor(agentKey!)
  expect(asked()).toHaveLength(12)

  preview.appState.set('background')
  preview.appState.set('active')
  await app.find(now => now.people.state === 'idle')
  expect([count(), localStoreState(), asked()[12]]).toEqual([ALL, 'whole', cursor])
  expect(asked()).toHaveLength(21)
})

const page = (data: object) => ({status: 200, body: {success: true, data}})
const OMAR = {id: 'omar', lastName: 'Omar'}

test.each([
  ['more without a cursor ends the run', {people: [OMAR], cursor: '', hasMore: true}, 1, ''],
  ['a cursor that stays where it is ends it, too', {cursor: 'a', hasMore: true}, 2, 'a'],
  ['a page without people moves the cursor', {cursor: 'a', hasMore: false}, 1, 'a'],
])('%s', async (_, data, requests, cursor) => {
  // The same page is ready nine times, more than any case needs, so a run that did not stop would
  // show in the number of requests.
  sandbox.faults.next(PAGES, {...page(data), times: 9})
  const app = await open(amina)
  const {agentKey} = await app.find(now => asked().length > 0 && now.people.state === 'idle' && now)
  expect([asked().length, getSyncCursor(agentKey!) ?? '']).toEqual([requests, cursor])
})

test('a register is emptied only for people who are there already, and starts in the same moment are one', async () => {
  const app = await open(amina)
  const {agentKey} = await app.find(now => count() === OWN && now.people.state === 'idle' && now)
  // The full load loses its connection before any page has come, so the people who are there must
  // stay.
  sandbox.faults.next(PAGES, {drop: true})
  await syncLocalPeople(agentKey, {full: true})
  expect(count()).toBe(OWN)

  sandbox.requests.length = 0
  // Two starts share one run: 2,400 people at 1,000 a page are three requests, the first without a
  // cursor.
  await Promise.all([syncLocalPeople(agentKey, {full: true}), syncLocalPeople(agentKey)])
  expect([count(), asked().length, asked()[0]]).toEqual([OWN, 3, ''])
})

test('a register that is emptied while a page is on its way is loaded from the beginning', async () => {
  const app = await open(amina)
  const {agentKey} = await app.find(now => count() === OWN && now.people.state === 'idle' && now)
  // The page is held after its request has arrived, so the register is emptied while the run still
  // waits. If the run merely went on from its old cursor, the people before it would be missing.
  const held = sandbox.faults.hold(PAGES)
  const run = syncLocalPeople(agentKey)
  await held.arrived
  clearLocalStore(agentKey!)
  held.letGo()
  await run
  expect(count()).toBe(OWN)
})

const GONE = {id: 'gone', lastName: 'Gone'}

test('people of whom the phone has no cursor are replaced: nobody tells any more who is gone', async () => {
  const first = await open(amina)
  const {agentKey} = await first.find(now => count() === OWN && now.people.state === 'idle' && now)
  // The backend does not know this person. Only a load that replaces the register can take her
  // away, as a merge of pages would leave her.
  mergeLocalPeople(agentKey!, [GONE])
  await new Promise(resolve => setTimeout(resolve))
  await signIn(youssef)
  const device = await openSealedStore(registerStoreOf(amina.did))
  device.remove(`${agentKey}/cursor`)
  await signIn(amina)
  // What the phone kept is read first and still includes her. That she is missing later is
  // therefore the work of the sync.
  await loadLocalPeople(agentKey!)
  expect(getLocalPerson('gone')).toBeDefined()
  await first.find(
    ({did, people}) => did === amina.did && people.state === 'idle' && count() === OWN,
  )
  expect(getLocalPerson('gone')).toBeUndefined()
})

const askWhoIAm = () => queryClient.refetchQueries({queryKey: ['distribution-me']})

test('with another role everybody is loaded anew', async () => {
  const app = await open(amina)
  const {agentKey} = await app.find(now => count() === OWN && now.people.state === 'idle' && now)
  mergeLocalPeople(agentKey!, [GONE])
  // The role is the same as the one kept, so nothing is loaded anew and the extra person stays:
  // 2,401.
  await askWhoIAm()
  expect(count()).toBe(OWN + 1)
  // The phone is made to remember another role than the backend will tell. The next answer differs
  // from it, which empties the register and loads it again.
  keepAgent(amina.did, {id: agentKey!, role: 'super_agent'})
  await askWhoIAm()
  expect(getLocalPerson('gone')).toBeUndefined()
  await app.find(({people}) => people.state === 'idle' && count() === OWN)
  expect(keptAgent(amina.did)?.role).toBe('agent')
})

test('an answer that comes after the sign-out leaves nothing on the phone', async () => {
  const app = await open(amina)
  await app.find(now => count() === OWN && now.people.state === 'idle')
  const held = sandbox.faults.hold('/distribution/me')
  const asked = askWhoIAm()
  await held.arrived
  signOut()
  held.letGo()
  await asked
  // Gives the late answer time to be written, if anything still wrote it; without the wait the
  // check could pass too early.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(keptAgent(amina.did)).toBeUndefined()
})

test('no page of one account reaches the register of another', async () => {
  const app = await open(youssef)
  await app.find(() => count() > 0)
  // His 20,000 people take many pages, so after the first ones another request is still to come
  // and can be held.
  const held = sandbox.faults.hold(PAGES)
  await held.arrived
  await signIn(amina)
  await app.find(({did, people}) => did === amina.did && people.state === 'idle' && count() === OWN)
  held.letGo()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(count()).toBe(OWN)
  const {agentKey} = app.now
  expect(searchLocalPeople('', {agentId: agentKey})).toHaveLength(OWN)
})

test('a session that ends in between is renewed, and what failed goes on', async () => {
  // The first page arrives and the second request is refused with 401. That makes two handshakes:
  // one at the opening and one for the renewal.
  sandbox.faults.next(PAGES, {status: 401, body: {success: false}, after: 1})
  const app = await open(amina)
  await app.find(({people}) => people.state === 'idle' && count() === OWN)
  const handshakes = sandbox.requests.filter(({path}) => path.endsWith('/auth/session'))
  expect(handshakes).toHaveLength(2)
})

test('without a network the area opens with what the phone knows', async () => {
  const first = await open(amina)
  const {agentKey} = await first.find(now => count() === OWN && now.people.state === 'idle' && now)
  closeApp()
  sandbox.faults.next('/distribution/*', {drop: true, times: 1000})
  const app = await open(amina)
  // Read without waiting: with all requests dropped, the key can only come from what the phone has
  // kept.
  expect(app.now.agentKey).toBe(agentKey)
  await loadLocalPeople(agentKey!)
  expect(count()).toBe(OWN)

  sandbox.faults.clear()
  // Going from none to wifi reports a new connection, on which the area asks again.
  preview.network.set('none')
  preview.network.set('wifi')
  await app.find(({status}) => status.data?.isAgent)
})

test('the register stays when others take their turn, and goes with whoever signs out', async () => {
  const app = await open(amina)
  const {agentKey} = await app.find(now => count() === OWN && now.people.state === 'idle' && now)
  // Reads a stored block directly, past the register in memory, which changes with the account.
  const block = async () => (await openSealedStore(registerStoreOf(amina.did))).get(`${agentKey}/0`)
  await signIn(youssef)
  expect(await block()).toContain('lastName')
  // The sign-out names no account, so she has to be the current one again before it.
  await signIn(amina)
  signOut()
  expect([await block(), count()]).toEqual([undefined, 0])
})
