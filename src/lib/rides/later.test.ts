import {expect, test} from 'vitest'
import {laterTimes, nearestTime, timesOn} from './later'

test.each([
  ['2026-03-02T01:10', '2026-03-02T08:00'],
  ['2026-03-02T06:40', '2026-03-03T08:00'],
  ['2026-03-02T21:00', '2026-03-03T08:00'],
])('at %s the next morning is %s', (now, morning) => {
  expect(laterTimes(new Date(now)).at(-1)).toEqual(new Date(morning))
})

test('a time that was chosen before is there once, as long as it lies ahead', () => {
  const chosen = new Date('2026-03-02T12:45')
  const at = (now: string) => laterTimes(new Date(now), chosen.toISOString())
  expect(at('2026-03-02T12:10')).toHaveLength(5)
  expect(at('2026-03-02T12:20')[0]).toEqual(chosen)
  expect(at('2026-03-02T12:20')).toHaveLength(6)
  expect(at('2026-03-02T12:45')).toHaveLength(5)
})

test('any day has all its times, and today those that are left', () => {
  const now = new Date('2026-03-02T22:42')
  const tomorrow = timesOn('2026-03-03', now)
  expect([tomorrow.length, tomorrow[0], tomorrow.at(-1)]).toEqual([288, '00:00', '23:55'])
  expect([timesOn('2026-03-02', now)[0], timesOn('2026-03-01', now)]).toEqual(['22:50', []])
  expect(nearestTime(tomorrow, '06:03')).toBe('06:05')
  expect(timesOn('2026-03-02', new Date('2026-03-02T23:57'))).toEqual([])
})
