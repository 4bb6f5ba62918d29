import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useMirrorProfile} = await import('./useMirrorProfile')

const {amina, karim} = sandbox.accounts
const mirrored = () =>
  sandbox.requests.filter(
    ({method, path}) => method === 'PATCH' && path.endsWith('/api/v1/users/me'),
  ).length

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('a name and picture reach their own account, and nobody who came to the phone meanwhile', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useMirrorProfile()
  })
  await act(() => app.now(amina.did))
  expect(mirrored()).toBe(1)

  const held = sandbox.faults.hold('app.zudi.actor.getProfile')
  await act(async () => {
    const late = app.now(amina.did)
    await held.arrived
    await signIn(karim)
    held.letGo()
    await late
  })
  expect(mirrored()).toBe(1)
})
