import {render, waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

/** The own policy is off, as it is where the network's age assurance runs in full. */
vi.mock('@/lib/age/policy', async load => ({...(await load<object>()), MIRVAK_AGE_POLICY: false}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {App, closeApp, signIn} = await import('@/state/queries/testing')
const persisted = await import('@/state/persisted')
const geolocation = await import('@/state/device/geolocation')
const {useAgent} = await import('@/state/session')
const {useAgeAssurance} = await import('./age-assurance')
const {AgeAssuranceDataProvider} = await import('./network-data')
const {prefetchAgeAssuranceData} = await import('./network-fetch')
const {pollForAssurance, useAppealAgeAssurance, useBeginAgeAssurance} = await import(
  './verification'
)

const {amina} = sandbox.accounts
const asked = (method: string) => sandbox.requests.filter(({path}) => path.endsWith(method))

function useFlow() {
  return {
    agent: useAgent(),
    age: useAgeAssurance(),
    begin: useBeginAgeAssurance().mutateAsync,
    appeal: useAppealAgeAssurance().mutateAsync,
  }
}
let now: ReturnType<typeof useFlow>

function Probe() {
  now = useFlow()
  return null
}

async function open(countryCode: string) {
  sandbox.faults.next('/geolocation', {status: 200, body: {countryCode}})
  await geolocation.resolve()
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <AgeAssuranceDataProvider>
        <Probe />
      </AgeAssuranceDataProvider>
    </App>,
  )
  await signIn(amina)
}

const findAccess = (access: string) =>
  waitFor(() => expect(now.age.state.access).toBe(access), {timeout: 5000})

beforeEach(() => {
  localStorage.clear()
  sandbox.requests.length = 0
})
afterEach(closeApp)
afterAll(() => sandbox.close())

test('an account that has its age checked gets full access', async () => {
  await open('GB')
  await findAccess('safe')
  expect(now.age.state.lastInitiatedAt).toBeUndefined()
  expect(asked('getState').at(-1)?.query).toMatchObject({countryCode: 'GB'})

  const start = Date.now()
  await now.begin({email: 'amina@post.test', language: 'ar'})
  expect(Date.now() - start).toBeGreaterThanOrEqual(1990)
  expect(asked('begin')).toMatchObject([
    {service: 'publicAppView', body: {email: 'amina@post.test', language: 'ar', countryCode: 'GB'}},
  ])
  await waitFor(() => expect(now.age.state.status).toBe('pending'))
  expect(now.age.state.lastInitiatedAt).toBeTruthy()

  const mail = sandbox.outbox.at(-1)!
  await fetch(mail.text, {
    method: 'POST',
    body: new URLSearchParams({answer: 'adult'}),
    redirect: 'manual',
  })
  expect(await pollForAssurance(now.agent, () => true)).toBe(true)
  await findAccess('full')
}, 15_000)

test('a refusal shows at once', async () => {
  await open('GB')
  sandbox.faults.next('app.zudi.ageassurance.begin', {status: 400, body: {error: 'DidTooLong'}})
  const start = Date.now()
  await expect(now.begin({email: 'a@b.test', language: 'en'})).rejects.toMatchObject({
    error: 'DidTooLong',
  })
  expect(Date.now() - start).toBeLessThan(1000)
})

/** Polls for an account that the network calls assured from the given try on. */
async function poll(assuredFrom: number, isWanted: (tries: number) => boolean = () => true) {
  vi.useFakeTimers()
  let tries = 0
  const agent = {
    did: amina.did,
    session: {},
    async call() {
      const status = ++tries >= assuredFrom ? 'assured' : 'pending'
      return {data: {state: {status, access: 'full'}, metadata: {}}}
    },
  }
  const start = Date.now()
  const end = pollForAssurance(agent as never, () => isWanted(tries)).then(result => ({
    result,
    after: Date.now() - start,
  }))
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  return {...(await end), tries}
}

test('polling takes three seconds at least, and gives up after five tries', async () => {
  await open('GB')
  expect(await poll(1)).toEqual({result: true, after: 3000, tries: 1})
  expect(await poll(5)).toEqual({result: true, after: 4000, tries: 5})
  expect(await poll(6)).toEqual({result: false, after: 5000, tries: 5})
  expect((await poll(6, tries => tries < 2)).result).toBeUndefined()
})

test('a question about one’s age goes to the network’s moderators', async () => {
  await open('GB')
  await now.appeal('I am 41.')
  const [report] = asked('createReport')
  expect(report.headers['atproto-proxy']).toContain('#atproto_labeler')
  expect(report.body).toEqual({
    reasonType: 'tools.ozone.report.defs#reasonAppeal',
    subject: {$type: 'com.atproto.admin.defs#repoRef', did: amina.did},
    reason: 'AGE_ASSURANCE_INQUIRY: I am 41.',
  })
})

test('what could not be had beforehand keeps nobody from signing in', async () => {
  await open('GB')
  sandbox.faults.next('app.zudi.ageassurance.getState', {status: 500, times: 9})
  await expect(prefetchAgeAssuranceData({agent: now.agent})).resolves.toBeUndefined()
})
