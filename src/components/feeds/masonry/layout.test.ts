/*
 * Checks the reckoning behind the grid: the shape of a picture, which posts count as tiles, how
 * tiles are dealt to columns, and the skeleton. The builders below make only those fields of a
 * post that these functions read.
 */
import {expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {
  dealTiles,
  getClampedAspectRatio,
  isMasonryGridPost,
  MAX_TILE_ASPECT_RATIO,
  MIN_TILE_ASPECT_RATIO,
  skeletonColumns,
  skeletonSpecs,
} from './layout'

const video = (aspectRatio?: object) => ({$type: 'app.zudi.embed.video#view', aspectRatio})
const images = (...ratios: (object | undefined)[]) => ({
  $type: 'app.zudi.embed.images#view',
  images: ratios.map(aspectRatio => ({aspectRatio})),
})
const post = (embed?: object) => ({record: {text: ''}, embed}) as PostView

// 9 by 16 is 0.5625 and is raised to 0.7, while 3 by 1 is lowered to 1.25. A missing ratio or a
// height of zero gives 0.75, and only the first of several images is asked.
test.each([
  [video({width: 9, height: 10}), 0.9],
  [video({width: 9, height: 16}), MIN_TILE_ASPECT_RATIO],
  [video(), 0.75],
  [images({width: 3, height: 1}), MAX_TILE_ASPECT_RATIO],
  [images(undefined, {width: 1, height: 1}), 0.75],
  [images({width: 4, height: 0}), 0.75],
])('%j is drawn %d wide for its height', (embed, ratio) => {
  expect(getClampedAspectRatio(post(embed))).toBe(ratio)
})

test('only what can be looked at becomes a tile', () => {
  const quote = {
    $type: 'app.zudi.embed.recordWithMedia#view',
    record: {record: {}},
    media: images({}),
  }
  // An images embed with an empty list does not count, and a quote counts by the media it carries.
  const embeds = [undefined, images(), {$type: 'app.zudi.embed.external#view'}, quote, video()]
  expect(embeds.map(embed => isMasonryGridPost(post(embed)))).toEqual([
    false,
    false,
    false,
    true,
    true,
  ])
})

test('a tile goes to the lowest column, the first of equal ones', () => {
  const deal = (...heights: number[]) => dealTiles(heights, 2, height => height)
  // After two tiles both columns stand at 18, 10 and the gap of 8, and the tie goes to the first.
  expect(deal(10, 10, 10)).toEqual([[10, 10], [10]])
  // The first column stands at 108. The second reaches 18, then 46, and so still takes the 30.
  expect(deal(100, 10, 20, 30)).toEqual([[100], [10, 20, 30]])
})

test('the skeleton fills the height that it has, and looks the same each time', () => {
  const scales = {fontScale: 1, textScale: 1}
  const columns = skeletonColumns(2, 180, 600, scales)
  for (const column of columns) {
    expect(column.length).toBeGreaterThan(1)
    expect(column.length).toBeLessThan(5)
  }
  // The variation is worked out from each tile's index, not drawn at random, so a second call must
  // give equal columns.
  expect(skeletonColumns(2, 180, 600, scales)).toEqual(columns)
  expect(skeletonSpecs(2, 180, 600, scales).at(-1)?.order).toBe(1)
  // One that fits alone has no others to be placed among.
  expect(skeletonSpecs(1, 180, 1, scales).map(({order}) => order)).toEqual([0])
})
