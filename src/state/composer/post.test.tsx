import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {RichText} = await import('@/atproto/rich-text/rich-text')
const {NO_ANSWER, XrpcError} = await import('@/atproto/xrpc')
const {composerReducer, createComposerState} = await import('./state')
const {post} = await import('./post')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina, omar} = sandbox.accounts
const useTools = () => ({agent: useAgent(), queryClient: useQueryClient()})
type Tools = ReturnType<typeof useTools>
let tools: Tools
beforeEach(async () => {
  const app = await openApp(amina, useTools)
  tools = await app.find(now => (now.agent.did ? now : undefined))
})

/** A thread of these texts, as it is typed. */
function written(...texts: string[]) {
  let state = createComposerState({})
  for (const [i, text] of texts.entries()) {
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
const send = (thread: ReturnType<typeof written>, more: {replyTo?: string} = {}) =>
  post(tools.agent, tools.queryClient, {thread, ...more})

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
  const {uris} = await send(thread)
  const posts = await Promise.all(uris.map(read))
  expect(posts.map(found => found?.record.text)).toEqual([
    '  Un  \n\nصباح الخير 👋🏽 #tea',
    'Two @omar.mirvak.test @nobody.test',
    'Three',
  ])
  const refs = posts.map(found => ({uri: found!.uri, cid: found!.cid}))
  expect(posts.map(found => found?.record.reply)).toEqual([
    undefined,
    {root: refs[0], parent: refs[0]},
    {root: refs[0], parent: refs[1]},
  ])
  expect(posts[0]?.threadgate?.record).toMatchObject({post: uris[0], allow: []})
  expect(posts[1]?.record.facets?.map(({features}) => features[0])).toMatchObject([{did: omar.did}])
})

test('a post of which only the answer was lost is not written twice', async () => {
  const {agent} = tools
  const call = agent.call.bind(agent) as (...input: unknown[]) => Promise<never>
  /** The service writes, and the way back is cut; then it is out of reach for a moment. */
  const cut = vi.spyOn(agent, 'call').mockImplementation(async (id, ...rest) => {
    if (id === 'com.atproto.repo.getRecord') throw new XrpcError(NO_ANSWER, 'NetworkError', '')
    const answer = await call(id, ...rest)
    if (id === 'com.atproto.repo.applyWrites') throw new XrpcError(NO_ANSWER, 'NetworkError', '')
    return answer
  })
  const thread = written('Only once')
  await expect(send(thread)).rejects.toThrow()
  cut.mockRestore()
  const {uris} = await send(thread)

  const {data} = await agent.call('app.zudi.feed.getAuthorFeed', {actor: amina.did, limit: 50})
  const same = data.feed.filter(({post}) => (post.record as Post).text === 'Only once')
  expect(same.map(({post}) => post.uri)).toEqual(uris)
})

test('an answer keeps the root of its thread, and says when its post is gone', async () => {
  const {uris} = await send(written('Root', 'Middle'))
  const reply = await send(written('Leaf'), {replyTo: uris[1]})
  expect((await read(reply.uris[0]!))?.record.reply).toMatchObject({
    root: {uri: uris[0]},
    parent: {uri: uris[1]},
  })
  await tools.agent.deletePost(uris[1]!)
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
