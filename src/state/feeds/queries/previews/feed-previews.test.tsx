/*
 * Runs the preview hook for two feeds against a sandbox server. The first page must hold posts
 * that the cache finder also finds; the second is made to fail and must come back empty instead of
 * breaking the query. The settings are put on globalThis before the app modules load, hence the
 * dynamic imports.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {findAllPostsInQueryData, useFeedPreviews} = await import('./query')

const {DISCOVER_FEED_URI, VIDEO_FEED_URI} = sandbox.settings
const feeds = [String(DISCOVER_FEED_URI), String(VIDEO_FEED_URI)]

afterEach(closeApp)
afterAll(() => sandbox.close())

test('each feed is a page of its first posts, and one that fails is empty', async () => {
  const app = await openApp(sandbox.accounts.amina, () => useFeedPreviews(feeds))
  const [first] = await app.find(({data}) => Boolean(data?.pages[0].posts.length) && data?.pages)
  expect(first.uri).toBe(feeds[0])
  expect(first.posts.length).toBeGreaterThan(2)
  expect(first.posts.length).toBeLessThanOrEqual(8)
  const [{post}] = first.posts
  expect([...findAllPostsInQueryData(queryClient, post.uri)]).toContain(post)

  // Set only once the first page is there, so the fault meets the request for the second feed.
  sandbox.faults.next(/getFeed/, {status: 500})
  await act(() => app.now.fetchNextPage())
  const pages = await app.find(({data}) => data?.pages.length === 2 && data.pages)
  expect(pages[1]).toEqual({uri: feeds[1], posts: []})
  expect(app.now.hasNextPage).toBe(false)
})
