/*
 * Pins the rules that are easy to break unseen: how ages and times ahead are rounded, what counts
 * as no date, and that names keep their placeholder.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {getPlaceholder, PLACEHOLDER_COUNT} from './placeholders'
import {formatRelative} from './relative'

// With an empty catalogue the messages fall back to their English source.
i18n.loadAndActivate({locale: 'en', messages: {}})

const NOW = Date.parse('2026-05-08T10:00:00Z')
const SECOND = 1000
const MINUTE = 60_000
const HOUR = 3_600_000
const DAY = 86_400_000

// Each row is a distance, its text as an age and its text as a time ahead. The rows at 23 hours
// show where rounding tips over to a day.
test.each<[number, string, string]>([
  [29 * SECOND, 'just now', 'now'],
  [90 * SECOND, '1m ago', 'in 2m'],
  [59 * MINUTE + 40 * SECOND, '59m ago', 'in 1h'],
  [23 * HOUR + 20 * MINUTE, '23h ago', 'in 23h'],
  [23 * HOUR + 40 * MINUTE, '23h ago', 'in 1d'],
  [400 * DAY, '1y ago', 'in 400d'],
])('%d ms is %s, or %s', (ms, ago, ahead) => {
  expect(formatRelative(NOW - ms, undefined, {now: NOW})).toBe(ago)
  expect(formatRelative(new Date(NOW + ms), 'until', {now: NOW})).toBe(ahead)
})

test('no time has no age', () => {
  for (const date of [undefined, null, '', 'soon']) expect(formatRelative(date)).toBe('')
})

test('a name keeps its picture', () => {
  // Reads the number out of the file name of the imported picture.
  const numberOf = (seed?: string | null) =>
    Number(/img(\d+)\.webp/.exec(String(getPlaceholder(seed)))?.[1])
  expect([undefined, null, '', 'default'].map(numberOf)).toEqual([8, 8, 8, 8])
  expect(numberOf('Customer')).toBe(2)
  // Enough different names must reach every picture, which also catches a wrong count.
  const all = new Set(Array.from({length: 200}, (_, at) => numberOf(`ليلى ${at}`)))
  expect(all.size).toBe(PLACEHOLDER_COUNT)
})
