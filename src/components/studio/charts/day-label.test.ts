/*
 * Checks that the label keeps the day written in the text under three time zones: 23:30 at -05:00
 * is already 2 March in UTC, yet must read as 1 March.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {dayLabel} from './day-label'

test('a day is the one that the text names, in every time zone', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const zone = process.env.TZ
  for (const TZ of ['Pacific/Honolulu', 'Africa/Casablanca', 'Pacific/Auckland']) {
    process.env.TZ = TZ
    expect(dayLabel('2025-03-01T23:30:00-05:00', i18n), TZ).toMatch(/^(1 Mar|Mar 1)$/)
  }
  process.env.TZ = zone
  expect(dayLabel('yesterday', i18n)).toBe('yesterday')
})
