import {afterEach, expect, test, vi} from 'vitest'
import {isDaysOld, isExistingUserAsOf, Nux, parseAppNux, serializeAppNux} from './notices'
import {isSnoozed, snooze, unsnooze} from './snooze'

afterEach(() => {
  vi.useRealTimers()
})

const id = Nux.PolicyUpdate202508

test.each([
  ['a notice of another version', {id: 'Later', completed: true}, undefined],
  ['a field too many', {id, completed: true, seen: 3}, undefined],
  ['no answer whether it is done', {id}, undefined],
  ['a date that is none', {id, completed: true, expiresAt: 'soon'}, undefined],
  ['data that nobody reads', {id, completed: true, data: '{"a":1}'}, {id, completed: true}],
])('of stored notices, one with %s is read as it serves', (_, stored, read) => {
  expect(parseAppNux(stored)).toEqual(read)
})

test('what is written can be read again, and what would be refused is not written', () => {
  const nux = {id, completed: true, expiresAt: '2026-12-01T00:00:00.000Z'}
  expect(parseAppNux(serializeAppNux(nux))).toEqual(nux)
  expect(() => serializeAppNux({...nux, expiresAt: 'never'})).toThrow()
  expect(() => serializeAppNux({...nux, id: 'x'.repeat(65) as Nux})).toThrow()
})

test('ages are counted to the millisecond', () => {
  vi.useFakeTimers({now: Date.UTC(2026, 0, 8)})
  const weekAgo = Date.UTC(2026, 0, 1)
  expect(isDaysOld(7, new Date(weekAgo))).toBe(false)
  expect(isDaysOld(7, new Date(weekAgo - 1))).toBe(true)
  expect(isDaysOld(7)).toBe(false)
  expect(isExistingUserAsOf('2026-01-01', new Date(weekAgo))).toBe(false)
  expect(isExistingUserAsOf('2026-01-01', new Date(weekAgo - 1))).toBe(true)
})

test('a snooze ends at midnight', () => {
  vi.useFakeTimers({now: new Date(2026, 0, 8, 23, 59)})
  expect(isSnoozed()).toBe(false)
  snooze()
  expect(isSnoozed()).toBe(true)
  vi.setSystemTime(new Date(2026, 0, 9, 0, 0))
  expect(isSnoozed()).toBe(false)
  unsnooze()
})
