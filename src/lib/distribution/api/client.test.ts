/*
 * Runs the distribution client against a local sandbox server and checks when its session begins,
 * ends and whom it serves. A test signs an account in on the main client, lets checkAgentStatus do
 * the handshake and then asks for /me to see whether a session is there. The sandbox records the
 * requests and can be told to answer wrongly, to drop a connection or to hold one back. Both
 * clients and the sandbox are shared by the tests, so account data, recorded requests and faults
 * are cleared around each one.
 */
import {afterAll, afterEach, beforeAll, beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

/**
 * Port 0 lets the system pick a free one, so the address is known only now. The clients are
 * imported after the settings are in place; static imports would be run before them.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getDistributionApiClient, searchMirvakUsers} = await import('./client')
const {syncPeople} = await import('./requests')

const SESSION = '/distribution/auth/session'
const {amina, youssef, lea} = sandbox.accounts
const client = getDistributionApiClient()
const main = getMirvakApiClient()
const tokens: Record<string, string> = {}

beforeAll(async () => {
  const {backendToken} = callsTo(sandbox)
  for (const name of ['amina', 'youssef', 'lea']) tokens[name] = await backendToken(name)
})
beforeEach(() => {
  resetAccountData()
  sandbox.requests.length = 0
})
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

const signIn = (name: string) => main.setAuth(sandbox.accounts[name]!.did, tokens[name]!)
const handshakes = () => sandbox.requests.filter(({path}) => path === SESSION)
const missing = {code: 'NO_SESSION', status: 0}
const mismatch = {code: 'ACCOUNT_MISMATCH', status: 0}
const answers = (data: object) => ({status: 200, body: {success: true, data}})

test('without a handshake nothing is sent', async () => {
  signIn('amina')
  await expect(client.request('/me')).rejects.toMatchObject(missing)
  expect(sandbox.requests).toEqual([])
})

test('who is no agent is told so for good once the main backend has given its token, and not before', async () => {
  main.setDid(lea.did)
  main.refuseAuth(lea.did)
  await expect(client.checkAgentStatus(lea.did)).rejects.toMatchObject({
    message: 'Mirvak session not ready',
    code: 'MIRVAK_AUTH_NOT_READY',
  })
  signIn('lea')
  expect(await client.checkAgentStatus(lea.did)).toMatchObject({isAgent: false})
  // Both handshakes were sent: the one without a token says so in its client header and has no
  // authorization, the other carries the token.
  expect(
    handshakes().map(({headers}) => [headers['x-distribution-client'], headers.authorization]),
  ).toEqual([
    ['dist-client-4+nomirvakjwt', undefined],
    ['dist-client-4', `Bearer ${tokens.lea}`],
  ])
})

test.each([
  ['a refusal', {status: 503, body: {success: false}}, {code: 'NO_ANSWER', status: 503}],
  ['a refusal under 200', {status: 200, body: {success: false}}, {code: 'NO_ANSWER', status: 200}],
  ['an answer without a word', {status: 200, body: {success: true}}, {code: 'NO_ANSWER'}],
  ['an answer that says nothing', answers({}), {code: 'NO_ANSWER'}],
  ['neither yes nor no', answers({isAgent: null, did: amina.did}), {code: 'NO_ANSWER'}],
  ['another account', answers({isAgent: true, did: youssef.did, token: 'x'}), mismatch],
])('a handshake that ends with %s takes the session away', async (_, fault, error) => {
  signIn('amina')
  // A good handshake comes first, so that there is a session to lose. Without it the last
  // expectation would hold whatever the fault did.
  await client.checkAgentStatus(amina.did)
  sandbox.faults.next(SESSION, fault)
  await expect(client.checkAgentStatus(amina.did)).rejects.toMatchObject(error)
  await expect(client.request('/me')).rejects.toMatchObject(missing)
})

test('one that gets no answer leaves the session as it was', async () => {
  signIn('amina')
  await client.checkAgentStatus(amina.did)
  // A dropped connection and a body that is not JSON tell nothing about the account, unlike the
  // refusals above, so /me still works afterwards.
  for (const fault of [{drop: true}, {status: 200, body: '<html>'}]) {
    sandbox.faults.next(SESSION, fault)
    await expect(client.checkAgentStatus(amina.did)).rejects.toThrow()
  }
  expect(await client.request('/me')).toMatchObject({agent: {role: 'agent'}})
})

test('a handshake that ends when somebody else is there leaves no session, nor takes theirs', async () => {
  // In the first round Amina signs in and finishes her own handshake while Youssef's is held; in
  // the second nobody comes after him.
  for (const comes of ['amina', undefined]) {
    signIn('youssef')
    const held = sandbox.faults.hold(SESSION)
    const late = client.checkAgentStatus(youssef.did)
    // The reset has to fall while the request is under way, so the test waits until it has reached
    // the sandbox.
    await held.arrived
    resetAccountData()
    if (comes) {
      signIn('amina')
      await client.checkAgentStatus(amina.did)
    }
    held.letGo()
    await expect(late).rejects.toMatchObject(mismatch)
    const mine = client.request('/me')
    if (comes) expect(await mine).toMatchObject({agent: {role: 'agent'}})
    else await expect(mine).rejects.toMatchObject(missing)
  }
})

test('the session of one account never serves another', async () => {
  signIn('youssef')
  await client.checkAgentStatus(youssef.did)
  main.setDid(amina.did)
  await expect(client.request('/me')).rejects.toMatchObject(missing)
  await expect(client.checkAgentStatus(youssef.did)).rejects.toMatchObject(mismatch)
  // Only the first handshake was sent: the check for Youssef was refused before it left, as Amina
  // is the current account.
  expect(handshakes()).toHaveLength(1)
})

test('a 401 ends the session; other refusals carry their words, or their status', async () => {
  signIn('amina')
  await client.checkAgentStatus(amina.did)
  // The 401 has to stand last, as it ends the session and the others would then fail without being
  // sent. An empty message counts as none, so the status is shown.
  const refusals = [
    [{status: 409, body: {success: false, error: {message: 'Taken', code: 'X'}}}, 'Taken'],
    [{status: 500, body: {success: false, error: {message: ''}}}, 'HTTP 500'],
    [{status: 401, body: {success: false}}, 'HTTP 401'],
  ] as const
  for (const [fault, message] of refusals) {
    sandbox.faults.next('/distribution/me', fault)
    await expect(client.request('/me')).rejects.toMatchObject({message, status: fault.status})
  }
  await expect(client.request('/me')).rejects.toMatchObject(missing)
})

test('a sync asks for what it is given, encoded and in order', async () => {
  signIn('amina')
  await client.checkAgentStatus(amina.did)
  const body = {success: true, data: {}}
  sandbox.faults.next('/distribution/super/people/sync', {status: 200, body, times: 3})
  for (const given of [{}, {since: '', agentId: ''}, {agentId: 'a/b', since: 'x&y'}]) {
    await syncPeople(given)
  }
  // The first request is the handshake. Entries keep the order of the query, so this also shows
  // that `since` goes before `agentId` however they are given, and that empty values are left out.
  expect(sandbox.requests.slice(1).map(({query}) => Object.entries(query))).toEqual([
    [],
    [],
    [
      ['since', 'x&y'],
      ['agentId', 'a/b'],
    ],
  ])
})

test('people of the main app are looked for as typed', async () => {
  await expect(searchMirvakUsers('am')).rejects.toThrow('NO_MIRVAK_TOKEN')
  signIn('youssef')
  expect(await searchMirvakUsers('amina')).toContainEqual(
    expect.objectContaining({did: amina.did, handle: amina.handle}),
  )
  // The space at the end must reach the server, so the text is not trimmed on the way.
  await searchMirvakUsers('a b ')
  expect(sandbox.requests.at(-1)?.query).toEqual({q: 'a b ', limit: '20'})
})
