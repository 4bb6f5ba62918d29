/*
 * Runs `post` against a sandbox server and reads back what was really written. Before each test
 * the app is opened for one account, and its agent and query client are kept in `tools`, which the
 * helpers share. Threads are built with the composer's reducer, sent, and then looked up by
 * address or in the author's feed. Many of the tests break a call on purpose, to show that a
 * second try neither doubles a post nor leaves half a thread behind.
 */
import {i18n} from '@lingui/core'
import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../sandbox/server'

/** A picture that was encoded on the phone: a few bytes, with a width of its own. */
vi.mock('@/platform/photos', () => ({
  // The two bytes spell the width, so pictures of different widths differ in content: 640 gives 2
  // and 128. The height has a fraction on purpose, to show that whole numbers reach the record.
  encodeImage: async (_: string, {width = 640}) => {
    const path = `data:image/jpeg;base64,${btoa(String.fromCharCode(width >> 8, width & 255))}`
    return {path, mime: 'image/jpeg', size: 2, width, height: width / 2 + 0.4}
  },
  dropImage: () => {},
}))

const sandbox = await startSandbox({port: 0})
// Has to be set before the app's modules are imported below, so that they find the sandbox even if
// they read settings while loading.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {RichText} = await import('@/atproto/rich-text/rich-text')
const {NO_ANSWER, XrpcError} = await import('@/atproto/xrpc')
const {createComposerImage} = await import('./gallery')
const {composerReducer, createComposerState, postReducer} = await import('./state')
const {post} = await import('./post')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina, omar} = sandbox.accounts
const useTools = () => ({agent: useAgent(), queryClient: useQueryClient()})
type Tools = ReturnType<typeof useTools>
let tools: Tools
beforeEach(async () => {
  const app = await openApp(amina, useTools)
  // `publish` needs the account's did at once, so a test starts only when the agent has one.
  tools = await app.find(now => (now.agent.did ? now : undefined))
})

/** A thread of these texts, as it is typed. */
function written(...texts: string[]) {
  let state = createComposerState({})
  for (const [i, text] of texts.entries()) {
    // A new state already holds one post, so one is added only from the second text on.
    if (i) state = composerReducer(state, {type: 'add_post'})
    const {id: postId} = state.thread.posts[i]!
    state = composerReducer(state, {type: 'focus_post', postId})
    const richtext = new RichText({text})
    state = composerReducer(state, {
      type: 'update_post',
      postId,
      postAction: {type: 'update_richtext', richtext},
    })
  }
  return state.thread
}
/**
 * `post` knows a thread by the object of its first post. Sending the same thread again after a
 * success returns the first answer; after a failure it is a real second try.
 */
const send = (
  thread: ReturnType<typeof written>,
  more: {replyTo?: string; langs?: string[]} = {},
) => post(tools.agent, tools.queryClient, {thread, ...more})

async function read(uri: string) {
  const {data} = await tools.agent.call('app.zudi.feed.getPosts', {uris: [uri]})
  const [view] = data.posts
  return view && {...view, record: view.record as Post}
}

test('a thread goes out whole, each post the answer to the one before', async () => {
  const thread = written(
    '\n  Un  \n\n\n\nصباح الخير 👋🏽 #tea ',
    'Two @omar.mirvak.test @nobody.test',
    'Three',
  )
  thread.threadgate = [{type: 'nobody'}]
  const {uris} = await send(thread, {langs: ['ar', 'fr', 'en', 'es']})
  const posts = await Promise.all(uris.map(read))
  // Leading line breaks and the blank at the end are cut, and four breaks in a row become two, but
  // the spaces around "Un" stay.
  expect(posts.map(found => found?.record.text)).toEqual([
    '  Un  \n\nصباح الخير 👋🏽 #tea',
    'Two @omar.mirvak.test @nobody.test',
    'Three',
  ])
  const refs = posts.map(found => ({uri: found!.uri, cid: found!.cid}))
  // The cids in the replies were worked out before anything was written. That they equal those the
  // server reports shows that both sides count alike.
  expect(posts.map(found => found?.record.reply)).toEqual([
    undefined,
    {root: refs[0], parent: refs[0]},
    {root: refs[0], parent: refs[1]},
  ])
  expect(posts[2]?.record.langs).toEqual(['ar', 'fr', 'en'])
  expect(posts[0]?.threadgate?.record).toMatchObject({post: uris[0], allow: []})
  // The unknown handle stays in the text as plain words; only the one that was found becomes a
  // mention.
  expect(posts[1]?.record.facets?.map(({features}) => features[0])).toMatchObject([{did: omar.did}])
})

// A busy server is not the same as an unknown handle: sending fails, so that the post doesn't go
// out without its mention.
test.each([429, 503])('a post waits where %i hides whom it mentions', async status => {
  const thread = written(`Busy ${status} @omar.mirvak.test`)
  sandbox.faults.next('com.atproto.identity.resolveHandle', {status})
  await expect(send(thread)).rejects.toMatchObject({status})
  const {uris} = await send(thread)
  expect((await read(uris[0]!))?.record.facets?.[0]?.features).toMatchObject([{did: omar.did}])
})

/** The service writes, the way back is cut, and for a while nobody answers. */
async function loseAnswer(thread: ReturnType<typeof written>) {
  const {agent} = tools
  // Bound before the spy is set, or the mock would call itself.
  const call = agent.call.bind(agent) as (...input: unknown[]) => Promise<never>
  const lost = new XrpcError(NO_ANSWER, 'NetworkError', 'Lost')
  const cut = vi.spyOn(agent, 'call').mockImplementation(async (id, ...rest) => {
    // Also cuts the look that `publish` takes after a failed write; otherwise it would find the
    // post and report success.
    if (id === 'com.atproto.repo.getRecord') throw lost
    const answer = await call(id, ...rest)
    // Thrown only after the real call, so the records are on the server although the sender sees a
    // failure.
    if (id === 'com.atproto.repo.applyWrites') throw lost
    return answer
  })
  await expect(send(thread)).rejects.toThrow('Lost')
  cut.mockRestore()
}

async function own(text: RegExp) {
  const input = {actor: amina.did, limit: 50}
  const {data} = await tools.agent.call('app.zudi.feed.getAuthorFeed', input)
  return data.feed.filter(({post}) => text.test((post.record as Post).text)).map(it => it.post.uri)
}

test('a post of which only the answer was lost is not written twice', async () => {
  const thread = written('Only once')
  await loseAnswer(thread)
  // The kept attempt leads to the record that is out. Its time and digest match, so it is returned
  // and nothing is written.
  const {uris} = await send(thread)
  expect(await own(/^Only once/)).toEqual(uris)
})

test('what was changed after a lost answer is what is out in the end', async () => {
  const thread = written('Draft of it', 'Draft of more')
  thread.threadgate = [{type: 'nobody'}]
  await loseAnswer(thread)
  const [first] = thread.posts
  // The id stays and the text changes, so the digest no longer matches. The old records, the
  // second post and the gate among them, are deleted before the new ones are written.
  const changed = {...first!, richtext: new RichText({text: 'Final form of it'})}
  const {uris} = await send({...thread, posts: [changed]})
  expect(await own(/^(Draft of|Final form)/)).toEqual(uris)
  expect((await read(uris[0]!))?.threadgate?.record).toMatchObject({post: uris[0]})
})

test('two presses write one post, and so does a third after it is out', async () => {
  const thread = written('Pressed twice')
  // The copy is a new thread object but holds the same first post, so both calls share one
  // promise.
  const [one, two] = await Promise.all([send(thread), send({...thread})])
  expect([two, await send(thread)]).toEqual([one, one])
  expect(await own(/^Pressed twice/)).toEqual(one.uris)
})

test('nothing of a thread is written when one picture does not arrive', async () => {
  const thread = written('With no picture', 'With a picture')
  const picture = await createComposerImage({
    path: 'photo',
    width: 3000,
    height: 1500,
    mime: 'image/jpeg',
  })
  thread.posts[1] = postReducer(thread.posts[1]!, {
    type: 'embed_add_images',
    images: [{...picture, alt: 'صورة'}],
  })
  // Embeds are resolved for the whole thread before the single write, so a failure in the second
  // post keeps the first from going out too.
  sandbox.faults.next('com.atproto.repo.uploadBlob', {status: 500})
  await expect(send(thread)).rejects.toThrow()
  expect(await own(/picture$/)).toEqual([])

  const {uris} = await send(thread)
  // The picture of 3000 by 1500 goes out 2000 wide, and the encoder's height of 1000.4 is recorded
  // as 1000.
  expect((await read(uris[1]!))?.record.embed).toMatchObject({
    images: [{alt: 'صورة', aspectRatio: {width: 2000, height: 1000}}],
  })
})

test('a picture that hangs on its way can be stopped, and the second try makes one post', async () => {
  const thread = written('Stopped once')
  const picture = await createComposerImage({
    path: 'data:,a',
    width: 4,
    height: 2,
    mime: 'image/png',
  })
  thread.posts[0] = postReducer(thread.posts[0]!, {type: 'embed_add_images', images: [picture]})
  const upload = sandbox.faults.hold('com.atproto.repo.uploadBlob')
  const control = new AbortController()
  const first = post(tools.agent, tools.queryClient, {thread, signal: control.signal})
  // Waits until the upload has reached the server, so that the stop falls in the middle of it.
  await upload.arrived
  control.abort()
  await expect(first).rejects.toMatchObject({name: 'AbortError'})
  // The first upload may finish now, but its try was rejected before the write and can't add a
  // post.
  upload.letGo()
  await send(thread)
  expect(await own(/^Stopped once/)).toHaveLength(1)
})

test('an answer keeps the root of its thread, and says when its post is gone', async () => {
  const {uris} = await send(written('Root', 'Middle'))
  const reply = await send(written('Leaf'), {replyTo: uris[1]})
  // The root is taken from the reply that "Middle" carries, not from "Middle" itself.
  expect((await read(reply.uris[0]!))?.record.reply).toMatchObject({
    root: {uri: uris[0]},
    parent: {uri: uris[1]},
  })
  await tools.agent.deletePost(uris[1]!)
  // The answered post is read before any record is made, so a missing one ends the try with
  // nothing written.
  await expect(send(written('Late'), {replyTo: uris[1]})).rejects.toThrow('not locate record')
})

test('a link becomes a card, and a link to a post becomes a quote', async () => {
  const {uris} = await send(written('To be quoted'))
  const rkey = uris[0]!.split('/').pop()
  const web = `https://zudi.test/profile/${amina.did}/post/${rkey}`
  const thread = createComposerState({initText: `See https://example.com/bread and ${web}`}).thread
  expect(thread.posts[0]?.embed).toMatchObject({
    link: {uri: 'https://example.com/bread'},
    quote: {uri: web},
  })
  const sent = await send(thread)
  expect((await read(sent.uris[0]!))?.record.embed).toMatchObject({
    $type: 'app.zudi.embed.recordWithMedia',
    record: {record: {uri: uris[0]}},
    media: {external: {uri: 'https://example.com/bread', title: expect.any(String)}},
  })
})
