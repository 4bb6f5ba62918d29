/*
 * Tests the views made from the data server's records against a running sandbox. `beforeAll`
 * starts it, sets the settings, and only then loads the module under test and signs in as youssef.
 * The tests share that account and its posts, so what an earlier one writes is still there for a
 * later one.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {RecordView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import type {SelfLabels} from '@/atproto/lexicon/label'
import {type Sandbox, startSandbox} from '../../../../sandbox/server'

let sandbox: Sandbox
let agent: Agent
/**
 * Only the type is imported here, which loads nothing; the module itself is loaded in `beforeAll`,
 * after the settings are in place.
 */
let pds: typeof import('./pdsFallback')

beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  const {Agent} = await import('@/atproto/agent')
  pds = await import('./pdsFallback')
  agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  const {handle, password} = sandbox.accounts.youssef
  await agent.login({identifier: handle, password})
})
afterAll(() => sandbox.close())

const quoteOf = (post: PostView | undefined) => {
  // The cast is unchecked: it holds for plain quotes, not for posts with media beside the quote.
  const embed = post?.embed as RecordView | undefined
  return embed?.record
}

test('only refusals of the account itself lead to the own data server', () => {
  // Covers a refusal by code, by a phrase within a longer message, and by a bare string. An
  // unknown code, a network failure and no error at all must not count.
  const cases: [unknown, boolean][] = [
    [{error: 'NotFound', message: 'x'}, true],
    [new Error('Error: Profile not found'), true],
    ['Actor not found', true],
    [{error: 'InternalServerError', message: 'Oops'}, false],
    [new Error('Network request failed'), false],
    [undefined, false],
  ]
  for (const [error, refused] of cases) expect(pds.isAppViewActorRefusal(error)).toBe(refused)
})

test('quotes are followed two posts deep', async () => {
  let last = await agent.post({text: '1'})
  // Each post quotes the one before. Opening '4' shows '3' with '2' inside it, and in the place of
  // '1' a not-found view.
  for (const text of ['2', '3', '4']) {
    last = await agent.post({text, embed: {$type: 'app.zudi.embed.record', record: last}})
  }
  const post = await pds.fetchMirvakPdsPostView(last.uri)
  const third = quoteOf(post)
  expect(third).toMatchObject({value: {text: '3'}, author: {handle: 'youssef.mirvak.test'}})
  const second = third?.$type === 'app.zudi.embed.record#viewRecord' ? third.embeds?.[0] : undefined
  expect(second).toMatchObject({
    record: {value: {text: '2'}, embeds: [{record: {notFound: true}}]},
  })
})

test('what authors say of their posts still covers them', async () => {
  const labels: SelfLabels = {values: [{val: 'porn'}]}
  const {uri, cid} = await agent.post({text: 'Not for all', labels})
  const post = await pds.fetchMirvakPdsPostView(uri)
  expect(post?.labels).toMatchObject([{src: agent.did, uri, cid, val: 'porn'}])
  // Houda's label stands on the profile, not on a post, so it is looked for on the author of the
  // view.
  const {did} = sandbox.accounts.houda
  const feed = await pds.fetchMirvakPdsAuthorFeedBuilt(did)
  const houdas = feed.find(item => item.post.author.did === did)
  expect(houdas?.post.author.labels).toMatchObject([{val: '!no-unauthenticated'}])
})

test('an account’s posts and reposts come newest first, without replies', async () => {
  const did = agent.assertDid
  const amina = sandbox.accounts.amina.did
  const [{post}] = await pds.fetchMirvakPdsAuthorFeedBuilt(amina)
  await agent.repost(post.uri, post.cid)
  const feed = await pds.fetchMirvakPdsAuthorFeedBuilt(did, 12)
  // The repost was made just now, so it leads the feed by its own time, however old the post is.
  expect(feed[0]).toMatchObject({post: {uri: post.uri}, reason: {by: {did}}})
  expect(feed.length).toBeGreaterThan(2)
  expect(feed.length).toBeLessThanOrEqual(12)
  expect(feed.filter(entry => (entry.post.record as {reply?: object}).reply)).toEqual([])
  // A repost counts by the time in its reason, a post by its own. These are ISO texts, so sorting
  // them as text sorts them by time.
  const times = feed.map(({reason, post}) =>
    reason && 'indexedAt' in reason ? reason.indexedAt : post.indexedAt,
  )
  expect(times).toEqual([...times].sort().reverse())
})

test('own replies get views with their true addresses', async () => {
  const value = {$type: 'app.zudi.feed.post', text: 'Hi', createdAt: new Date().toISOString()}
  const {uri, cid} = await agent.createRecord('app.zudi.feed.post', value)
  // No `cid` is passed in. The one worked out from the record must equal the one that the server
  // gave.
  const [view] = await pds.synthesizeMirvakPdsPostViews(agent.assertDid, [{uri, value}])
  expect(view).toMatchObject({uri, cid, record: {text: 'Hi'}, author: {displayName: 'Youssef B.'}})
})

test('a profile has its counts; an account from elsewhere, or no answer, gives nothing', async () => {
  const {handle, did} = sandbox.accounts.amina
  const profile = await pds.fetchMirvakPdsProfile(handle)
  expect(profile).toMatchObject({did, handle, followsCount: expect.any(Number)})
  expect(profile?.postsCount).toBeGreaterThan(0)
  const {tom} = sandbox.accounts
  // Tom's account lives elsewhere. By DID the first lookup already fails; by handle a DID may be
  // found, but the repository behind it is not here.
  for (const actor of [tom.did, tom.handle]) {
    expect(await pds.fetchMirvakPdsProfile(actor)).toBeUndefined()
  }
  // Drops the next lookup of the account, which must end in an empty list and not in a thrown
  // error.
  sandbox.faults.next('com.atproto.repo.describeRepo', {drop: true})
  expect(await pds.fetchMirvakPdsActorLikes(did, 5)).toEqual([])
})
