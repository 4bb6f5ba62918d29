/*
 * Checks how a cached thread changes at once when the user replies or deletes. Before each test
 * the main thread is set to a parent, the anchor and three replies; the mutator then edits it, and
 * `outline` turns the rows into short text to compare. The key for other replies is never filled,
 * so changes to it do nothing.
 */
import {QueryClient} from '@tanstack/react-query'
import {beforeEach, expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {currentPost} from '@/state/cache/post-shadow'
import {outline, thread, uriOf} from '../fixtures'
import {createPostThreadOtherQueryKey, createPostThreadQueryKey} from '../keys'
import type {ThreadPostItem, ThreadQueryData, ThreadView} from '../types'
import {createCacheMutator} from './mutator'

const queryClient = new QueryClient()
const postThreadQueryKey = createPostThreadQueryKey({anchor: 'x', sort: 'top', view: 'tree'})
const postThreadOtherQueryKey = createPostThreadOtherQueryKey({anchor: 'x'})

const mutator = (view: ThreadView, below = 10) =>
  createCacheMutator({
    queryClient,
    postThreadQueryKey,
    postThreadOtherQueryKey,
    params: {view, below},
  })
const cached = () => queryClient.getQueryData<ThreadQueryData>(postThreadQueryKey)!.thread
/**
 * Reads the count through `currentPost`, because the mutator also writes it to the shadow.
 */
const countOf = (name: string) => {
  const {value} = cached().find(({uri}) => uri === uriOf(name))!
  return currentPost((value as {post: PostView}).post).replyCount
}

beforeEach(() => {
  queryClient.setQueryData(postThreadQueryKey, {
    hasOtherReplies: false,
    thread: thread([
      [-1, 'root:1'],
      [0, 'anchor:2'],
      [1, 'a:2'],
      [2, 'b'],
      [1, 'leaf:0'],
    ]),
  })
})

/**
 * `rows` lists what is expected from the parent's row downwards. For `a` in the linear view, a
 * reply by `me` adds no row, while one by `root`, the thread's author, replaces the branch `b`.
 */
const CASES: [string, ThreadView, parent: string, by: string, rows: string[]][] = [
  ['on top of the anchor’s replies', 'linear', 'anchor', 'me', ['0 anchor', '1 me', '1 a', '2 b']],
  ['not beside the one line of replies', 'linear', 'a', 'me', ['1 a', '2 b', '1 leaf']],
  ['in its place, by the thread’s author', 'linear', 'a', 'root', ['1 a', '2 root', '1 leaf']],
  ['under a reply without any', 'linear', 'leaf', 'me', ['1 leaf', '2 me']],
  ['beside the others in the tree', 'tree', 'a', 'me', ['1 a', '2 me', '2 b']],
  ['not above the anchor', 'tree', 'root', 'me', ['-1 root', '0 anchor', '1 a']],
]

test.each(CASES)('a new reply stands %s', (_, view, parent, by, rows) => {
  const before = countOf(parent) ?? 0
  const start = cached().findIndex(({uri}) => uri === uriOf(parent))
  mutator(view).insertReplies(uriOf(parent), thread([[0, by]]))
  expect(outline(cached()).slice(start, start + rows.length)).toEqual(rows)
  // The count goes up even in the cases where the reply gets no row.
  expect(countOf(parent)).toBe(before + 1)
})

test('a chain is cut where the thread ends; two replies count as two', () => {
  const chain = thread([
    [0, 'x'],
    [0, 'y'],
    [0, 'z'],
  ])
  // `leaf` stands at depth 1, so the chain would take depths 2, 3 and 4. With `below` at 2, only
  // `x` fits.
  mutator('tree', 2).insertReplies(uriOf('leaf'), chain)
  expect(outline(cached()).slice(-2)).toEqual(['1 leaf', '2 x'])
  mutator('tree', 2).insertReplies(uriOf('leaf'), thread([[0, 'again']]))
  // A chain adds one, however long it is, since only its first post answers `leaf`: 0 becomes 1,
  // then 2.
  expect(countOf('leaf')).toBe(2)
})

test('a deleted post goes with its replies', () => {
  // `deletePost` reads just the type and the address, so this partial row is enough. `b` goes as
  // well, being in the branch of `a`.
  mutator('tree').deletePost({type: 'threadPost', uri: uriOf('a')} as ThreadPostItem)
  expect(outline(cached())).toEqual(['-1 root', '0 anchor', '1 leaf'])
})
