import {i18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {formatReviewDate} from './review-date'

const NOW = Date.parse('2026-06-15T12:00:00Z')
const SECOND = 1000
const DAY = 24 * 3600 * SECOND

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  vi.useFakeTimers({now: NOW})
})
afterEach(() => void vi.useRealTimers())

test.each([
  [-DAY, 'just now'],
  [59 * SECOND, 'just now'],
  [90 * SECOND, '2m ago'],
  [(59 * 60 + 40) * SECOND, '1h ago'],
  [6.4 * DAY, '6d ago'],
  [29 * DAY, '4w ago'],
  [45 * DAY, '2mo ago'],
  [400 * DAY, '1y ago'],
])('a review of %i ms ago: %s', (since, text) => {
  const date = new Date(NOW - since).toISOString()
  expect(formatReviewDate(date, message => i18n._(message))).toBe(text)
})

test('a date that is missing or unreadable tells nothing', () => {
  expect([undefined, '', 'soon'].map(date => formatReviewDate(date, String))).toEqual(['', '', ''])
})
