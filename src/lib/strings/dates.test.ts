import {setupI18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {getAge, niceDate, toSimpleDateString} from './dates'
import {dateDiff, formatDateDiff} from './time-ago'

beforeEach(() => {
  vi.useFakeTimers({now: new Date(2026, 2, 12, 9, 41)})
})
afterEach(() => {
  vi.useRealTimers()
})
const i18n = setupI18n({locale: 'en', messages: {en: {}}})

test.each(['UTC', 'America/Los_Angeles', 'Pacific/Auckland'])(
  'in %s a birthday counts from its morning on',
  zone => {
    vi.stubEnv('TZ', zone)
    vi.setSystemTime(new Date(2026, 2, 12, 0, 1))
    expect(getAge(new Date('2008-03-13'))).toBe(17)
    expect(getAge(new Date('2008-03-12'))).toBe(18)
    expect(getAge(new Date('2008-12-01'))).toBe(17)
    vi.unstubAllEnvs()
  },
)

test('only a date gives a date text', () => {
  expect(toSimpleDateString('2008-03-12T00:00:00.000Z')).toBe('2008-03-12')
  expect(toSimpleDateString('yesterday')).toBe('')
})

test('a moment reads as date and time', () => {
  expect(niceDate(i18n, Date.now())).toMatch(/^March 12, 2026.*9:41\sAM$/)
  expect(niceDate(i18n, Date.now(), 'dot separated')).toMatch(/^9:41\sAM · Mar 12, 2026$/)
})

const HOUR = 3_600_000
test.each([
  [-HOUR, 'now', 'just now'],
  [59_999, 'now', 'just now'],
  [60_000, '1m', '1m ago'],
  [2.9 * HOUR, '2h', '2h ago'],
  [24 * HOUR, '1d', '1d ago'],
  [61 * 24 * HOUR, '2mo', '2mo ago'],
  [800 * 24 * HOUR, '2y', '2y ago'],
])('%d ms later it is %s', (ms, short, long) => {
  const diff = dateDiff(new Date().toISOString(), Date.now() + ms)
  expect(formatDateDiff({diff, format: 'short', i18n})).toBe(short)
  expect(formatDateDiff({diff, i18n})).toBe(long)
})
