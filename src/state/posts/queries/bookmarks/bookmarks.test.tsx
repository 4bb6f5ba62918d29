/*
 * Runs the bookmark mutation against a sandbox server, with the saved list and the post's shadow
 * read side by side through one hook. One account writes a post and another saves it. The tests
 * share that post and the server's state, so those that save it delete the bookmark again before
 * they end. Faults set on the sandbox make a single request slow or failing.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The settings must stand before the app's modules are imported below. Static imports would be
// evaluated ahead of this line, which is why those are awaited here.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {Agent} = await import('@/atproto/agent')
const {usePostShadow} = await import('@/state/cache/post-shadow')
const {usePostQuery} = await import('../query')
const {useBookmarkMutation} = await import('./mutation')
const {useBookmarksQuery} = await import('./query')

const {youssef, lea} = sandbox.accounts
const author = new Agent({service: String(sandbox.settings.ZUDI_SERVICE)})
await author.login({identifier: lea.handle, password: lea.password})
const {uri, cid} = await author.post({text: 'Worth keeping'})
const {did, handle} = lea
/**
 * Stands in until the query answers; open() compares by identity to tell it from the real post.
 */
const nothingYet: PostView = {uri, cid, author: {did, handle}, record: {}, indexedAt: ''}

function useSaved() {
  const {data = nothingYet} = usePostQuery(uri)
  const shown = usePostShadow(data)
  return {
    data,
    post: typeof shown === 'symbol' ? data : shown,
    change: useBookmarkMutation().mutateAsync,
    saved: useBookmarksQuery().data?.pages.flatMap(({bookmarks}) =>
      bookmarks.map(({item}) => item.uri),
    ),
  }
}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

async function open() {
  const app = await openApp(youssef, useSaved)
  await app.find(({data, saved}) => data !== nothingYet && saved)
  return app
}

test('a saved post shows so at once, and is on top of the list', async () => {
  const app = await open()
  const before = app.now.saved
  sandbox.requests.length = 0
  // Not awaited yet, so that the next line can see the post marked before the server has answered.
  const saving = app.now.change({action: 'create', post: app.now.post})
  await app.find(({post}) => post.viewer?.bookmarked)
  await act(() => saving)
  await app.find(({saved}) => saved?.[0] === uri)
  await act(() => app.now.change({action: 'delete', uri}))
  await app.find(({post, saved}) => !post.viewer?.bookmarked && saved?.[0] !== uri)
  expect(app.now.saved).toEqual(before)
  // Paths outside the bookmark calls fall away. That just the two writes remain shows that the
  // list was changed in the cache and not fetched again.
  const asked = sandbox.requests.flatMap(({path}) => path.split('zudi.bookmark.')[1] ?? [])
  expect(asked).toEqual(['createBookmark', 'deleteBookmark'])
})

test('a post that could not be saved is as it was', async () => {
  const app = await open()
  sandbox.faults.next('app.zudi.bookmark.createBookmark', {status: 500, delayMs: 100})
  const saving = app.now.change({action: 'create', post: app.now.post})
  // The catch is attached at once, so the rejection is handled while the test still waits for the
  // post to show as saved.
  const end = saving.catch(error => error.status)
  await app.find(({post}) => post.viewer?.bookmarked)
  expect(await end).toBe(500)
  await app.find(({post}) => !post.viewer?.bookmarked)
  expect(app.now.saved).not.toContain(uri)
})

test('when the first of three quick presses fails, the last one decides', async () => {
  const app = await open()
  const {post, change} = app.now
  sandbox.faults.next('app.zudi.bookmark.createBookmark', {status: 500, delayMs: 50})
  // All three are counted before the first fails after 50 ms, so its failure sees later presses
  // waiting and leaves the shadow alone.
  await act(() =>
    Promise.allSettled([
      change({action: 'create', post}),
      change({action: 'delete', uri}),
      change({action: 'create', post}),
    ]),
  )
  await app.find(({post, saved}) => post.viewer?.bookmarked && saved?.[0] === uri)
  await act(() => change({action: 'delete', uri}))
})
