import {expect, test} from 'vitest'
import {computeAvailable, readChange, readCount, stockRole, totalsOf} from './stock'

test.each([
  [{onHand: 10, committed: 3}, 7],
  [{stock: 4}, 4],
  [{available: 6}, 6],
  [{}, 0],
  [{onHand: 2, committed: 5}, -3],
  [{onHand: 0, available: 9}, 0],
])('of %j so many can be sold: %i', (level, available) => {
  expect(computeAvailable(level)).toBe(available)
})

test('what lies at several places is added up', () => {
  const levels = [
    {locationId: 'a', onHand: 10, committed: 3},
    {locationId: 'b', onHand: 2},
  ]
  expect(totalsOf(levels)).toEqual({onHand: 12, committed: 3, available: 9})
})

test('up to five are few; what nobody counts never runs out', () => {
  expect([-1, 0, 1, 5, 6].map(stockRole)).toEqual([
    'success',
    'danger',
    'warning',
    'warning',
    'success',
  ])
})

test.each([
  ['+12', 12],
  ['-4', -4],
  ['\u2212\u200E4', -4],
  ['5 boxes', 5],
  ['١٢', 12],
  ['2.9', 2],
  ['1,000', 1],
  ['0', undefined],
  ['-0', undefined],
  ['boxes', undefined],
  ['', undefined],
])('%j changes the stock by %j', (typed, change) => {
  expect(readChange(typed)).toBe(change)
})

test('a stock is set to a whole number', () => {
  const read = ['0', ' ١٢ ', '-1', '2.5', '3 boxes', ''].map(readCount)
  expect(read).toEqual([0, 12, undefined, undefined, undefined, undefined])
})
