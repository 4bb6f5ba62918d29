import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../../../sandbox/server'
import type {outline} from '../fixtures'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {Agent: ClientAgent} = await import('@/atproto/agent')
const {resetAccountData} = await import('@/base/account-scope')
const {invalidateOwnRecentPosts} = await import('@/state/cache/own-engagement')
const {setThreadHandoff} = await import('@/state/posts/handoffs/thread-handoff')
const {currentAccount} = await import('@/state/session/current-account')
const {agentToSessionAccount} = await import('@/state/session/agent/agent')
const {ownMarksOf} = await import('../cache/own-marks')
const {loadThread} = await import('./load-thread')
const {mergeOwnRepliesIntoThread} = await import('./own-replies')
const {threadItemOf} = await import('../rows/rows')

const {amina, youssef, lea, igor, houda} = sandbox.accounts
const METHOD = 'app.zudi.unspecced.getPostThreadV2'

const agents: Record<string, Agent> = {}
const guest = new ClientAgent({service: String(sandbox.settings.PUBLIC_APPVIEW)})

beforeAll(async () => {
  for (const {did, handle, password, host} of [amina, youssef, lea, igor, houda]) {
    const service = sandbox.settings[host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE']
    agents[did] = new ClientAgent({service: String(service)})
    await agents[did].login({identifier: handle, password})
  }
})
afterEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

/** The thread as amina, or a guest, gets it. */
async function load(anchor: string, agent = agents[amina.did], below = 10) {
  currentAccount.set(agentToSessionAccount(agent))
  invalidateOwnRecentPosts()
  const data = await loadThread(agent, {anchor, below, branchingFactor: 1, sort: 'top'})
  const withOwnReplies = await mergeOwnRepliesIntoThread(data, below, agent)
  return withOwnReplies(data)
}

const ref = ({uri, cid}: {uri: string; cid: string}) => ({uri, cid})
let latest = 0
/** Replies are in order by the time they were written, and a fast machine writes two in a millisecond. */
const nextMoment = () => {
  latest = Math.max(Date.now(), latest + 1)
  return new Date(latest)
}
const write = (by: {did: string}, text: string, reply?: Post['reply'], at = nextMoment()) =>
  agents[by.did].post({text, reply, createdAt: at.toISOString()})
const answer = (to: {uri: string; cid: string}, root = to) => ({root: ref(root), parent: ref(to)})

const textsOf = ({thread}: {thread: Parameters<typeof outline>[0]}) =>
  thread.map(item => {
    const value = 'value' in item ? item.value : undefined
    const post = value && 'post' in value ? (value.post as PostView) : undefined
    const depth = 'depth' in item ? item.depth : ''
    return `${depth} ${post ? (post.record as Post).text : value?.$type?.split('#')[1]}`
  })

/** The own AppView knows only these posts yet. */
const lagWith = (items: unknown[], hasOtherReplies = false) =>
  sandbox.faults.next(METHOD, {
    service: 'appView',
    status: 200,
    body: {thread: items, hasOtherReplies},
  })
const notFound = (uri: string) => [
  {uri, depth: 0, value: {$type: 'app.zudi.unspecced.defs#threadItemNotFound'}},
]

const asked = () =>
  sandbox.requests.filter(({path}) => path.endsWith(METHOD)).map(({service}) => service)

test('the own AppView is asked without credentials, and told who reads', async () => {
  const {uri} = await write(youssef, 'Hello')
  sandbox.requests.length = 0
  expect(textsOf(await load(uri))).toEqual(['0 Hello'])
  const [request] = sandbox.requests.filter(({path}) => path.endsWith(METHOD))
  expect(request).toMatchObject({service: 'appView'})
  expect(request.headers.authorization).toBeUndefined()
  expect(Object.entries(request.query)).toEqual([
    ['anchor', uri],
    ['below', '10'],
    ['branchingFactor', '1'],
    ['sort', 'top'],
    ['viewerDid', amina.did],
  ])
})

test('people of other servers keep their pictures', async () => {
  const [item] = (await load((await write(lea, 'Hello')).uri)).thread
  const {author} = (item.value as {post: PostView}).post
  expect((await fetch(author.avatar as string)).headers.get('content-type')).toContain('image/')
})

test('when it fails, a post of the own data server stands alone, with the own replies', async () => {
  const post = await write(youssef, 'Hello')
  await write(amina, 'Me too', answer(post))
  setThreadHandoff({...post, likeCount: 7, author: youssef, record: {}, indexedAt: ''} as PostView)
  sandbox.faults.next(METHOD, {service: 'appView', status: 500})
  const data = await load(post.uri)
  expect(textsOf(data)).toEqual(['0 Hello', '1 Me too'])
  expect(data.thread[0].value).toMatchObject({post: {likeCount: 7, repostCount: 0}})
  expect(asked()).toEqual(['appView'])
  resetAccountData()

  const foreign = await write(lea, 'Bonjour')
  sandbox.faults.next(METHOD, {service: 'appView', status: 500})
  await expect(load(foreign.uri)).rejects.toThrow('getPostThreadV2 failed: 500')
})

test('what it does not know yet comes from the account’s server, the record, or the row', async () => {
  const post = await write(youssef, 'Fresh')
  lagWith(notFound(post.uri))
  expect(textsOf(await load(post.uri))).toEqual(['0 Fresh'])
  expect(asked()).toEqual(['appView', 'pds'])

  sandbox.faults.next(METHOD, {status: 502, times: 2, service: 'pds'})
  lagWith(notFound(post.uri))
  expect(textsOf(await load(post.uri))).toEqual(['0 Fresh'])

  const foreign = await write(lea, 'Frais')
  const misses = () => {
    lagWith(notFound(foreign.uri))
    sandbox.faults.next(METHOD, {status: 502, service: 'pds'})
  }
  misses()
  expect(textsOf(await load(foreign.uri))).toEqual(['0 threadItemNotFound'])
  const record = {$type: 'app.zudi.feed.post', text: 'Frais'}
  setThreadHandoff({...foreign, author: lea, record, indexedAt: ''} as unknown as PostView)
  misses()
  expect(textsOf(await load(foreign.uri))).toEqual(['0 Frais'])
})

test('what is kept from a reader is not rebuilt from the record', async () => {
  const blocking = await write(igor, 'Not for Amina')
  expect(textsOf(await load(blocking.uri))).toEqual(['0 threadItemBlocked'])
  lagWith(notFound(blocking.uri))
  expect(textsOf(await load(blocking.uri))).toEqual(['0 threadItemBlocked'])

  const members = await write(houda, 'For members')
  const hidden = ['0 threadItemNoUnauthenticated']
  expect(textsOf(await load(members.uri, guest))).toEqual(hidden)
  sandbox.requests.length = 0
  expect(textsOf(await load(members.uri, guest))).toEqual(hidden)
  expect(asked()).toEqual(['appView'])
  sandbox.faults.next(METHOD, {service: 'appView', status: 500})
  expect(textsOf(await load(members.uri, guest))).toEqual(hidden)
  expect(textsOf(await load(members.uri))).toEqual(['0 For members'])
})

test('own replies stand under what they answer, until the service has them', async () => {
  const root = await write(lea, 'root')
  const other = await write(lea, 'other', answer(root))
  const first = await write(amina, 'first', answer(root))
  await write(amina, 'second', answer(root))
  await write(amina, 'on first', answer(first, root))
  await write(amina, 'on other', answer(other, root))
  const view = async (uri: string) =>
    (await agents[amina.did].call('app.zudi.feed.getPosts', {uris: [uri]})).data.posts[0]
  const known = [threadItemOf(await view(root.uri), 0), threadItemOf(await view(other.uri), 1)]

  lagWith(known)
  expect(textsOf(await load(root.uri))).toEqual([
    '0 root',
    '1 second',
    '1 first',
    '2 on first',
    '1 other',
    '2 on other',
  ])
  lagWith(known)
  expect(textsOf(await load(root.uri, agents[amina.did], 1))).toEqual([
    '0 root',
    '1 second',
    '1 first',
    '1 other',
  ])
  // In the thread of a reply, the answers to its parent are not its own.
  lagWith([
    {...known[0], depth: -1},
    {...known[1], depth: 0},
  ])
  expect(textsOf(await load(other.uri))).toEqual(['-1 root', '0 other', '1 on other'])
  lagWith([{...known[1], depth: 0}])
  expect(textsOf(await load(other.uri))).toEqual(['0 other', '1 on other'])
  lagWith(known)
  expect(textsOf(await load(root.uri, guest))).toEqual(['0 root', '1 other'])
})

test('an own reply that a thread leaves out has the likes and answers that it got', async () => {
  const root = await write(lea, 'root')
  const mine = await write(amina, 'mine', answer(root))
  await write(amina, 'more', answer(mine, root))
  await agents[youssef.did].like(mine.uri, mine.cid)
  const [view] = (await agents[amina.did].call('app.zudi.feed.getPosts', {uris: [root.uri]})).data
    .posts
  const counts = async () => {
    lagWith([threadItemOf(view, 0)])
    const {post} = (await load(root.uri)).thread[1].value as {post: PostView}
    return [post.likeCount, post.replyCount]
  }
  expect(await counts()).toEqual([1, 1])
  // The service doesn't know it yet: of its answers the own ones are known.
  sandbox.faults.next('app.zudi.feed.getPosts', {status: 200, body: {posts: []}})
  expect(await counts()).toEqual([0, 1])
})

test('an own reply whose parent is not shown stands under the anchor, if it belongs there', async () => {
  const root = await write(lea, 'root')
  const first = await write(lea, 'first', answer(root))
  const deep = await write(lea, 'deep', answer(first, root))
  await write(amina, 'on deep', answer(deep, root), new Date('2024-01-01'))
  let last = await write(amina, 'a', answer(first, root), new Date('2024-01-02'))
  last = await write(amina, 'b', answer(last, root), new Date('2024-01-03'))
  await write(amina, 'c', answer(last, root), new Date('2024-01-04'))
  const {data} = await agents[amina.did].call('app.zudi.feed.getPosts', {
    uris: [root.uri, first.uri],
  })
  const [top, reply] = data.posts

  lagWith([threadItemOf(top, 0), threadItemOf(reply, 1)])
  const inRoot = await load(root.uri, agents[amina.did], 2)
  expect(textsOf(inRoot)).toEqual(['0 root', '1 c', '1 on deep', '1 first', '2 a'])
  // Where some replies are kept apart, what it answers may be one of them.
  lagWith([threadItemOf(top, 0), threadItemOf(reply, 1)], true)
  const besideHidden = await load(root.uri, agents[amina.did], 2)
  expect(textsOf(besideHidden)).toEqual(['0 root', '1 c', '1 first', '2 a'])
  // Whether it belongs to this branch is known only of answers to an own reply.
  lagWith([threadItemOf(reply, 0)])
  const inFirst = await load(first.uri, agents[amina.did], 1)
  expect(textsOf(inFirst)).toEqual(['0 first', '1 c', '1 a'])
})

test('whoever opens a thread from a row waits for one answer of their own server, and no second', async () => {
  const agent = agents[amina.did]
  const post = await write(amina, 'saved')
  await agent.call('app.zudi.bookmark.createBookmark', ref(post))
  const {did, handle} = amina
  const view: PostView = {
    uri: post.uri,
    cid: post.cid,
    author: {did, handle},
    record: {},
    indexedAt: '',
  }
  const thread = [threadItemOf(view, 0)]
  const anchor = post.uri.replace(did, handle)
  const marksAfter = async (requests: number) => {
    sandbox.requests.length = 0
    const marked = (await ownMarksOf(agent, anchor))({thread})
    expect(marked.thread[0].value).toMatchObject({post: {viewer: {bookmarked: true}}})
    expect(sandbox.requests).toHaveLength(requests)
  }
  await marksAfter(2)
  setThreadHandoff(view)
  await marksAfter(1)
  resetAccountData()
})
