import {expect, test} from 'vitest'
import {HOUR, MINUTE} from '@/base/time'
import {localDateKey} from '@/lib/days'
import {withNearStarts} from './near-starts'

const TEN = new Date(2027, 4, 3, 10).getTime()
const times = (start: number, minutes: number) => ({
  startsAt: new Date(start).toISOString(),
  endsAt: new Date(start + minutes * MINUTE).toISOString(),
})

test.each([
  ['45 minutes', 45, TEN - 24 * HOUR, '9:00 9:30 10:30 11:00'],
  ['45 minutes, in a quarter of an hour', 45, TEN - 15 * MINUTE, '9:00 10:30 11:00'],
  ['half an hour, which is in its own way nowhere', 30, TEN - 24 * HOUR, '9:00 11:00'],
  ['two hours', 120, TEN - 24 * HOUR, '8:00 8:30 9:00 9:30 10:30 11:00 11:30 12:00'],
])('a booking of %s can be moved to times that it takes itself', (_, minutes, now, told) => {
  const away = Math.max(HOUR, minutes * MINUTE)
  const free = [TEN - away, TEN + away].map(start => times(start, minutes))
  const day = localDateKey(new Date(TEN))
  const starts = withNearStarts(free, times(TEN, minutes), day, now).map(({startsAt}) => {
    const at = new Date(startsAt)
    return `${at.getHours()}:${String(at.getMinutes()).padStart(2, '0')}`
  })
  expect(starts.join(' ')).toBe(told)
  expect(withNearStarts([], times(TEN, minutes), '2027-05-04', now)).toEqual([])
})

test('a party is moved to where all of them have room, and its own places are free for it', () => {
  const slot = (hour: number, capacityRemaining?: number) => ({
    ...times(TEN + hour * HOUR, 60),
    capacityRemaining,
  })
  const free = [slot(-2, 3), slot(-1, 4), slot(0, 2), slot(1), slot(2, 0)]
  const day = localDateKey(new Date(TEN))
  const hoursFor = (party: object) =>
    withNearStarts(free, {...times(TEN, 60), ...party}, day, TEN - 24 * HOUR)
      .map(({startsAt}) => (Date.parse(startsAt) - TEN) / HOUR)
      .filter(Number.isInteger)
  expect(hoursFor({partySize: 4})).toEqual([-1, 0, 1])
  expect(hoursFor({partySize: null, capacityUsed: 3})).toEqual([-2, -1, 0, 1])
})

test('the last table of an evening can come sooner by hours, and later by half an hour', () => {
  const free = [times(TEN - 2 * HOUR, 120)]
  const starts = withNearStarts(free, times(TEN, 120), localDateKey(new Date(TEN)), TEN - 24 * HOUR)
  expect(starts.map(({startsAt}) => (Date.parse(startsAt) - TEN) / MINUTE)).toEqual([
    -120, -90, -60, -30, 30,
  ])
})
