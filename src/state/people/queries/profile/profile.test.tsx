import {afterAll, afterEach, expect, test} from 'vitest'
import {Agent} from '@/atproto/agent'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {Post} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {currentProfile, useMaybeProfileShadow} = await import('@/state/cache/profile-shadow')
const {RQKEY: feedKey} = await import('@/state/feeds/queries/keys')
const {queryClient} = await import('@/state/queries/client')
const {useAgent} = await import('@/state/session')
const {useProfileFollowsQuery} = await import('../graph/follows')
const {useMyMutedAccountsQuery} = await import('../my-accounts/muted')
const {useProfileBlockMutationQueue} = await import('./block')
const {useProfileUpdateMutation} = await import('./edit')
const {useProfileFollowMutationQueue} = await import('./follow')
const {useProfileMuteMutationQueue} = await import('./mute')
const {useProfileQuery, useProfilesQuery} = await import('./query')
const {usePostThread} = await import('@/state/posts/queries/thread/query')

const {amina, lea, youssef, walid, igor} = sandbox.accounts
const nobody: ProfileViewDetailed = {did: '', handle: ''}

let whom = ''

function useAccount() {
  const agent = useAgent()
  const query = useProfileQuery({did: whom})
  const profile = useMaybeProfileShadow(query.data) ?? nobody
  return {
    agent,
    error: query.error,
    reload: query.refetch,
    profile,
    follow: useProfileFollowMutationQueue(profile, 'ProfileHeader'),
    mute: useProfileMuteMutationQueue(profile),
    block: useProfileBlockMutationQueue(profile),
    edit: useProfileUpdateMutation(),
  }
}

async function openProfile(person: {did: string}, as = amina) {
  whom = person.did
  const app = await openApp(as, useAccount)
  await app.find(({profile}) => profile.did)
  return app
}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('who is followed heads the own list at once, and leaves it with the unfollow', async () => {
  whom = igor.did
  const app = await openApp(lea, () => ({
    ...useAccount(),
    own: useProfileFollowsQuery(lea.did),
    count: useProfileQuery({did: lea.did}).data?.followsCount,
  }))
  const follows = () => app.now.own.data?.pages.flatMap(page => page.follows.map(({did}) => did))
  await app.find(({profile, own}) => profile.did && own.data)
  const before = follows()
  expect(before).not.toContain(igor.did)
  const count = await app.find(now => now.count)

  const following = feedKey('following')
  queryClient.setQueryData(following, {pages: [], pageParams: []})
  const [follow, unfollow] = app.now.follow
  await Promise.allSettled([follow(), unfollow(), follow()])
  await app.find(({profile}) => profile.viewer?.following?.startsWith('at://'))
  expect(follows()).toEqual([igor.did, ...before!])
  await app.find(now => now.count === count! + 1)
  expect(queryClient.getQueryState(following)?.isInvalidated).toBe(true)

  await app.now.follow[1]()
  await app.find(({profile}) => !profile.viewer?.following)
  expect(follows()).toEqual(before)
})

test('whoever isn’t followed any more is no news with each post', async () => {
  const app = await openProfile(youssef, lea)
  await app.now.follow[0]()
  const {agent} = app.now
  const activitySubscription = {post: true, reply: false}
  await agent.call('app.zudi.notification.putActivitySubscription', {
    subject: youssef.did,
    activitySubscription,
  })
  await app.now.reload()
  await app.find(({profile}) => profile.viewer?.activitySubscription?.post)
  await app.now.follow[1]()
  const {data} = await agent.call('app.zudi.notification.listActivitySubscriptions', {})
  expect(data.subscriptions.map(({did}) => did)).not.toContain(youssef.did)
})

test('whoever was loaded before bears the name that they have now', async () => {
  const app = await openProfile(amina)
  const {did, handle, displayName} = app.now.profile
  const author = {did, handle, displayName}
  queryClient.setQueryData(['profiles', 'of a list'], {profiles: [author]})
  await app.now.edit.mutateAsync({profile: app.now.profile, updates: {displayName: 'Amina H.'}})
  expect(currentProfile(author)).toMatchObject({handle, displayName: 'Amina H.'})
})

test('a follow that is on its way stands when the account is loaded anew', async () => {
  const app = await openProfile(amina, lea)
  const before = app.now.profile
  /** The network's service doesn't know of the follow, but has other news. */
  const reload = async (description: string) => {
    sandbox.faults.next('app.zudi.actor.getProfile', {body: {...before, description}})
    await app.now.reload()
    return app.find(({profile}) => profile.description === description && profile)
  }
  const {letGo} = sandbox.faults.hold('com.atproto.repo.createRecord')
  const done = app.now.follow[0]()
  const followersCount = before.followersCount! + 1
  expect(await reload('One')).toMatchObject({viewer: {following: 'pending'}, followersCount})
  letGo()
  await done
  const following = expect.stringMatching(/^at:/)
  expect(await reload('Two')).toMatchObject({viewer: {following}, followersCount})
})

test('a follow that fails leaves no trace', async () => {
  const app = await openProfile(igor, lea)
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 500})
  await expect(app.now.follow[0]()).rejects.toThrow()
  await app.find(({profile}) => !profile.viewer?.following)
})

test('mutes and blocks show in the account and in their lists', async () => {
  whom = youssef.did
  const app = await openApp(lea, () => ({...useAccount(), muted: useMyMutedAccountsQuery()}))
  await app.find(({profile, muted}) => profile.did && muted.data)
  await app.now.mute[0]()
  await app.find(({muted}) =>
    muted.data?.pages.some(({mutes}) => mutes.some(({did}) => did === youssef.did)),
  )
  expect(app.now.profile.viewer?.muted).toBe(true)
  await app.now.block[0]()
  await app.find(({profile}) => profile.viewer?.blocking?.startsWith('at://'))
  await app.now.block[1]()
  await app.find(({profile}) => !profile.viewer?.blocking)
})

test('a mute, a block and a follow whose answer is lost count as done, and so does their end', async () => {
  const app = await openProfile(igor, lea)
  for (const [about, on, off] of [
    ['mute', 'app.zudi.graph.muteActor', 'app.zudi.graph.unmuteActor'],
    ['block', 'com.atproto.repo.createRecord', 'com.atproto.repo.deleteRecord'],
    ['follow', 'com.atproto.repo.createRecord', 'com.atproto.repo.deleteRecord'],
  ] as const) {
    sandbox.faults.next(on, {lose: true})
    expect(await app.now[about][0](), about).toBeTruthy()
    sandbox.faults.next(off, {lose: true})
    expect(await app.now[about][1](), about).toBeFalsy()
  }
  sandbox.faults.next('app.zudi.graph.muteActor', {drop: true, times: 9})
  await expect(app.now.mute[0]()).rejects.toThrow()
  await app.find(({profile}) => !profile.viewer?.muted)
})

test('the end of a block brings back what an open thread was given without', async () => {
  const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  const params = {repo: youssef.did, collection: 'app.zudi.feed.post', limit: 100}
  const {data} = await agent.call('com.atproto.repo.listRecords', params)
  const posts = data.records as {uri: string; value: Post}[]
  const {uri, value} = posts.find(
    ({value: {reply}}) => reply && reply.parent.uri === reply.root.uri,
  )!
  const answer = {uri, root: value.reply!.root.uri}
  whom = youssef.did
  const app = await openApp(amina, () => ({...useAccount(), thread: usePostThread(answer.root)}))
  const isThere = ({thread}: {thread: ReturnType<typeof usePostThread>}) =>
    thread.data.items.some(({type, key}) => type === 'threadPost' && key === answer.uri)
  await app.find(now => now.profile.did && isThere(now))
  await app.now.block[0]()
  await app.now.thread.actions.refetch()
  await app.find(now => !isThere(now))
  await app.now.block[1]()
  await app.find(isThere)
})

test('the own profile is completed from its record', async () => {
  const {did, handle} = amina
  sandbox.faults.next('app.zudi.actor.getProfile', {body: {did, handle, displayName: '  '}})
  const app = await openProfile(amina)
  expect(app.now.profile.displayName).toMatch(/Amina/)
  expect(app.now.profile.avatar).toMatch(/com\.atproto\.sync\.getBlob\?did=.+&cid=.+/)
})

test('an account that the network refuses is read from its own server, if it is an own one', async () => {
  const refusal = {status: 400, body: {error: 'AccountDeactivated', message: 'Deactivated'}}
  sandbox.faults.next('app.zudi.actor.getProfile', refusal)
  const app = await openProfile(youssef)
  expect(app.now.profile.handle).toBe(youssef.handle)
  closeApp()

  whom = walid.did
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 500})
  const other = await openApp(amina, useAccount)
  await other.find(({error}) => error)
})

test('an edit keeps what it does not know, and is done when others see it', async () => {
  const app = await openProfile(amina)
  const before = app.now.profile
  const picture = 'data:image/png;base64,iVBORw0KGgo='
  await app.now.edit.mutateAsync({
    profile: before,
    updates: {displayName: 'Amina B.'},
    newUserBanner: {path: picture, mime: 'image/png'},
  })
  const after = await app.find(({profile}) => profile.displayName === 'Amina B.' && profile)
  expect(after.description ?? '').toBe('')
  expect(after.avatar).toBe(before.avatar)
  expect(after.banner).not.toBe(before.banner)
})

test('a long list of accounts is asked for in parts', async () => {
  const handles = Array.from({length: 30}, (_, i) => (i % 2 ? amina.did : lea.did))
  const app = await openApp(amina, () => useProfilesQuery({handles}))
  const data = await app.find(({data}) => data)
  expect(data.profiles.length).toBeGreaterThan(2)
})
