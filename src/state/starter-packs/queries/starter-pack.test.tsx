import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {StarterPackView, StarterPackViewBasic} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const mutations = await import('./mutations')
const {precacheStarterPack, RQKEY, useStarterPackQuery} = await import('./query')
const {useActorStarterPacksQuery} = await import('./actor-starter-packs')
const {useResolvedStarterPackShortLink, useShortenLink} = await import('./short-links')
const {getAllListMembers} = await import('@/state/lists/queries/list-members/query')
const {makeStarterPackLink} = await import('@/lib/links/makers')
const {useAgent} = await import('@/state/session')

const {amina, igor, hugo, lea, clara} = sandbox.accounts
const APPLY = 'com.atproto.repo.applyWrites'

beforeEach(() => {
  sandbox.requests.length = 0
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const sent = (id: string) => sandbox.requests.filter(({path}) => path.endsWith(id))

function useWrites() {
  const onError = vi.fn()
  const callbacks = {onSuccess: vi.fn(), onError}
  return {
    agent: useAgent(),
    create: mutations.useCreateStarterPackMutation(callbacks),
    edit: mutations.useEditStarterPackMutation(callbacks),
    remove: mutations.useDeleteStarterPackMutation(callbacks),
  }
}

test('a pack is made, changed and taken back, and the own packs follow', async () => {
  const app = await openApp(amina, () => ({
    ...useWrites(),
    own: useActorStarterPacksQuery(amina.did).data?.pages.flatMap(page => page.starterPacks),
  }))
  const names = () => app.now.own?.map(({record}) => (record as {name: string}).name)
  await app.find(({own}) => own)
  const {agent, create, edit, remove} = app.now
  const {uri} = await create.mutateAsync({
    name: 'Readers',
    description: 'With @hugo.zudi.test and @nobody.at.all',
    profiles: [amina, hugo, hugo, igor],
    feeds: [],
  })
  await app.find(() => names()?.includes('Readers'))
  const pack = (await agent.call('app.zudi.graph.getStarterPack', {starterPack: uri})).data
    .starterPack
  expect(pack.record).toMatchObject({feeds: [], list: pack.list?.uri})
  const members = () => getAllListMembers(agent, pack.list?.uri ?? '')
  const dids = async () => (await members()).map(({subject}) => subject.did).sort()
  expect(await dids()).toEqual([amina.did, hugo.did, igor.did].sort())

  await edit.mutateAsync({
    name: 'Writers',
    profiles: [amina, hugo, lea],
    feeds: [],
    currentStarterPack: pack,
    currentListItems: await members(),
  })
  await app.find(() => names()?.includes('Writers') && !names()?.includes('Readers'))
  expect(await dids()).toEqual([amina.did, hugo.did, lea.did].sort())
  // Whoever stayed keeps the record of it.
  expect(sent(APPLY).flatMap(({body}) => (body as {writes: unknown[]}).writes)).toHaveLength(5)

  await remove.mutateAsync({listUri: pack.list?.uri, rkey: uri.split('/').at(-1) ?? ''})
  await app.find(() => !names()?.includes('Writers'))
}, 30_000)

test('a pack whose description alone was changed is read anew once the network knows it', async () => {
  const app = await openApp(amina, () => {
    const own = useActorStarterPacksQuery(amina.did).data?.pages[0]?.starterPacks[0]
    return {...useWrites(), pack: useStarterPackQuery({uri: own?.uri ?? ''}).data}
  })
  const old = await app.find(({pack}) => pack)
  const {agent, edit} = app.now
  const currentListItems = await getAllListMembers(agent, old.list?.uri ?? '')
  const {name} = old.record as {name: string}
  sandbox.faults.next('app.zudi.graph.getStarterPack', {body: {starterPack: old}, times: 2})
  await edit.mutateAsync({
    name,
    description: 'Said anew',
    profiles: currentListItems.map(({subject}) => subject),
    currentStarterPack: old,
    currentListItems,
  })
  await app.find(({pack}) => JSON.stringify(pack?.record).includes('Said anew'))
}, 30_000)

test('a pack whose answer was lost is made once, with its list, though the app ended before', async () => {
  const first = await openApp(amina, useWrites)
  const once = {name: 'Once', profiles: [amina, hugo]}
  const says = {collection: 'app.zudi.graph.starterpack'}
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true, says})
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true})
  await expect(first.now.create.mutateAsync(once)).rejects.toThrow()
  closeApp()
  const {agent, create} = (await openApp(amina, useWrites)).now
  await create.mutateAsync(once)
  for (const collection of ['app.zudi.graph.list', says.collection]) {
    const place = {repo: amina.did, collection, limit: 100}
    const {records} = (await agent.call('com.atproto.repo.listRecords', place)).data
    expect(records.filter(({value}) => (value as {name: string}).name === 'Once')).toHaveLength(1)
  }
}, 30_000)

test('a pack that is tried again with other feeds shares its people with no other', async () => {
  const app = await openApp(amina, useWrites)
  const {agent, create} = app.now
  const collection = 'app.zudi.graph.starterpack'
  const fed = {name: 'Fed', profiles: [amina, hugo]}
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true, says: {collection}})
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true})
  await expect(create.mutateAsync(fed)).rejects.toThrow()
  await create.mutateAsync({...fed, feeds: [{uri: `at://${hugo.did}/app.zudi.feed.generator/x`}]})
  const place = {repo: amina.did, collection, limit: 100}
  const {records} = (await agent.call('com.atproto.repo.listRecords', place)).data
  const packs = records.map(({value}) => value as {name: string; list: string})
  const lists = packs.flatMap(({name, list}) => (name === 'Fed' ? list : []))
  expect([lists.length, new Set(lists).size]).toEqual([2, 2])
}, 30_000)

test('many people are written fifty at a time, each once, though an answer is lost', async () => {
  const app = await openApp(amina, useWrites)
  sandbox.faults.next(APPLY, {lose: true})
  const profiles = Array.from({length: 120}, (_, at) => ({
    did: `did:plc:${'p'.repeat(21)}${at + 100}`,
  }))
  await app.now.create.mutateAsync({name: 'Many', profiles})
  expect(sent(APPLY).map(({body}) => (body as {writes: unknown[]}).writes.length)).toEqual([
    50, 50, 20,
  ])
}, 30_000)

test('the key of a stranger’s pack or list takes nothing of one’s own', async () => {
  const app = await openApp(amina, useWrites)
  const list = `at://${clara.did}/app.zudi.graph.list/3kabc`
  await expect(app.now.remove.mutateAsync({listUri: list, rkey: '3kabc'})).rejects.toThrow()
  expect(sent('deleteRecord')).toEqual([])
})

const uri = `at://${clara.did}/app.zudi.graph.starterpack/3kabc`
const record = {
  $type: 'app.zudi.graph.starterpack',
  name: 'Slow',
  list: `at://${clara.did}/app.zudi.graph.list/3kabc`,
  createdAt: new Date().toISOString(),
}
const basic = {
  $type: 'app.zudi.graph.defs#starterPackViewBasic',
  uri,
  cid: 'bafyreib',
  record,
  creator: {did: clara.did, handle: clara.handle},
  indexedAt: new Date().toISOString(),
} as unknown as StarterPackViewBasic

test.each<[string, object, string | undefined]>([
  ['a basic view', basic, 'Slow'],
  [
    'a whole view',
    {...basic, $type: 'app.zudi.graph.defs#starterPackView', list: {name: 'All'}},
    'All',
  ],
  ['a broken record', {...basic, record: {...record, list: 7}}, undefined],
  ['a view of no kind', {...basic, $type: undefined}, undefined],
  ['another record', {...basic, record: {$type: 'app.zudi.feed.post'}}, undefined],
])('what a card leaves behind: %s', async (_, view, name) => {
  const app = await openApp(amina, useQueryClient)
  precacheStarterPack(app.now, view as StarterPackViewBasic)
  const kept = app.now.getQueryData<StarterPackView>(RQKEY({did: clara.did, rkey: '3kabc'}))
  expect(kept?.list?.name).toBe(name)
})

test('a short link leads to its pack, and a refused one is the long link', async () => {
  const app = await openApp(amina, () => {
    const mine = useActorStarterPacksQuery(amina.did).data?.pages[0]?.starterPacks[0]
    return {mine, shorten: useShortenLink()}
  })
  const mine = await app.find(({mine}) => mine)
  const link = makeStarterPackLink(mine)
  const {url} = await app.now.shorten(link)
  expect(url.length).toBeLessThan(link.length)
  const code = url.split('/').at(-1) ?? ''
  const found = await openApp(amina, () => {
    const pack = useResolvedStarterPackShortLink({code}).data
    return {
      pack,
      none: useResolvedStarterPackShortLink({code: 'nothing'}),
      whole: useStarterPackQuery({uri: mine.uri}).data,
    }
  })
  expect(await found.find(({pack}) => pack)).toEqual({
    name: amina.handle,
    rkey: mine.uri.split('/').at(-1),
  })
  await found.find(({none}) => none.data === null)
  sandbox.faults.next('/link', {status: 500})
  expect(await app.now.shorten(link)).toEqual({url: link})
})
