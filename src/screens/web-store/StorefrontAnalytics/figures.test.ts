/*
 * Pins down how numbers are shortened, how long bars are and how the sources of visits are read.
 */
import {expect, test} from 'vitest'
import {fmtNum} from '@/lib/numbers/short'
import {markOf, shareOf, sourcesOf} from './figures'

// The unit changes only at the full million, so 999_999 stays in thousands.
test.each([
  [0, '0'],
  [999, '999'],
  [1000, '1.0K'],
  [1234, '1.2K'],
  [999_999, '1000.0K'],
  [1_000_000, '1.0M'],
  [2_500_000, '2.5M'],
  [-4000, '-4000'],
])('%d is written %s', (n, text) => {
  expect(fmtNum(n)).toBe(text)
})

test('a bar is never longer than its track, and empty where nobody came', () => {
  expect([shareOf(1, 4), shareOf(9, 4), shareOf(3, 0)]).toEqual([0.25, 1, 0])
})

test('sources are read in either form, and an unknown one has a sign, too', () => {
  expect(sourcesOf(['direct', {source: 'instagram', count: 12}, {name: 'x'}, null, 7, {}])).toEqual(
    [{name: 'direct'}, {name: 'instagram', visits: 12}, {name: 'x', visits: undefined}],
  )
  // 'constructor' must not find something that plain objects inherit.
  expect(['direct', 'Telegram', 'constructor'].map(markOf)).toEqual(['🌐', '✈️', '🔗'])
})
