import {setupI18n} from '@lingui/core'
import {afterEach, expect, test, vi} from 'vitest'
import {formatScheduledDate, getMonthDays, monthSpan, plansByDay} from '../composer/plans'
import {formatMessageTime} from '../messages/message-time'

const i18n = setupI18n({locale: 'en', messages: {en: {}}})
const NOW = new Date(2026, 2, 12, 9, 41).getTime()
const SECOND = 1000
const MINUTE = 60_000
const HOUR = 3600_000
const DAY = 24 * 3600_000
afterEach(() => vi.unstubAllEnvs())

test.each([
  [59 * SECOND, '0m'],
  [0, '0m'],
  [12.5 * MINUTE, '12m'],
  [DAY - MINUTE, '23h'],
  [DAY, '1d 0h'],
  [2 * DAY + 5.9 * HOUR, '2d 5h'],
  [-MINUTE, 'Mar 12, 09:40 AM'],
])('a post that goes out in %d ms reads “%s”', (ms, text) => {
  const when = new Date(NOW + ms).toISOString()
  expect(formatScheduledDate(when, NOW, i18n).replace(/\s/g, ' ')).toBe(text)
})

test('a draft without a time says so', () => {
  for (const when of [undefined, null, '']) expect(formatScheduledDate(when, NOW, i18n)).toBe('—')
})

test.each([
  [30 * SECOND, '✓'],
  [-MINUTE, '✓'],
  [90 * MINUTE, '1h'],
  [7 * DAY, '7d'],
  [8 * DAY, 'Mar 4'],
  [400 * DAY, 'Feb 5, 2025'],
])('a message that is %d ms old reads “%s”', (age, text) => {
  expect(formatMessageTime(new Date(NOW - age).toISOString(), NOW, i18n)).toBe(text)
})

test('weeks begin on Sunday, and nothing follows the last day', () => {
  const shapeOf = (year: number, month: number) => {
    const cells = getMonthDays(year, month)
    return [cells.findIndex(Boolean), cells.length, cells.at(-1)?.date]
  }
  expect(shapeOf(2026, 1)).toEqual([0, 28, 28])
  expect(shapeOf(2024, 1)).toEqual([4, 33, 29])
  expect(shapeOf(2026, 7)).toEqual([6, 37, 31])
})

test('a post stands on the day of the phone that shows it', () => {
  const late = {id: '1', text: '', status: 'scheduled', scheduled_at: '2026-10-31T22:30:00.000Z'}
  const dayIn = (zone: string) => {
    vi.stubEnv('TZ', zone)
    const {start, end} = monthSpan(2026, 9)
    const isInside = start <= late.scheduled_at && late.scheduled_at < end
    return [[...plansByDay([late]).keys()], isInside]
  }
  expect(dayIn('Africa/Casablanca')).toEqual([['2026-10-31'], true])
  expect(dayIn('Asia/Dubai')).toEqual([['2026-11-01'], false])
})
