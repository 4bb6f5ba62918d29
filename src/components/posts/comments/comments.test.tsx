/*
 * Checks how comments are sent, loaded, revealed and ordered, for the most part against a sandbox
 * server started here. The app's modules read their settings from a global, so they are imported
 * only after the sandbox has filled it. The tests share the variable anchor, which useComments
 * reads when it is drawn: it has to be set before openApp. What was sent is read back from the
 * requests that the sandbox keeps, and its faults make an answer fail or get lost.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {useQueryClient} from '@tanstack/react-query'
import {act, fireEvent, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import type {CommentItem} from '@/state/posts/comments/thread'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
/**
 * Port 0 lets the system pick a free one, which is why the addresses are taken from the sandbox
 * and not written down.
 */
const sandbox = await startSandbox({port: 0})
// Static imports run before any line of the module, so an app module imported that way would not
// find these settings yet.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {searchGifs} = await import('@/lib/api/gifs')
const {isTenorGifUri} = await import('@/lib/strings/gifs')
const {useAgent} = await import('@/state/session')
const {indentOf} = await import('./indent')
const {freshFirst, withRevealed} = await import('@/state/posts/comments/order')
const {ReadMoreItem} = await import('./ReadMoreItem')
const {submitVideoComment} = await import('@/state/posts/comments/submit')
const {preferencesQueryKey} = await import('@/state/queries/preferences/query')
const {useCommentsThread} = await import('@/state/posts/comments/thread')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina, omar} = sandbox.accounts
let anchor: string | undefined
/**
 * The cap for the short reading, small enough that the thread can be longer than it.
 */
const BEGUN = 3

/**
 * Reads the same thread twice in one app, whole and capped, so that the two can be compared side
 * by side.
 */
const useComments = () => ({
  agent: useAgent(),
  queryClient: useQueryClient(),
  ...useCommentsThread(anchor),
  begun: useCommentsThread(anchor, BEGUN).threadData,
})

/** No line of a comment tells whether others follow it. */
const drawn = (items: readonly CommentItem[]) =>
  items.map(item =>
    item.type === 'threadPost' ? {...item, ui: {...item.ui, isLastChild: undefined}} : item,
  )

/**
 * Looks through at most 100 posts of the author for one that contains the text, and gives
 * undefined when there is none.
 */
async function findPost(author: string, text: string) {
  const {settings} = sandbox
  const feed = `${settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed?limit=100&actor=${author}`
  const answer: {feed: {post: {uri: string; record: Post}}[]} = await (await fetch(feed)).json()
  return answer.feed.find(({post}) => post.record.text.includes(text))?.post.uri
}

/**
 * The first write of the latest applyWrites request is the comment itself; rules about quoting may
 * follow it. Call it after the sending was awaited, or it reads an earlier request.
 */
const written = () => {
  const {body} = sandbox.requests.findLast(({path}) => path.endsWith('applyWrites'))!
  return (body as {writes: {value: Post}[]}).writes[0].value
}

test('a comment answers its target and keeps the root of the thread', async () => {
  anchor = await findPost(omar.did, 'box of books')
  const app = await openApp(amina, useComments)
  const items = await app.find(({threadData}) => threadData?.items)
  // Depth 1 is a direct answer to the anchor.
  const comment = items.find(({depth}) => depth === 1)
  const {agent, queryClient} = app.now
  const send = {agent, queryClient, targetUri: anchor!}

  // The spaces around the text are cut off, and the hashtag becomes a facet. As the anchor starts
  // the thread, it is root and parent at once.
  await submitVideoComment({...send, text: '  The goat is innocent. #goats '})
  expect(written()).toMatchObject({
    text: 'The goat is innocent. #goats',
    facets: [{features: [{tag: 'goats'}]}],
    langs: ['en'],
    reply: {root: {uri: anchor}, parent: {uri: anchor}},
  })
  // Waits until the new comment shows in the app's own thread before going on.
  await app.find(({threadData}) => threadData && threadData.items.length > items.length)

  const targetUri = comment?.type === 'threadPost' ? comment.uri : ''
  const {gifs} = await searchGifs({words: 'cat dance', language: 'en'})
  // Text of a single space is trimmed to nothing, yet the comment goes out because a GIF comes
  // along. Now the parent is the comment, while the root is still the anchor.
  await submitVideoComment({...send, targetUri, text: ' ', media: {type: 'gif', gif: gifs[0]}})
  expect(written()).toMatchObject({
    text: '',
    reply: {root: {uri: anchor}, parent: {uri: targetUri}},
    embed: {external: {title: 'Cat happy dance', description: 'ALT: Cat happy dance'}},
  })
  const {external} = written().embed as {external: {uri: string}}
  expect(isTenorGifUri(external.uri)).toBe(true)
  // Without anything to mark, the field is absent and not an empty list.
  expect(written().facets).toBeUndefined()
})

test('a comment can’t be quoted where its writer has turned that off', async () => {
  anchor = await findPost(omar.did, 'box of books')
  const app = await openApp(amina, useComments)
  const {agent, queryClient} = app.now
  // The preferences have to be loaded first, since the line that sets them spreads the old ones to
  // keep the rest.
  const preferences = await app.find(() => queryClient.getQueryData<object>(preferencesQueryKey))
  const postgateEmbeddingRules = [{$type: 'app.zudi.feed.postgate#disableRule'}]
  const postInteractionSettings = {postgateEmbeddingRules}
  queryClient.setQueryData(preferencesQueryKey, {...preferences, postInteractionSettings})
  await submitVideoComment({agent, queryClient, targetUri: anchor!, text: 'Between us'})
  const {body} = sandbox.requests.findLast(({path}) => path.endsWith('applyWrites'))!
  // The rule travels as a second write in the same request as the comment.
  expect(body).toMatchObject({
    writes: [{value: {text: 'Between us'}}, {value: {embeddingRules: postgateEmbeddingRules}}],
  })
})

test('what is shown first stands as it does among all, also where the post itself answers others', async () => {
  const post = await findPost(omar.did, 'box of books')
  // The first round takes the post at the top of the thread, the second a comment that has both a
  // parent and replies.
  for (const isDeep of [false, true]) {
    anchor = post
    if (isDeep) {
      const app = await openApp(amina, useComments)
      const items = await app.find(({threadData}) => threadData?.items)
      // Finds an item below the top that is followed by a deeper one. With depths 0, 1, 2 the
      // first is passed over, as its own depth is 0, and the second is taken because 2 is more
      // than 1. The key of a post is its address, so it can serve as the next anchor.
      anchor = items.find((item, at) => (items[at + 1]?.depth ?? 0) > item.depth && item.depth)?.key
      closeApp()
    }
    const app = await openApp(amina, useComments)
    const comments = (await app.find(({threadData}) => threadData?.items)).filter(
      ({depth}) => depth > 0,
    )
    // What stands above a deep anchor is left out, so that only comments are counted.
    const begun = app.now.begun!.items.filter(({depth}) => depth > 0)
    // With a cap of 3 the first 2 are compared; the last one before the cut is left out.
    expect(drawn(begun).slice(0, BEGUN - 1)).toEqual(drawn(comments).slice(0, BEGUN - 1))
    expect(begun.length).toBe(Math.min(BEGUN, comments.length))
    closeApp()
  }
})

test('revealed replies stand once each under the comment that they answer', async () => {
  anchor = await findPost(omar.did, 'box of books')
  const app = await openApp(amina, useComments)
  const items = await app.find(({threadData}) => threadData?.items)
  const comment = items.find(item => item.type === 'threadPost' && item.depth === 1)
  if (comment?.type !== 'threadPost') throw new Error('no comment')
  const {agent, queryClient} = app.now
  const {uri, cid} = comment.value.post
  const reply = {root: {uri: anchor!, cid}, parent: {uri, cid}}
  // So many answers to one comment that the thread keeps some back behind a read-more row. Each is
  // awaited, so they are written in the order of their numbers.
  for (let number = 1; number <= 12; number++) await agent.post({text: `Page ${number}`, reply})
  // These posts went straight through the agent, so the app has to be told to load its thread
  // again.
  await queryClient.invalidateQueries()
  const row = await app.find(({threadData}) =>
    threadData?.items.find(item => item.type === 'readMore'),
  )
  // They may come at the next press.
  sandbox.faults.next('app.zudi.unspecced.getPostThreadV2', {status: 500})
  // The fault holds for one request: this attempt rejects, and the same row works at the next.
  await expect(app.now.reveal(row as never)).rejects.toThrow()
  const found = await app.now.reveal(row as never)

  // The found replies are keyed by their row, just as CommentsContent keeps them.
  const shown = withRevealed(app.now.threadData!.items, new Map([[row.key, found]]))
  const textOf = (item: (typeof shown)[number]) =>
    item.type === 'threadPost' ? (item.value.post.record as Post).text : ''
  const pages = shown.filter(item => item.depth === 2 && textOf(item).startsWith('Page'))
  expect(pages).toHaveLength(12)
  // Twelve rows with twelve different texts: none is missing and none stands there twice.
  expect(new Set(pages.map(textOf)).size).toBe(12)

  // What was written last goes up to its parent, and takes what answers it along.
  const last = pages.at(-1)
  const first = freshFirst(shown, item => item === last)
  // The chosen reply must stand right after its parent.
  expect(first[first.findIndex(({key}) => key === uri) + 1]).toBe(last)
  // Moving it up neither drops an item nor adds one.
  expect(new Set(first)).toEqual(new Set(shown))
})

test('a comment whose answer was lost goes out once, however often it is sent', async () => {
  anchor = await findPost(omar.did, 'box of books')
  const app = await openApp(amina, useComments)
  const {agent, queryClient} = app.now
  const send = (text: string) => submitVideoComment({agent, queryClient, targetUri: anchor!, text})
  const held = sandbox.faults.hold('com.atproto.repo.applyWrites', {lose: true})
  const first = send('Lost and found')
  // Once the request has arrived, the next fault can be laid without touching it.
  await held.arrived
  // Nor can the app see then whether it went out.
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true})
  // Let go only when the lookup is set to fail too, so the first sending ends without knowing what
  // became of it.
  held.letGo()
  await expect(first).rejects.toThrow()

  await send('Lost and found, once')
  const {data} = await agent.call('com.atproto.repo.listRecords', {
    repo: agent.assertDid,
    collection: 'app.zudi.feed.post',
  })
  const texts = data.records.map(({value}) => (value as unknown as Post).text)
  // The second sending has other words, and they alone remain: it took the place of the first
  // instead of adding a comment.
  expect(texts.filter(text => text.startsWith('Lost'))).toEqual(['Lost and found, once'])
})

test('a target that is no address is refused before anything is asked', async () => {
  const app = await openApp(amina, useComments)
  const {agent, queryClient} = app.now
  const targetUri = 'https://example.com'
  await expect(submitVideoComment({agent, queryClient, targetUri, text: 'x'})).rejects.toThrow(
    'Invalid comment target: https://example.com',
  )
})

test('replies that did not come can be asked for again', async () => {
  const onReveal = vi.fn(async () => {})
  const item = {type: 'readMore', key: 'a', depth: 1, moreReplies: 3} as never
  render(
    <I18nProvider i18n={i18n}>
      <ReadMoreItem item={item} onReveal={onReveal} />
    </I18nProvider>,
  )
  // The async act lets the promise and the drawing after it settle. While the row is busy its
  // words are gone, and the second press would not find them.
  const press = () => act(async () => fireEvent.click(screen.getByText('Show 3 more replies')))
  await press()
  await press()
  expect(onReveal).toHaveBeenCalledTimes(2)
})

test('deeper comments stand further in, up to a point', () => {
  // The steps are 0, 28 and 56; depth 7 would come to 168 and is held at 56.
  expect([1, 2, 3, 7].map(indentOf)).toEqual([0, 28, 56, 56])
})
