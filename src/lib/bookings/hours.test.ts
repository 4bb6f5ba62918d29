import {expect, test} from 'vitest'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {normaliseToHHMMSS, rangesByDay, readTimes} from './hours'

test.each([
  ['9:05', '09:05:00'],
  [' 23:59 ', '23:59:00'],
  ['07:30:15', '07:30:15'],
  ['٠٩:٣٠', '09:30:00'],
  ['24:00', null],
  ['12:60', null],
  ['9:5', null],
  ['0930', null],
  ['7.30', null],
])('a typed time: %s', (text, time) => expect(normaliseToHHMMSS(text)).toBe(time))

test('a range is changed by a time that makes sense, and by nothing else', () => {
  const range = {startTime: '09:00:00', endTime: '16:59:30'}
  expect(readTimes(range, {start: '10:00', end: '16:59'})).toEqual({
    startTime: '10:00:00',
    endTime: '16:59:30',
  })
  expect(readTimes(range, {start: '9:00', end: '16:59'})).toBe('same')
  expect(readTimes(range, {start: '22:00', end: '02:00'})).toEqual({
    startTime: '22:00:00',
    endTime: '02:00:00',
  })
  expect(readTimes(range, {start: '17:00', end: '16:59'})).toBe('backwards')
  expect(readTimes(range, {start: '', end: '16:59'})).toBe('no-time')
})

const rule = (id: string, startTime: string, about: Partial<AvailabilityRule> = {}) =>
  ({
    id,
    startTime,
    endTime: '18:00:00',
    weekday: 1,
    ruleType: 'weekly',
    ...about,
  }) as AvailabilityRule

test('a day lists its weekly ranges from the morning on', () => {
  const days = rangesByDay([
    rule('late', '13:00:00'),
    rule('whole', '08:30:00', {endTime: '17:00:00'}),
    rule('early', '08:30:00', {endTime: '12:00:00'}),
    rule('holiday', '07:00:00', {ruleType: 'override', overrideDate: '2026-01-01'}),
    rule('lost', '07:00:00', {weekday: null}),
    rule('sunday', '10:00:00', {weekday: 0}),
  ])
  expect([...days].map(([day, ranges]) => [day, ranges.map(({id}) => id)])).toEqual([
    [1, ['early', 'whole', 'late']],
    ...[2, 3, 4, 5, 6].map(day => [day, []]),
    [0, ['sunday']],
  ])
})
