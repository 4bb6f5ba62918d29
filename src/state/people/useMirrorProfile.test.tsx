import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useMirrorProfile} = await import('./useMirrorProfile')
const {useAgent} = await import('@/state/session')
const {useMirvakUserQuery} = await import('./queries/own-users/own-users')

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

test('where the games show their own player, a new name stands at once', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const {data} = useMirvakUserQuery(amina.did)
    return {agent: useAgent(), mirror: useMirrorProfile(), name: data?.user?.displayName}
  })
  await app.find(({name}) => name === 'Amina Haddad')
  await act(async () => {
    await app.now.agent.upsertProfile(old => ({...old!, displayName: 'Amina of the kiln'}))
    await app.now.mirror(amina.did)
  })
  await app.find(({name}) => name === 'Amina of the kiln')
})
