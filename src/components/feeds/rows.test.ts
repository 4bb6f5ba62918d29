import {expect, test} from 'vitest'
import type {FeedDisplayPage, FeedDisplaySlice} from '@/state/feeds/queries/types'
import {loadLatestPlace} from './newest/load-latest-place'
import {buildFeedRows, type FeedListState, isThreadChildAt, isThreadParentAt} from './rows'

const slice = (name: string, count = 1, more: Partial<FeedDisplaySlice> = {}) => {
  const items = Array.from({length: count}, (_, i) => ({
    uri: `${name}${i}`,
    _reactKey: `${name}${i}`,
  }))
  return {_reactKey: name, items, ...more} as FeedDisplaySlice
}
const page = (...slices: FeedDisplaySlice[]) => ({slices}) as FeedDisplayPage

const rowsOf = (state: Partial<FeedListState>) =>
  buildFeedRows({
    pages: undefined,
    isError: false,
    isNextPageError: false,
    isFilling: false,
    isShutdown: false,
    fewerLike: new Set(),
    ...state,
  })
const shown = (state: Partial<FeedListState>) =>
  rowsOf(state).map(({type, key}) => (type === 'sliceItem' ? key : type))

test('a feed shows what it has, and why it has nothing', () => {
  const a = slice('a')
  const cases: [Partial<FeedListState>, string[]][] = [
    [{}, ['loading']],
    [{isError: true}, ['error']],
    [{pages: [page()], isFilling: true}, ['loading']],
    [{pages: [page()]}, ['empty']],
    [{pages: [page()], isError: true, isNextPageError: true}, ['loadMoreError']],
    [{pages: [page(a)], isError: true}, ['a0']],
    [{pages: [page(a)], isError: true, isNextPageError: true}, ['a0', 'loadMoreError']],
    [{pages: [page(a)], isShutdown: true}, ['feedShutdownMsg']],
    [{pages: [page(a, slice('m', 1, {isFallbackMarker: true}))]}, ['a0', 'fallbackMarker']],
    [{pages: [page(slice('m', 1, {isFallbackMarker: true}), a)]}, ['empty', 'a0']],
    [{pages: [page(a, slice('b'))], fewerLike: new Set(['a0'])}, ['a0', 'showLessFollowup', 'b0']],
  ]
  for (const [state, rows] of cases) expect(shown(state)).toEqual(rows)
})

test('what is no post keeps its place among them, and leaves a short feed alone', () => {
  const guests = [
    {type: 'ageAssuranceBanner', before: 0},
    {type: 'interstitialTrending', before: 2},
  ] as const
  const pages = [page(slice('a', 2), slice('b')), page(slice('c'))]
  expect(shown({pages, guests})).toEqual([
    'ageAssuranceBanner',
    'a0',
    'a1',
    'b0',
    'interstitialTrending',
    'c0',
  ])
  expect(shown({pages: [page(slice('a'))], guests})).toEqual(['ageAssuranceBanner', 'a0'])
  expect(shown({pages: [page()], guests})).toEqual(['ageAssuranceBanner', 'empty'])
})

test('a thread with a gap says so after its first post', () => {
  const gap = {isIncompleteThread: true}
  const pages = [page(slice('a', 3, gap), slice('b', 2, gap))]
  expect(shown({pages})).toEqual(['a0', 'sliceViewFullThread', 'a1', 'a2', 'b0', 'b1'])
})

test('rows that were there stay the same objects when a page is added', () => {
  const pages = [page(slice('a', 2))]
  const before = rowsOf({pages})
  const after = rowsOf({pages: [...pages, page(slice('b'))]})
  expect(after.slice(0, 2).every((row, i) => row === before[i])).toBe(true)
})

test('posts of a slice are joined, but for its ends', () => {
  const items = [0, 1, 2]
  expect(items.map(i => isThreadParentAt(items, i))).toEqual([true, true, false])
  expect(items.map(i => isThreadChildAt(items, i))).toEqual([false, true, true])
})

test('the button for new posts sinks with the footer, and never rises', () => {
  expect(loadLatestPlace(60, 24)).toEqual({bottom: 72, drop: 32})
  expect(loadLatestPlace(20, 24)).toEqual({bottom: 32, drop: 0})
})

test('a feed of videos is a grid for each page, of the posts that it served', () => {
  const embed = {$type: 'app.zudi.embed.video#view'}
  const served = (uri: string, post: object = {embed}) => {
    const items = [
      {uri: `${uri}-parent`, post},
      {uri, post},
    ]
    return {items, feedPostUri: uri, feedContext: uri} as unknown as FeedDisplaySlice
  }
  const first = page(served('a'), served('words', {}), served('b'))
  const grid = {isFetchingNextPage: false}
  const [row, ...more] = rowsOf({pages: [first, page(served('words', {}))], grid})
  expect(more).toEqual([])
  expect(row).toMatchObject({
    type: 'videoMasonryGrid',
    items: [
      {uri: 'a', feedContext: 'a'},
      {uri: 'b', feedContext: 'b'},
    ],
  })
  expect(rowsOf({pages: [first], grid: {isFetchingNextPage: true}})[0]).toBe(row)
  expect(shown({pages: [first], grid: {isFetchingNextPage: true}})).toEqual([
    'videoMasonryGrid',
    'videoMasonryGridPlaceholder',
  ])
  expect(shown({pages: [page(served('words', {}))], grid})).toEqual(['empty'])
})
