import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {Agent} = await import('@/atproto/agent')
const {findBookingProfile, isNobody} = await import('./seller-profile')

afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

const agent = new Agent({service: sandbox.settings.PUBLIC_APPVIEW})
const {did, handle} = sandbox.accounts.karim
const asked = () => sandbox.requests.splice(0).map(({path}) => path.split('/').at(-1))

test('one of our own is found without the network’s public view', async () => {
  asked()
  expect(await findBookingProfile(agent, handle)).toMatchObject({did, handle})
  expect(asked()).toEqual(['com.atproto.identity.resolveHandle', 'profile'])
})

test('a DID needs no look-up, and the backend helps out when the public view is down', async () => {
  asked()
  expect(await findBookingProfile(agent, did)).toMatchObject({did})
  expect(asked()).not.toContain('com.atproto.identity.resolveHandle')
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 502, times: 9})
  expect(await findBookingProfile(agent, did)).toMatchObject({did, description: null})
})

test('nobody by a name is told apart from a lookup that failed', async () => {
  const failure = (name: string) => findBookingProfile(agent, name).catch(error => error)
  expect(isNobody(await failure('nobody.example'))).toBe(true)
  sandbox.faults.next('*/profile', {drop: true})
  expect(isNobody(await failure(handle))).toBe(false)
})
