/*
 * Checks that typed dates are read only if the day exists and lies in the accepted years, and that
 * dates and digits convert back to typed form.
 */
import {expect, test} from 'vitest'
import {digitsOf, readTypedDate, toTypedDate} from './typed-date'

test.each([
  ['7', '3', '1990', '1990-03-07'],
  ['29', '02', '2024', '2024-02-29'],
  ['29', '02', '2023', undefined],
  ['31', '4', '1990', undefined],
  ['1', '1', '1899', undefined],
  ['1', '1', '2999', undefined],
  ['1', '1', '90', undefined],
  ['', '1', '1990', undefined],
])('%s.%s.%s is the day %s', (day, month, year, text) => {
  expect(readTypedDate({day, month, year})).toBe(text)
})

test('a date is shown as it was typed, and Arabic digits count', () => {
  // `toTypedDate` takes the day in UTC, so this holds in whatever time zone the tests run.
  expect(toTypedDate(new Date('1990-03-07T00:00:00.000Z'))).toEqual({
    day: '07',
    month: '03',
    year: '1990',
  })
  expect(toTypedDate('nonsense').year).toBe('')
  expect(digitsOf('١٩٩٠ ', 4)).toBe('1990')
})
