/*
 * Drives the subscription to a moderation list against a sandbox server, with the app's own
 * queries and mutations mounted together by openApp. One account makes a list or brings its own,
 * an account mutes or blocks it, and the tests wait until feeds, own lists and the check for
 * blocked people show the change. The sandbox runs once for the whole file, while the open app is
 * closed after each test.
 */
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {ListView} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../sandbox/server'

/**
 * The sandbox has to run, and its settings have to stand on globalThis, before the app's modules
 * load. Static imports would be hoisted above this line, so those modules come through await
 * import.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const Toast = await import('@/state/shell/toasts')
const {useListQuery} = await import('@/state/lists/queries/list')
const {useListMembershipAddMutation} = await import('@/state/lists/queries/memberships')
const {useListBlockMutation, useListCreateMutation, useListDeleteMutation} = await import(
  '@/state/lists/queries/mutations'
)
const {useMyListsQuery} = await import('@/state/lists/queries/my-lists')
const {usePostFeedQuery} = await import('@/state/feeds/queries/query')
const {closeApp, openApp} = await import('@/state/queries/testing')
const {useIsBlocked} = await import('@/state/people/queries/my-accounts/avoided')
const {useSubscription} = await import('./useSubscription')

const {amina, omar, lea} = sandbox.accounts
vi.spyOn(Toast.api, 'custom').mockImplementation(() => {})

afterEach(closeApp)
afterAll(() => sandbox.close())

/** A moderation list of Lea's, with Omar on it. */
async function makeList() {
  const hers = await openApp(lea, () => ({
    create: useListCreateMutation(),
    add: useListMembershipAddMutation(),
  }))
  const {uri} = await hers.now.create.mutateAsync({
    purpose: 'app.zudi.graph.defs#modlist',
    name: 'Loud',
  })
  // The membership needs the uri that the backend gave the new list, so the two mutations can't
  // run side by side.
  await hers.now.add.mutateAsync({listUri: uri, actorDid: omar.did})
  closeApp()
  return uri
}

test('the posts of everybody on a muted list leave an open feed, and come back', async () => {
  const uri = await makeList()
  const app = await openApp(amina, () => {
    const list = useListQuery(uri).data
    const feed = usePostFeedQuery('following').data
    const authors = feed?.pages.flatMap(({slices}) =>
      slices.flatMap(({items}) => items.map(({post}) => post.author.did)),
    )
    const isListed = useMyListsQuery('mod').data?.some(one => one.uri === uri)
    return {list, authors, isListed, ...useSubscription(list ?? ({} as ListView))}
  })
  const isHeard = () => app.now.authors?.includes(omar.did)
  // The start has to be certain, or Omar's absence later would prove nothing. Comparing with false
  // also waits for the own lists, as isListed is undefined until they are loaded.
  await app.find(({list, isListed}) => list && isListed === false && isHeard())
  // Only the answers are lost.
  sandbox.faults.next('app.zudi.graph.muteActorList', {lose: true})
  sandbox.faults.next('app.zudi.graph.unmuteActorList', {lose: true})
  app.now.mute()
  // A feed that is empty or still loading has no Omar either, so it must hold other authors.
  await app.find(({isMuted, authors}) => isMuted && authors?.length && !isHeard())
  await app.find(({isListed}) => isListed)
  // Mute and unmute go through the same once, so the first has to be over.
  await app.find(({isBusy}) => !isBusy)
  app.now.unmute()
  await app.find(isHeard)
  expect(app.now.isMuted).toBe(false)
}, 30_000)

test('whoever is on a blocked list is blocked where the app itself offers things, too', async () => {
  const uri = await makeList()
  const app = await openApp(amina, () => ({
    isOut: useIsBlocked()(omar.did),
    list: useListQuery(uri).data,
    ...useSubscription(useListQuery(uri).data ?? ({} as ListView)),
  }))
  await app.find(({list}) => !!list)
  expect(app.now.isOut).toBe(false)
  app.now.block()
  await app.find(({isOut}) => isOut)
  await app.find(({isBusy, isBlocked}) => isBlocked && !isBusy)
  app.now.unblock()
  await app.find(({isOut}) => !isOut)
}, 30_000)

test('who comes to a blocked list of one’s own is blocked there at once, until the list is deleted', async () => {
  const app = await openApp(amina, () => ({
    isOut: useIsBlocked()(omar.did),
    create: useListCreateMutation().mutateAsync,
    block: useListBlockMutation().mutateAsync,
    add: useListMembershipAddMutation().mutateAsync,
    remove: useListDeleteMutation().mutateAsync,
  }))
  const {uri} = await app.now.create({purpose: 'app.zudi.graph.defs#modlist', name: 'Mine'})
  await app.now.block({uri, block: true})
  // The blocked list is still empty here; it is the membership added next that blocks Omar.
  expect(app.now.isOut).toBe(false)
  await app.now.add({listUri: uri, actorDid: omar.did})
  await app.find(({isOut}) => isOut)

  // A list that keeps nobody away has nothing read anew.
  const purpose = 'app.zudi.graph.defs#curatelist'
  const {uri: listUri} = await app.now.create({purpose, name: 'Friends'})
  const asked = (id: string) => sandbox.requests.filter(({path}) => path.endsWith(id)).length
  // Counted before the membership is added, so that just the requests it causes make a difference.
  // A path that ends with getListBlocks doesn't end with getList, which keeps the two counts
  // apart.
  const [looks, reads] = [asked('getList'), asked('getListBlocks')]
  await app.now.add({listUri, actorDid: lea.did})
  await expect.poll(() => asked('getList'), {timeout: 5000}).toBeGreaterThan(looks)
  // The list was read again by now; a read of the blocks that trails behind it gets another 100 ms
  // to show up.
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(asked('getListBlocks')).toBe(reads)

  // No unblock comes first: deleting the list has to lift the block by itself.
  await app.now.remove({uri})
  await app.find(({isOut}) => !isOut)
}, 30_000)
