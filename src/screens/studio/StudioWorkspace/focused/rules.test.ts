/*
 * Pins down the small rules of the focused views with worked cases: how ages are rounded, which
 * field keys a row, and how a status is worded. English is activated with an empty catalogue
 * first, so the expected texts are the source words.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {DOMAIN_STATUSES, statusIn} from './kinds/labels'
import {recordKey, rowKey} from './row-key'
import {timeAgo} from './time-ago'

i18n.loadAndActivate({locale: 'en', messages: {}})

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE

test.each([
  [59 * SECOND, 'now'],
  [60 * SECOND, '1m'],
  [59 * MINUTE + 59 * SECOND, '59m'],
  [HOUR, '1h'],
  [23 * HOUR + 59 * MINUTE, '23h'],
  [24 * HOUR, '1d'],
  [400 * 24 * HOUR, '400d'],
  [-HOUR, 'now'],
])('something is %d ms old', (age, text) => {
  const now = Date.parse('2026-05-02T10:00:00Z')
  const then = now - age
  // The same moment has to give the same age as a number, a Date and an ISO string.
  for (const time of [then, new Date(then), new Date(then).toISOString()])
    expect(timeAgo(time, {now})).toBe(text)
})

test('what is no time has no age', () => {
  expect([undefined, null, '', 0, 'soon'].map(time => timeAgo(time))).toEqual(Array(5).fill(''))
})

test.each<[object, string, string]>([
  [{id: 'a', orderId: 'b'}, 'a', 'a'],
  [{id: '', orderId: 'o1'}, 'o1', 'o1'],
  [{id: 0, productId: 'p1'}, 'p1', 'p1'],
  [{_id: 'm1'}, '4', 'm1'],
  [{}, '4', '4'],
])('the row of %j', (record, key, known) => {
  expect([rowKey(record, 4), recordKey(record, 4)]).toEqual([key, known])
})

test('a status that is new here is shown as it came', () => {
  // 'toString' exists on every plain object, so this case fails if the lookup takes inherited
  // names for labels.
  const shown = ['active', 'on_its_way', 'toString', undefined].map(status =>
    statusIn(DOMAIN_STATUSES, status, i18n._.bind(i18n)),
  )
  expect(shown).toEqual(['Online', 'On its way', 'ToString', ''])
})
