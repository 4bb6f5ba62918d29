/*
 * Plays a feed page by page through `nextPageParam`, without a server, and counts the pages until
 * it names no next one.
 */
import {expect, test} from 'vitest'
import {post} from '@/lib/feeds/api/tuner/fixtures'
import type {FeedAPI} from '@/lib/feeds/api/types'
import {nextPageParam} from './next-page'
import type {FeedPageParam, FeedPageRecord} from './types'

const api = {} as FeedAPI

/** How many pages are asked for until the feed ends, and at most a hundred. */
function read(pageAt: (index: number) => Pick<FeedPageRecord, 'cursor' | 'feed'>) {
  const pages: FeedPageRecord[] = []
  let param: FeedPageParam | undefined
  while (pages.length < 100) {
    pages.push({api, fetchedAt: 0, ...pageAt(pages.length)})
    // The param that fetched this page goes in as well; a cursor equal to it ends the feed.
    param = nextPageParam(pages.at(-1)!, pages, param)
    if (!param) break
  }
  return pages.length
}

test.each([
  [
    'goes on while there is something new',
    100,
    (i: number) => ({cursor: `${i}`, feed: [{post: post('a', i)}]}),
  ],
  ['ends with its cursor', 3, (i: number) => ({cursor: i < 2 ? `${i}` : undefined, feed: []})],
  ['ends when its cursor stands still', 2, () => ({cursor: 'same', feed: [{post: post('a', 1)}]})],
  [
    'ends when it repeats a page for ever',
    11,
    (i: number) => ({cursor: `${i}`, feed: [{post: post('a', 1)}]}),
  ],
  ['ends when it sends nothing for ever', 10, (i: number) => ({cursor: `${i}`, feed: []})],
])('a feed %s', (_, count, pageAt) => {
  // A repeated page ends at 11, as the first was new and ten barren ones follow. Empty pages end
  // at 10, as the first is barren already.
  expect(read(pageAt)).toBe(count)
})
