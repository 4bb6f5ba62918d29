import {expect, test} from 'vitest'
import {clockOf, countOf} from './formats'

test.each([
  [-5, '0:00'],
  [59_999, '0:59'],
  [65_000, '1:05'],
  [3_600_000, '1:00:00'],
  [3_725_000, '1:02:05'],
])('a clock of %i ms reads %s', (ms, text) => expect(clockOf(ms)).toBe(text))

test.each([
  [999, '999'],
  [1000, '1K'],
  [1050, '1.1K'],
  [9999, '10K'],
  [12_345, '12K'],
  [999_999, '1000K'],
  [1_000_000, '1M'],
  [1_250_000, '1.3M'],
])('%i people read %s', (count, text) => expect(countOf(count)).toBe(text))
