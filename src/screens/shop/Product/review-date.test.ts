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
  [-DAY, 'Just now'],
  [59 * SECOND, 'Just now'],
  [90 * SECOND, '2 minutes ago'],
  [(59 * 60 + 40) * SECOND, '1 hour ago'],
  [6.4 * DAY, '6 days ago'],
  [29 * DAY, '4 weeks ago'],
  [45 * DAY, '2 months ago'],
  [400 * DAY, '1 year ago'],
])('a review of %i ms ago: %s', (since, text) => {
  const date = new Date(NOW - since).toISOString()
  expect(formatReviewDate(date, message => i18n._(message))).toBe(text)
})

test('a date that is missing or unreadable tells nothing', () => {
  expect([undefined, '', 'soon'].map(date => formatReviewDate(date, String))).toEqual(['', '', ''])
})
