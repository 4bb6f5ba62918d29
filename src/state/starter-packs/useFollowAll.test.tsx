import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const Toast = await import('@/state/shell/toasts')
const {closeApp, openApp} = await import('@/state/queries/testing')
const {useActorStarterPacksQuery} = await import(
  '@/state/starter-packs/queries/actor-starter-packs'
)
const {useStarterPackQuery} = await import('@/state/starter-packs/queries/query')
const {useAgent} = await import('@/state/session')
const {useFollowAll} = await import('./useFollowAll')

const {tom, clara, yara, driss} = sandbox.accounts
const toasts = vi.spyOn(Toast.api, 'custom').mockImplementation(() => {})

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const followed = () =>
  sandbox.requests
    .filter(({path}) => path.endsWith('applyWrites'))
    .flatMap(({body}) => (body as {writes: {value: {subject: string}}[]}).writes)
    .map(({value}) => value.subject)

test('whom one blocks, has muted or follows is left out, and nobody is followed twice', async () => {
  const app = await openApp(tom, () => {
    const uri = useActorStarterPacksQuery(clara.did).data?.pages[0]?.starterPacks[0]?.uri
    const pack = useStarterPackQuery({uri}).data
    return {pack, agent: useAgent(), ...useFollowAll(pack ?? ({} as StarterPackView))}
  })
  const {agent} = app.now
  await agent.mute(yara.did)
  await agent.block(driss.did)
  await app.find(({pack}) => pack)

  sandbox.faults.next('*applyWrites', {status: 500})
  app.now.followAll()
  app.now.followAll()
  await app.find(() => toasts.mock.calls.length === 1)
  await app.find(({isBusy}) => !isBusy)
  sandbox.requests.length = 0

  app.now.followAll()
  await app.find(() => toasts.mock.calls.length === 2)
  expect(followed()).not.toEqual([])
  for (const {did} of [yara, driss, tom]) expect(followed()).not.toContain(did)

  const count = followed().length
  await app.find(({isBusy}) => !isBusy)
  app.now.followAll()
  await app.find(() => toasts.mock.calls.length === 3)
  expect(followed()).toHaveLength(count)
}, 30_000)
