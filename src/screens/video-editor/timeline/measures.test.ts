/*
 * Checks the timeline's pure measuring functions with small worked examples, mostly at their
 * bounds.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {EditorClip} from '@/lib/video-editor/composition'
import {
  barCount,
  clipsWithTransition,
  formatClipDuration,
  msToTimecode,
  rulerTicks,
  thumbnailCount,
} from './measures'

// 12 000 ms take ceil(2.4) + 1 = 4 lines, so the last one lies at or past the end. No length at
// all still has the line at 0.
test.each([
  [0, [0], [0]],
  [12_000, [0, 5000, 10_000, 15_000], [0, 10_000]],
  [15_000, [0, 5000, 10_000, 15_000], [0, 10_000]],
])('the ruler of %i ms', (total, all, major) => {
  const ticks = rulerTicks(total)
  expect(ticks.map(({at}) => at)).toEqual(all)
  expect(ticks.filter(({isMajor}) => isMajor).map(({at}) => at)).toEqual(major)
})

test('pictures and bars follow the length, within bounds', () => {
  expect([1000, 4000, 9100, 20_000].map(thumbnailCount)).toEqual([3, 3, 7, 8])
  expect([500, 4000, 20_000].map(barCount)).toEqual([12, 50, 120])
})

// From a to b are 400 ms, under the limit of 500. The third clip starts before b ends, which
// counts as well. The last gap is 600 ms, and the last clip has no neighbour.
test('a transition stands between neighbours alone', () => {
  const clips = [
    {id: 'a', startMs: 0, durationMs: 1000},
    {id: 'b', startMs: 1400, durationMs: 1000},
    {id: 'over b', startMs: 2000, durationMs: 1000},
    {id: 'far', startMs: 3600, durationMs: 1000},
  ] as EditorClip[]
  expect(clipsWithTransition(clips).map(({id}) => id)).toEqual(['a', 'b'])
})

test('times', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  expect([0, 65_000].map(msToTimecode)).toEqual(['0:00', '1:05'])
  expect([4240, 65_000].map(ms => formatClipDuration(ms, i18n))).toEqual(['4.2s', '1:05'])
})
