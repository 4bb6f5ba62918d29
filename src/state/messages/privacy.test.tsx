import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const Toast = await import('@/state/shell/toasts')
const {useOwnPrivacy} = await import('./privacy')

const PATH = '/api/v1/chat/privacy'
const {ask, backendToken} = callsTo(sandbox)
const {amina, karim} = sandbox.accounts
const stored = async () => (await ask(PATH, {token: await backendToken('amina')})).data

const told = vi.spyOn(Toast.api, 'custom')
beforeEach(() => void told.mockClear())
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const open = () =>
  openApp(amina, () => {
    useBackend()
    return useOwnPrivacy()
  })
const fail = (delayMs = 0) =>
  sandbox.faults.next(PATH, {method: 'PATCH', status: 500, delayMs, times: 1})

test('a setting that is refused goes back alone', async () => {
  const app = await open()
  await app.find(({settings}) => settings)
  const held = sandbox.faults.hold(PATH, {method: 'PATCH', status: 500})
  await act(async () => {
    const refused = app.now.change('lastSeen', false)
    await held.arrived
    await app.now.change('readReceipts', false)
    held.letGo()
    await refused
  })
  const expected = {lastSeen: true, readReceipts: false}
  expect(app.now.settings).toMatchObject(expected)
  expect(await stored()).toMatchObject(expected)
  expect(told.mock.calls.map(([text]) => text)).toEqual([
    'Saved',
    'This setting could not be saved.',
  ])
})

test('what was chosen last stays, whatever became of the choice before it', async () => {
  const app = await open()
  await app.find(({settings}) => settings)
  fail(100)
  await act(async () => {
    await Promise.all([app.now.changeWhoCanCall('nobody'), app.now.changeWhoCanCall('following')])
  })
  expect(app.now.settings?.whoCanCall).toBe('following')
  expect((await stored()).whoCanCall).toBe('following')

  fail(100)
  fail()
  await act(async () => {
    await Promise.all([app.now.changeWhoCanCall('nobody'), app.now.changeWhoCanCall('everyone')])
  })
  expect(app.now.settings?.whoCanCall).toBe('following')
})

test('nothing is sent for the answer that holds already, nor before the settings are known', async () => {
  sandbox.faults.next(PATH, {method: 'GET', status: 500})
  const app = await open()
  await app.find(({hasFailed}) => hasFailed)
  fail()
  await act(() => app.now.change('lastSeen', false))
  act(() => app.now.retry())
  const {whoCanCall = 'everyone'} = await app.find(({settings}) => settings)
  await act(() => app.now.changeWhoCanCall(whoCanCall))
  expect(told).not.toHaveBeenCalled()
})

test('what still waits when somebody else comes to the phone changes nothing of theirs', async () => {
  const app = await open()
  await app.find(({settings}) => settings)
  const sent = () =>
    sandbox.requests.filter(({method, path}) => path === PATH && method === 'PATCH')
  const before = sent().length
  const held = sandbox.faults.hold(PATH, {method: 'PATCH'})
  await act(async () => {
    const changes = [app.now.change('lastSeen', true), app.now.change('lastSeen', false)]
    await held.arrived
    await signIn(karim)
    held.letGo()
    await Promise.all(changes)
  })
  expect(sent()).toHaveLength(before + 1)
  expect(told).not.toHaveBeenCalled()
})
