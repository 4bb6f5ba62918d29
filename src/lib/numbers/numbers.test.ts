/*
 * Pins down how typed amounts are read and written back, above all what a comma or point means.
 * The same text can differ by currency: "1,500" is 1500 in KWD, while "9,500" is 9.5 in TND.
 */
import {expect, test} from 'vitest'
import {latinDigits, leadingNumber, readNumber} from './read'
import {roundTo, writeNumber} from './write'

test.each<[string, number | undefined]>([
  ['12', 12],
  ['12,50', 12.5],
  ['1.234,56', 1234.56],
  ['1,234.56', 1234.56],
  ['1 234,5', 1234.5],
  ['1\u202F234', 1234],
  ['1,234', 1234],
  ['1.000.000', 1000000],
  ['2,000.000,5', 2000000.5],
  ['0.125', 0.125],
  ['١٢٫٥', 12.5],
  ['\u200F١٬٢٣٤٫٥٠', 1234.5],
  ['٩٫٥٠٠', 9.5],
  ['۱۵', 15],
  ['-3,5', -3.5],
  ['\u22123', -3],
  ['', undefined],
  [' ', undefined],
  ['-', undefined],
  ['12a', undefined],
  ['1.23.4', undefined],
  ['1e5', undefined],
  ['12,,5', undefined],
])('%j is read as %j', (text, value) => {
  expect(readNumber(text)).toBe(value)
})

// "1.000.000" has no second kind of mark, so the pattern for three decimals fails and the general
// one reads a million.
test.each([
  ['9.000', 9],
  ['9,500', 9.5],
  ['1.234,500', 1234.5],
  ['1,234.500', 1234.5],
  ['1 234.500', 1234.5],
  ['1.000.000', 1000000],
  ['12,5', 12.5],
  ['0.0005', 0.0005],
])('in dinars of a thousand parts, %j is %j', (text, value) => {
  expect(readNumber(text, 'TND')).toBe(value)
})

// A lone zero cannot lead a group of thousands, so "0,500" is a fraction. Arabic digits also make
// the comma a decimal mark.
test.each([
  ['1,500', 1500],
  ['250,000', 250000],
  ['0,500', 0.5],
  ['9.500', 9.5],
  ['1,234.500', 1234.5],
  ['٢,٥٠٠', 2.5],
])('where a comma stands between thousands of dinars, %j is %j', (text, value) => {
  expect(readNumber(text, 'KWD')).toBe(value)
})

test.each<[string, number | undefined, currency?: string]>([
  ['', undefined],
  ['0', 0],
  ['12.', 12],
  ['١٢٫', 12],
  ['\u200F١٢٫٥', 12.5],
  ['12 pieces', 12],
  ['1 250,50 MAD', 1250.5],
  ['free', undefined],
  ['-20', undefined],
  ['٢,٥٠٠', 2.5, 'KWD'],
])('%j begins with %j', (text, value, currency) => {
  expect(leadingNumber(text, currency)).toBe(value)
})

test('digits are as plain as those of a Latin keyboard', () => {
  expect(latinDigits('\u2067\u200F١٬٢٣٤٫٥\u2069')).toBe('1234.5')
})

test('a written number reads back as itself', () => {
  // 100 is first written "100.00" and loses only ".00", not the zeros of the whole number.
  for (const value of [0, 5, 100, 12.5, 0.05, 1234.56, 1000000]) {
    expect(readNumber(writeNumber(value))).toBe(value)
  }
  expect(writeNumber(Number.NaN)).toBe('')
  expect(writeNumber(0.1 + 0.2)).toBe('0.3')
})

// 1.005 times 100 falls just short of 100.5; the epsilon factor lifts it before rounding.
test('halves of a cent go away from zero', () => {
  expect([1.005, 8.345, 2.675, -1.005].map(value => roundTo(value))).toEqual([
    1.01, 8.35, 2.68, -1.01,
  ])
})
