/*
 * Checks how cached threads and the user's own changes, which lie as shadows on post views, get on
 * with each other. The tests share one query client, whose thread is set again before each of
 * them: the anchor `root` and one reply. They cover a new gate on the anchor, the placeholder
 * shown while a thread loads, and the merging of a newer answer into an older one. Posts are
 * mostly read through `currentPost`, since the bare view lacks what a shadow adds.
 */
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {registerPostFinder} from '@/state/cache/finders'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {PostThreadContextProvider} from '../context'
import {thread, uriOf} from '../fixtures'
import {createPostThreadOtherQueryKey, createPostThreadQueryKey} from '../keys'
import type {ThreadQueryData} from '../types'
import {useUpdatePostThreadThreadgateQueryCache} from './cache'
import {getThreadPlaceholder} from './placeholder'
import {keepUnchanged} from './unchanged'

const queryClient = new QueryClient()
const anchor = uriOf('root')
const context = {
  postThreadQueryKey: createPostThreadQueryKey({anchor, sort: 'top', view: 'linear'}),
  postThreadOtherQueryKey: createPostThreadOtherQueryKey({anchor}),
}
const postIn = ({value}: ThreadQueryData['thread'][number]) => (value as {post: PostView}).post
const cached = () => queryClient.getQueryData<ThreadQueryData>(context.postThreadQueryKey)!

beforeEach(() => {
  queryClient.setQueryData(context.postThreadQueryKey, {
    hasOtherReplies: false,
    thread: thread([
      [0, 'root'],
      [1, 'reply'],
    ]),
  })
})

// Runs after a failed test too, so that a faked clock can't leak into the next one.
afterEach(() => void vi.useRealTimers())

test('a new gate shows on the anchor, which keeps what the user did to it', () => {
  const repostUri = 'at://did:web:me.test/app.zudi.feed.repost/1'
  updatePostShadow(queryClient, anchor, {repostUri})
  // The hook needs both providers: without the thread context, its updater returns without
  // touching the cache.
  const {result} = renderHook(useUpdatePostThreadThreadgateQueryCache, {
    wrapper: ({children}: PropsWithChildren) => (
      <QueryClientProvider client={queryClient}>
        <PostThreadContextProvider context={context}>{children}</PostThreadContextProvider>
      </QueryClientProvider>
    ),
  })
  // Taken before the update, to show by identity that a row at depth 1 is passed on as it is.
  const reply = cached().thread[1]
  result.current({uri: 'gate'})
  const {thread: now} = cached()
  const shown = currentPost(postIn(now[0]))
  expect(shown).toMatchObject({threadgate: {uri: 'gate'}, repostCount: 1})
  expect(shown.viewer?.repost).toBe(repostUri)
  expect(now[1]).toBe(reply)
  // The repost was copied into the new view along with the gate. Taking it back must still lower
  // the count from 1 to 0, so the new view has to accept shadows of its own.
  updatePostShadow(queryClient, anchor, {repostUri: undefined})
  expect(currentPost(postIn(cached().thread[0])).repostCount).toBe(0)
})

test('until its thread is loaded, a post shows from the view that knows its counts', () => {
  const [bare] = cached().thread
  // Changes the cached view in place. A candidate without `likeCount` doesn't end the search, but
  // is still returned when nothing better follows.
  delete postIn(bare).likeCount
  expect(getThreadPlaceholder(queryClient, anchor)).toMatchObject({depth: 0, uri: anchor})
  const full = {...postIn(bare), likeCount: 5}
  registerPostFinder(function* () {
    yield full
  })
  // Links name the author by the handle.
  const named = anchor.replace('did:web:', '')
  for (const uri of [anchor, named]) {
    expect(getThreadPlaceholder(queryClient, uri)?.value).toMatchObject({post: full})
  }
})

test('a newer answer brings new rows only where it says something else, or where the user did something', () => {
  const answer = (likeCount?: number) => {
    // A clone has equal values but shares no objects, so getting `before` itself back proves a
    // comparison by value.
    const data = structuredClone(before)
    if (likeCount) postIn(data.thread[1]).likeCount = likeCount
    return data
  }
  const before = structuredClone(cached())
  expect(keepUnchanged(undefined, before)).toBe(before)
  expect(keepUnchanged(before, answer())).toBe(before)

  const next = keepUnchanged(before, answer(7)) as ThreadQueryData
  // Only the reply's count differs, so the anchor's row stays the same object while the reply's
  // row is replaced.
  expect(next.thread.map((item, at) => item === before.thread[at])).toEqual([true, false])
  expect(postIn(next.thread[1]).likeCount).toBe(7)

  // Another phone has taken the pin away in the meantime: what lay on the older view is over.
  const pinned = cached()
  updatePostShadow(queryClient, uriOf('reply'), {pinned: true})
  // The clone says the same as `pinned`, yet the shadow on the old reply makes it count as
  // changed. The new view is taken, and the pin stays behind.
  const later = keepUnchanged(pinned, structuredClone(pinned)) as ThreadQueryData
  expect(currentPost(postIn(pinned.thread[1])).viewer?.pinned).toBe(true)
  expect(currentPost(postIn(later.thread[1])).viewer?.pinned).toBeUndefined()
  expect(later.thread[0]).toBe(pinned.thread[0])
})

test('a like that was taken back on another phone is over with the first answer that knows better', () => {
  // Only `Date` is faked: the age of a press can be moved on while real timers keep running.
  vi.useFakeTimers({toFake: ['Date']})
  const likeOn = ({thread}: ThreadQueryData) => currentPost(postIn(thread[1])).viewer?.like
  updatePostShadow(queryClient, uriOf('reply'), {likeUri: 'at://did:web:me.test/like'})
  // Just after the press, a view without the like is taken for one that comes late.
  const early = structuredClone(cached())
  expect(likeOn(early)).toBeDefined()
  // Ten minutes on, an answer without the like is no longer taken for a late one.
  vi.advanceTimersByTime(600_000)
  expect(likeOn(keepUnchanged(early, structuredClone(early)) as ThreadQueryData)).toBeUndefined()
})
