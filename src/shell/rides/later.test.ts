import {expect, test} from 'vitest'
import {laterTimes} from './later'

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
