import {cleanup, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {StarterPackViewBasic} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {AvatarStack} = await import('./AvatarStack')
const StarterPack = await import('./StarterPack')

const {amina, clara} = sandbox.accounts

afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

const record = {
  $type: 'app.zudi.graph.starterpack',
  name: 'Slow crafts',
  list: `at://${clara.did}/app.zudi.graph.list/3kabc`,
  createdAt: new Date().toISOString(),
}
const pack = (more: object = {}) =>
  ({
    uri: `at://${clara.did}/app.zudi.graph.starterpack/3kabc`,
    cid: 'bafyreib',
    record,
    creator: {did: clara.did, handle: clara.handle},
    indexedAt: record.createdAt,
    ...more,
  }) as StarterPackViewBasic

async function draw(view: React.ReactNode, as?: typeof amina) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(<App>{view}</App>)
  if (as) await signIn(as)
}

test.each<[string, object, RegExp, boolean]>([
  ['49 say nothing', {joinedAllTimeCount: 49}, /joined/, false],
  ['50 do', {joinedAllTimeCount: 50}, /50 people have joined/, true],
  ['whose it is', {}, /clara/, true],
  ['a record of another kind', {record: {...record, $type: 'other'}}, /Slow/, false],
])('a card of a pack: %s', async (_, more, text, isThere) => {
  await draw(
    <>
      <StarterPack.Card starterPack={pack(more)} />
      <i>drawn</i>
    </>,
  )
  await screen.findByText('drawn')
  expect(screen.queryByText(text) !== null).toBe(isThere)
})

test('its maker reads that it is theirs, and a guest never does', async () => {
  await draw(<StarterPack.Default starterPack={pack()} />, clara)
  await screen.findByText('Starter pack by you')
  cleanup()
  closeApp()
  await draw(<StarterPack.Default starterPack={pack()} />)
  await waitFor(() => screen.getByText(/Starter pack by .*clara/))
})

test('a stack shows as many faces as it has places, and the last tells of the others', async () => {
  const people = Array.from({length: 12}, (_, at) => ({
    did: `did:plc:${at}`,
    handle: `p${at}.test`,
  }))
  await draw(<AvatarStack profiles={people} numPending={8} total={34} />, amina)
  await screen.findByText('+27')
})
