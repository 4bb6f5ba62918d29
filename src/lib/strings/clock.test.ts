import {expect, test} from 'vitest'
import {dayClock, hourClock, minuteClock} from './clock'

test.each([
  [0, '0:00', '0:00'],
  [59.9, '0:59', '0:59'],
  [65, '1:05', '1:05'],
  [3599, '59:59', '59:59'],
  [3725, '62:05', '1:02:05'],
  [36_000, '600:00', '10:00:00'],
  [-5, '0:00', '0:00'],
  [Number.NaN, '0:00', '0:00'],
  [Number.POSITIVE_INFINITY, '0:00', '0:00'],
])('%d seconds are %s in minutes, and %s with hours', (seconds, minutes, hours) => {
  expect([minuteClock(seconds), hourClock(seconds)]).toEqual([minutes, hours])
})

test('a time of the day has two digits on both sides', () => {
  expect(dayClock(new Date(2026, 0, 2, 6, 5))).toBe('06:05')
})
