import {expect, test} from 'vitest'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {ahead, daysOf, daysOff} from '@/lib/bookings/time-off'
import {type Changes, newRange, shownRules} from './changes'
import {createOrder} from './order'

const rule = (id: string, startTime: string, about: Partial<AvailabilityRule> = {}) => ({
  ...newRange(1, {startTime, endTime: '18:00:00'}),
  id,
  ...about,
})

test('what was asked for shows until a newer list knows it, and a range keeps its name', () => {
  const moved = rule('a', '10:00:00')
  const asked: Changes = {list: [{gone: ['b'], coming: [moved]}], standing: new Map()}
  const old = [rule('a', '09:00:00'), rule('b', '20:00:00')]
  const times = (changes: Changes, rules: AvailabilityRule[], listedAt: number) =>
    shownRules(rules, changes, listedAt).map(({id, startTime}) => `${id} ${startTime}`)
  expect(times(asked, old, 1)).toEqual(['a 10:00:00'])
  // Between the old rule's end and the new one's beginning the server lists neither.
  expect(times(asked, [], 2)).toEqual(['a 10:00:00'])
  const done: Changes = {
    list: [{...asked.list[0], doneAt: 3}],
    standing: new Map([['a', rule('a2', '10:00:00')]]),
  }
  expect(times(done, old, 1)).toEqual(['a 10:00:00'])
  expect(times(done, [rule('a2', '11:00:00')], 4)).toEqual(['a 11:00:00'])
})

test('removals run side by side; what needs room waits for its day', async () => {
  const log: string[] = []
  const inOrder = createOrder()
  const work = (name: string) => async () => {
    log.push(`${name} begins`)
    await new Promise(resolve => setTimeout(resolve, 5))
    log.push(`${name} ends`)
  }
  inOrder({id: 'a', weekday: 1}, false, work('a'))
  inOrder({id: 'b', weekday: 1}, false, work('b'))
  inOrder({id: 'c', weekday: 1}, true, work('c'))
  inOrder({id: 'd', weekday: 2}, true, work('d'))
  await expect.poll(() => log).toHaveLength(8)
  expect(log.slice(0, 3)).toEqual(['a begins', 'b begins', 'd begins'])
  expect(log.indexOf('c begins')).toBeGreaterThan(log.indexOf('b ends'))
})

test('days off are whole days of the phone', () => {
  const local = (...at: [number, number, number, number, number, number]) =>
    new Date(...at).toISOString()
  expect(daysOff('2025-03-10', '2025-03-10', '  ')).toEqual({
    startsAt: local(2025, 2, 10, 0, 0, 0),
    endsAt: local(2025, 2, 10, 23, 59, 59),
    reason: null,
  })
  expect(daysOff('2025-03-10', '2025-03-12', ' Eid ')?.reason).toBe('Eid')
  for (const [first, last] of [
    ['2025-03-10', '2025-03-09'],
    ['2025-3-10', '2025-03-10'],
    ['10/03/2025', '2025-03-10'],
    ['2025-02-30', '2025-03-10'],
    ['', ''],
  ])
    expect(daysOff(first, last, '')).toBeNull()
  const inParis = {startsAt: '2025-03-09T23:00:00Z', endsAt: '2025-03-10T22:59:59Z'}
  expect(daysOf(inParis)).toEqual({from: '2025-03-10', to: '2025-03-10'})
})

test.each([
  ['Asia/Tokyo', '2025-03-09T15:00:00.000Z', '2025-03-10T14:59:59.000Z'],
  // Clocks are put forward on that night.
  ['America/New_York', '2025-03-09T05:00:00.000Z', '2025-03-10T03:59:59.000Z', '2025-03-09'],
  // There at midnight, so that the day begins at one.
  ['America/Havana', '2025-03-09T05:00:00.000Z', '2025-03-10T03:59:59.000Z', '2025-03-09'],
  ['Pacific/Auckland', '2025-03-09T11:00:00.000Z', '2025-03-10T10:59:59.000Z'],
])(
  'a shop in %s is closed on its own days, wherever its owner is',
  (zone, startsAt, endsAt, day = '2025-03-10') => {
    expect(daysOff(day, day, '', zone)).toEqual({startsAt, endsAt, reason: null})
    expect(daysOf({startsAt, endsAt}, zone)).toEqual({from: day, to: day})
  },
)

test('the next days off come first, and those that are over are left out', () => {
  const off = (id: string, from: string, to: string) => ({
    id,
    resourceId: 'store',
    reason: null,
    startsAt: `2026-${from}T00:00:00Z`,
    endsAt: `2026-${to}T23:59:59Z`,
  })
  const all = [
    off('later', '05-01', '05-02'),
    off('now', '03-01', '03-09'),
    off('over', '01-01', '01-02'),
  ]
  expect(ahead(all, Date.parse('2026-03-05T12:00:00Z')).map(({id}) => id)).toEqual(['now', 'later'])
})
