/*
 * Checks the day keys where plain arithmetic goes wrong: at the ends of months, at changes of
 * clocks and with days that do not exist.
 */
import {expect, test} from 'vitest'
import {dateFromKey, daysBetween, keysBetween, localDateKey, parseLocalDate, shiftKey} from './days'

test('days are counted over the ends of months and the changes of clocks', () => {
  expect(shiftKey('2024-02-28', 2)).toBe('2024-03-01')
  expect(shiftKey('2025-01-01', -1)).toBe('2024-12-31')
  // Europe's clocks change on 30 March 2025 and Morocco's on 23 February and 6 April.
  expect(daysBetween('2025-02-20', '2025-04-10')).toBe(49)
  expect(keysBetween('2025-03-29', '2025-03-31')).toEqual([
    '2025-03-29',
    '2025-03-30',
    '2025-03-31',
  ])
  expect(keysBetween('2025-03-31', '2025-03-29')).toEqual([])
  expect(localDateKey(dateFromKey('2025-03-07'))).toBe('2025-03-07')
  expect(dateFromKey('2025-03-07').getHours()).toBe(12)
})

test('a day that does not exist is none', () => {
  // The first two fit the pattern but roll on into another month, which dateOf notices; the others
  // do not fit it at all.
  for (const text of ['2025-02-30', '2025-13-01', '2025-3-7', ' 2025-03-07', '', '2025-03-07T10']) {
    expect(parseLocalDate(text), text).toBe(null)
  }
  expect(parseLocalDate('2024-02-29')?.getHours()).toBe(0)
})
