import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
vi.stubGlobal('requestIdleCallback', (done: () => void) => setTimeout(done))

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useProfileMuteMutationQueue} = await import('@/state/queries/profile/mute')
const {useProfileQuery} = await import('@/state/queries/profile/query')
const {useTray} = await import('./tray')

const {amina, youssef} = sandbox.accounts
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

const asked = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end)).length

test('those whom one follows come first, each once, and a muted one goes', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const person = useProfileQuery({did: youssef.did}).data ?? {did: youssef.did, handle: 'y.test'}
    return {tray: useTray(true), mute: useProfileMuteMutationQueue(person)[0]}
  })
  const tray = await app.find(({tray}) => tray.authors.some(({isHost}) => isHost) && tray)
  const names = tray.authors.map(({name}) => name)
  expect(new Set(names.slice(0, 3))).toEqual(new Set(['Youssef B.', 'للا خديجة', 'Houda Raji']))
  expect(names[3]).toBe('Salma Idrissi')
  expect(names.length).toBeGreaterThan(4)
  expect(new Set(names).size).toBe(names.length)

  await act(() => app.now.mute())
  await app.find(({tray}) => tray.authors.every(({name}) => name !== 'Youssef B.'))
})

test('behind another room the tray asks for nothing more than faces', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useTray(false)
  })
  await app.find(() => asked('getFeed'))
  await new Promise(done => setTimeout(done, 100))
  expect([asked('listRecords'), asked('active-authors')]).toEqual([0, 0])
})
