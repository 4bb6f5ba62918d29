/*
 * Drives the like, repost, delete and reply-count hooks against a sandbox server and checks both
 * what the reader sees and what was sent. Before each test, Lea writes a fresh post whose address
 * goes into the shared `uri`, and the record of requests is emptied. A test then opens the app
 * with a hook, presses what `app.now` gives, waits with `app.find` for a state, and compares
 * `written()` with the expected order. Faults set on the sandbox make coming requests slow,
 * failing or unanswered.
 */
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../sandbox/server'

/**
 * The settings have to be on `globalThis` before any app module runs. Static imports are hoisted
 * above this line, so those modules are imported with `await import` further down. Port 0 lets the
 * system choose a free port.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn} = await import('@/state/queries/testing')
const {countOwnReply, usePostShadow} = await import('@/state/cache/post-shadow')
const {getActionHistory} = await import('@/state/people/queries/my-accounts/action-history')
const {useAgent} = await import('@/state/session')
const {RQKEY: feedKey} = await import('@/state/feeds/queries/keys')
const {queryClient} = await import('@/state/queries/client')
const {RQKEY, usePostQuery} = await import('./query')
const {usePostDeleteMutation} = await import('./delete')
const {usePostLikeMutationQueue} = await import('./like')
const {usePostRepostMutationQueue} = await import('./repost')

const {amina, lea, youssef} = sandbox.accounts
/**
 * Stands in while the query has no data: the hooks below run on every render and need a post to
 * work on.
 */
const nothingYet = {uri: '', cid: '', author: {did: '', handle: ''}, indexedAt: ''} as PostView

let uri = ''

/** One post in two views, each with buttons of its own. */
function usePostInTwoViews() {
  const agent = useAgent()
  const {data = nothingYet} = usePostQuery(uri)
  const shown = usePostShadow(data)
  // The shadow of a deleted post is a symbol instead of a post. The hooks then go on with the
  // loaded data, and `isGone` is what tells a test.
  const isGone = typeof shown === 'symbol'
  const post = isGone ? data : shown
  return {
    agent,
    data,
    post,
    isGone,
    here: usePostLikeMutationQueue(post, undefined, undefined, 'Post'),
    there: usePostLikeMutationQueue(post, undefined, undefined, 'PostThreadItem'),
    repost: usePostRepostMutationQueue(post, undefined, undefined, 'Post'),
    remove: usePostDeleteMutation(),
  }
}

async function openPost() {
  const app = await openApp(amina, usePostInTwoViews)
  await app.find(({data}) => data.uri)
  return app
}

/** What was written, in order: "+like", "-like". */
const written = () =>
  sandbox.requests.flatMap(({path, body}) => {
    // A path that is neither a create nor a delete leaves `action` undefined, and the empty array
    // drops it from the result. A create in a collection that ends in `.like` gives "+like".
    const [, action] = path.match(/repo\.(create|delete)Record$/) ?? []
    if (!action) return []
    const {collection} = body as {collection: string}
    return `${action === 'create' ? '+' : '-'}${collection.split('.').pop()}`
  })

/**
 * Never rejects, and answers in the order of the presses, not in the order they ended. A press
 * that was overtaken shows up by the name of its error, "AbortError".
 */
const ends = async (presses: Promise<unknown>[]) =>
  (await Promise.allSettled(presses)).map(end =>
    end.status === 'fulfilled' ? (end.value ? 'on' : 'off') : end.reason.name,
  )

// The requests are emptied last, or the creation of the post itself would stand first in
// `written()`.
beforeEach(async () => {
  const app = await openApp(lea, useAgent)
  const record = {text: 'Salam', langs: ['en']}
  uri = (await app.now.post(record)).uri
  closeApp()
  sandbox.requests.length = 0
})
// A fault that no request has used up would otherwise hit the next test.
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('like, unlike, like: one like is sent, and the post shows it at once', async () => {
  const app = await openPost()
  const [like, unlike] = app.now.here
  sandbox.faults.next('com.atproto.repo.createRecord', {delayMs: 100})
  // Not awaited yet: the delay of 100 ms leaves time to see the pending like on the next line.
  const presses = ends([like(), unlike(), like()])
  await app.find(({post}) => post.viewer?.like === 'pending' && post.likeCount === 1)
  // The last press wants what the first is already sending, so one create is enough, and both
  // later presses end as overtaken.
  expect(await presses).toEqual(['on', 'AbortError', 'AbortError'])
  expect(written()).toEqual(['+like'])
  await app.find(({post}) => post.viewer?.like?.startsWith('at://'))
  expect(getActionHistory().likes).toEqual([uri])
})

test('an unlike in another view waits for the like, and takes that very record back', async () => {
  sandbox.faults.next('com.atproto.repo.createRecord', {delayMs: 100})
  const app = await openPost()
  const liked = app.now.here[0]()
  await app.find(({post}) => post.viewer?.like === 'pending')
  // The unlike comes from the other view while the like has no record address yet. It can only
  // delete the right record by waiting for the answer to the create.
  expect(await ends([liked, app.now.there[1]()])).toEqual(['on', 'off'])
  expect(written()).toEqual(['+like', '-like'])
  // Asks the server itself, past the cache, whether the like is really gone.
  const {posts} = (await app.now.agent.call('app.zudi.feed.getPosts', {uris: [uri]})).data
  expect(posts[0].viewer?.like).toBeUndefined()
  expect(app.now.post).toMatchObject({likeCount: 0})
})

test('a like or unlike that fails is taken back, and the next one is sent', async () => {
  const app = await openPost()
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 500})
  const [like] = app.now.here
  expect(await ends([like()])).toEqual(['Error'])
  // The fault counts for one request only. The early like has to be undone before the second
  // press, which then goes through.
  await app.find(({post}) => !post.viewer?.like && post.likeCount === 0)
  expect(await ends([like()])).toEqual(['on'])
  sandbox.faults.next('com.atproto.repo.deleteRecord', {status: 500})
  expect(await ends([app.now.here[1]()])).toEqual(['Error'])
  // A failed unlike has to bring back the real record address as well as the count of 1, since the
  // next unlike needs that address.
  await app.find(({post}) => post.viewer?.like?.startsWith('at://') && post.likeCount === 1)
  expect(await ends([app.now.here[1]()])).toEqual(['off'])
})

test('a repost that was written, though nobody answered, is not written again', async () => {
  const app = await openPost()
  const [repost, unrepost] = app.now.repost
  // The first create is written but its answer is lost, and dropped look-ups keep the press from
  // finding that out, so it rejects. The second press ends "on" with still a single create in the
  // list.
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true})
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true, times: 9})
  await expect(repost()).rejects.toThrow()
  sandbox.faults.clear()
  expect(await ends([repost()])).toEqual(['on'])
  expect(written()).toEqual(['+repost'])
  await unrepost()
  await repost()
  expect(written()).toEqual(['+repost', '-repost', '+repost'])
})

test('a like and a repost show on what is loaded later, even if the network does not know of them yet', async () => {
  const app = await openPost()
  const before = app.now.data
  await app.now.here[0]()
  await app.now.repost[0]()
  // Puts back the view from before both presses, as a network would answer that has not heard of
  // them.
  queryClient.setQueryData(RQKEY(uri), {...before})
  await app.find(({post, data}) => data !== before && post.viewer?.like?.startsWith('at://'))
  expect(app.now.post.viewer?.repost).toMatch(/^at:/)
})

test('the lists of what one likes and posts are read anew when they open next', async () => {
  const app = await openPost()
  const feeds = [`likes|${amina.did}`, `author|${amina.did}|posts_with_replies`, 'following']
  // Tells which lists were marked as outdated since the last call. Setting data clears that mark,
  // and creates a list that is not there yet, so each call starts the next one afresh.
  const outdated = () => {
    const old = feeds.map(feed => queryClient.getQueryState(feedKey(feed))?.isInvalidated)
    for (const feed of feeds) queryClient.setQueryData(feedKey(feed), {pages: [], pageParams: []})
    return old
  }
  // Only sets the lists up; its answer is not needed.
  outdated()
  const [[like, unlike], [repost, unrepost]] = [app.now.here, app.now.repost]
  for (const press of [like, unlike]) {
    await press()
    expect(outdated()).toEqual([true, false, false])
  }
  for (const press of [repost, unrepost]) {
    await press()
    expect(outdated()).toEqual([false, true, false])
  }
})

test('the end of a like is not told to the account that came since', async () => {
  const app = await openPost()
  sandbox.faults.next('com.atproto.repo.createRecord', {delayMs: 300})
  const liked = app.now.here[0]()
  // The account changes only after the create has reached the sandbox, while its answer is still
  // 300 ms away.
  await vi.waitFor(() => expect(written()).toEqual(['+like']))
  await signIn(youssef)
  // Either end of the press will do; what counts is that the new account sees no like and has none
  // in its history.
  await liked.catch(() => {})
  await app.find(({data}) => data.uri)
  expect(app.now.post.viewer?.like).toBeUndefined()
  expect(getActionHistory().likes).toEqual([])
})

test('a deleted post goes from its views, and stays when the deletion fails', async () => {
  const app = await openApp(lea, usePostInTwoViews)
  await app.find(({data}) => data.uri)
  sandbox.faults.next('com.atproto.repo.deleteRecord', {status: 500})
  await expect(app.now.remove.mutateAsync({uri})).rejects.toThrow()
  expect(app.now.isGone).toBe(false)
  // Here the deletion is carried out and only its answer is lost, so the mutation has to succeed
  // all the same.
  sandbox.faults.next('com.atproto.repo.deleteRecord', {lose: true})
  await app.now.remove.mutateAsync({uri})
  await app.find(({isGone}) => isGone)
})

test('a reply counts until it is deleted', async () => {
  const {now, find} = await openPost()
  const {agent, data} = now
  const {cid} = data
  const reply = await agent.post({text: 'Yes', reply: {root: {uri, cid}, parent: {uri, cid}}})
  countOwnReply(queryClient, uri)
  await find(({post}) => post.replyCount === 1)
  const {posts} = (await agent.call('app.zudi.feed.getPosts', {uris: [reply.uri]})).data
  // The reply is in the cache, as if it had been opened, before it is deleted. The count of its
  // parent goes from 0 to 1 and back to 0.
  queryClient.setQueryData(RQKEY(reply.uri), posts[0])
  await now.remove.mutateAsync({uri: reply.uri})
  await find(({post}) => post.replyCount === 0)
})
