/*
 * Pins the small rules behind the analytics screens: short numbers, percentages, funnel fills,
 * source names, the order of content and the shares of a day. The functions are called directly
 * with literal values and nothing is rendered. The English i18n set up first is shared by the
 * tests that need number formats or labels.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {fmtNum} from '@/lib/numbers/short'
import {grownBy, percentText, points} from '@/lib/studio/percent'
import {byRevenue, lastSegment, madeSources, shareOfDay} from './attribution/figures'
import {sourceLabel} from './sources'
import {fillOf} from './store/funnel-fill'

i18n.loadAndActivate({locale: 'en', messages: {}})

// The unit goes by the number before it is rounded: 999,999 is below a million, so it stays in K
// although it rounds to 1000.0.
test.each([
  [999, '999'],
  [1000, '1.0K'],
  [15_300, '15.3K'],
  [999_999, '1000.0K'],
  [1_000_000, '1.0M'],
  [2_500_000, '2.5M'],
])('%i is short as %s', (n, text) => expect(fmtNum(n)).toBe(text))

test('percentages', () => {
  expect([undefined, null, 0, 0.125].map(points)).toEqual([null, null, 0, 12.5])
  expect([percentText(i18n, 12.34), percentText(i18n, 12.5, 0)]).toEqual(['12.3%', '13%'])
  // (12 − 10) / 10 is 0.2, with closeTo for the floating point. Growth from 0, or of an unknown
  // figure, has no ratio and stays undefined.
  expect([grownBy(12, 10), grownBy(5, 0), grownBy(undefined, 3)]).toEqual([
    expect.closeTo(0.2),
    undefined,
    undefined,
  ])
})

test('a funnel is measured against its first stage, or against one where that is empty', () => {
  const fills = (...counts: (number | undefined)[]) => {
    const stages = counts.map(count => ({count}))
    return stages.map(stage => fillOf(stages, stage))
  }
  // 90 of 200 is 45, a stage without a count is 0, and 3 of 200, which is 1.5, comes out as 2.
  expect(fills(200, 90, undefined, 3)).toEqual([100, 45, 0, 2])
  // With an empty first stage the divisor is 1, so 7 gives 700: the fill is not held at 100.
  expect(fills(0, 1, 7)).toEqual([0, 100, 700])
  expect(fills(undefined, 1)).toEqual([0, 100])
})

test('content is named by the end of its address, and by its kind', () => {
  expect([lastSegment('at://did:plc:a/app.post/3k'), lastSegment('friday')]).toEqual([
    '3k',
    'friday',
  ])
  // Every object inherits toString, so a plain lookup would find a function there. The
  // own-property check in sources.ts makes it an unknown kind, shown as it is.
  const kinds = ['live', 'radio', 'toString'].map(kind => sourceLabel(kind, i18n._.bind(i18n)))
  expect(kinds).toEqual(['Live shows', 'radio', 'toString'])
})

test('only what people made counts, the best first', () => {
  const sources = [
    {source: 'direct', revenue: 900},
    {source: 'story'},
    {source: 'post', revenue: 20},
    {source: 'live', revenue: 300},
  ]
  // Direct visits earned the most and are still left out. The story has no revenue and goes last.
  expect(madeSources(sources).map(({source}) => source)).toEqual(['live', 'post', 'story'])
  expect(byRevenue([{revenue: 1}, {}, {revenue: 3}])).toEqual([{revenue: 3}, {revenue: 1}, {}])
})

test('a day is drawn against the best one', () => {
  const day = {date: '2025-03-01', revenue: 80, fromPosts: 20, fromLive: 200}
  // Against a best day of 80, 20 gives 0.25, and 200 is held at 1 instead of 2.5.
  expect(shareOfDay(day, 80).map(({share}) => share)).toEqual([0.25, 0, 1, 0])
  expect(shareOfDay(day, 0).every(({share}) => share === 0)).toBe(true)
})
