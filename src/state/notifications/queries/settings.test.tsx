import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {
  useMirvakNotificationSettingsQuery,
  useNotificationSettingsQuery,
  useMirvakNotificationPreferences,
  useSetNotificationPreference,
} = await import('./settings')

const {amina, karim} = sandbox.accounts
const PUT = 'app.zudi.notification.putPreferencesV2'
const OWN = '/api/v1/notifications/preferences'
const OFF = {list: false, push: true}

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const sent = () => sandbox.requests.filter(({path}) => path.endsWith(PUT)).length

function useSettings() {
  useBackend()
  const {data} = useNotificationSettingsQuery()
  return {data, set: useSetNotificationPreference()}
}

test('two kinds that are changed quickly are both stored, and a kind takes others along in one request', async () => {
  const app = await openApp(amina, useSettings)
  await app.find(({data}) => data)
  const held = sandbox.faults.hold(PUT)
  const changes = [
    app.now.set(['like'], {...OFF, include: 'all'}),
    app.now.set(['starterpackJoined', 'verified', 'unverified'], OFF),
  ]
  await held.arrived
  held.letGo()
  await Promise.all(changes)
  expect(sent()).toBe(2)
  const {like, verified, unverified, reply} = await app.find(
    ({data}) => data?.verified.list === false && data,
  )
  expect([like.list, verified, unverified, reply.list]).toEqual([false, OFF, OFF, true])
})

test('a refused change is told, and what is stored stays on show; another account has its own', async () => {
  const app = await openApp(karim, useSettings)
  expect((await app.find(({data}) => data)).like.list).toBe(true)
  sandbox.faults.next(PUT, {status: 500})
  await expect(app.now.set(['like'], {...OFF, include: 'all'})).rejects.toThrow()
  expect(app.now.data?.like.list).toBe(true)
})

function useOwn() {
  useBackend()
  const {data, isError, refetch} = useMirvakNotificationSettingsQuery()
  return {data, isError, refetch, set: useMirvakNotificationPreferences().updatePreferences}
}

test('own pushes: a failed read is no guess at what was chosen', async () => {
  const first = await openApp(amina, useOwn)
  const stored = await first.find(({data}) => data)
  await first.now.set({...stored, chatMessages: false})
  closeApp()

  sandbox.faults.next(OWN, {status: 500})
  const app = await openApp(amina, useOwn)
  await app.find(({isError}) => isError)
  expect(app.now.data).toBeUndefined()
  await app.now.refetch()
  expect(await app.find(({data}) => data)).toEqual({...stored, chatMessages: false})
})
