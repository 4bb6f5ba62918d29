/*
 * Runs the comment hooks and `submitVideoComment` against a sandbox server, then reads from its
 * recorded requests what was written. `anchor` is shared: the first test sets it, and
 * `useComments` reads it at each render. `closeApp` runs after each test, while the server lasts
 * until all are done.
 */
import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
/**
 * Port 0 lets the system choose a free one. The settings must be in place before the app's modules
 * load, which is why those are imported dynamically below.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {indentOf} = await import('./indent')
const {submitVideoComment} = await import('./submit')
const {useCommentsThread} = await import('./thread')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina, omar} = sandbox.accounts
let anchor: string | undefined

const useComments = () => ({
  agent: useAgent(),
  queryClient: useQueryClient(),
  ...useCommentsThread(anchor),
})

/**
 * Looks through at most 100 entries of the author's feed, and gives `undefined` if none contains
 * the text.
 */
async function findPost(author: string, text: string) {
  const {settings} = sandbox
  const feed = `${settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed?limit=100&actor=${author}`
  const answer: {feed: {post: {uri: string; record: Post}}[]} = await (await fetch(feed)).json()
  return answer.feed.find(({post}) => post.record.text.includes(text))?.post.uri
}

/**
 * Takes the latest `applyWrites` request, so it has to be read before the next comment is sent.
 * Only the first record of that request counts.
 */
const written = () => {
  const {body} = sandbox.requests.findLast(({path}) => path.endsWith('applyWrites'))!
  return (body as {writes: {value: Post}[]}).writes[0].value
}

test('a comment answers its target and keeps the root of the thread', async () => {
  anchor = await findPost(omar.did, 'box of books')
  const app = await openApp(amina, useComments)
  const items = await app.find(({threadData}) => threadData?.items)
  const comment = items.find(({depth}) => depth === 1)
  const {agent, queryClient} = app.now
  const send = {agent, queryClient, targetUri: anchor!}

  await submitVideoComment({...send, text: '  The goat is innocent. #goats '})
  // Outer spaces are gone, and the hashtag has become a facet. For a direct comment, root and
  // parent are both the post.
  expect(written()).toMatchObject({
    text: 'The goat is innocent. #goats',
    facets: [{features: [{tag: 'goats'}]}],
    reply: {root: {uri: anchor}, parent: {uri: anchor}},
  })
  // Waits until the thread has grown by the new comment.
  await app.find(({threadData}) => threadData && threadData.items.length > items.length)

  // Answering a comment moves the parent to it while the root stays the post.
  const targetUri = comment?.type === 'threadPost' ? comment.uri : ''
  const gif = {url: 'https://media.tenor.com/AbCdEfGhAAAAM/goat.gif?hh=200&ww=200', title: 'Goat'}
  await submitVideoComment({...send, targetUri, text: ' ', media: {type: 'gif', gif}})
  expect(written()).toMatchObject({
    text: '',
    reply: {root: {uri: anchor}, parent: {uri: targetUri}},
    embed: {external: {title: 'Goat', description: 'ALT: Goat'}},
  })
  // The single space was trimmed away, and an empty text carries no facets.
  expect(written().facets).toBeUndefined()
})

test('a target that is no address is refused before anything is asked', async () => {
  const app = await openApp(amina, useComments)
  const {agent, queryClient} = app.now
  const targetUri = 'https://example.com'
  await expect(submitVideoComment({agent, queryClient, targetUri, text: 'x'})).rejects.toThrow(
    'Invalid comment target: https://example.com',
  )
})

test('deeper comments stand further in, up to a point', () => {
  // Each level adds 28, beginning with 0 at depth 1, and 56 is the most.
  expect([1, 2, 3, 7].map(indentOf)).toEqual([0, 28, 56, 56])
})
