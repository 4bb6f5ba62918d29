/*
 * Checks how the catalogue mixes products with services, and how the sales figure picks its total
 * and its change.
 */
import {expect, test} from 'vitest'
import {interleave} from './catalogue'
import {salesFigure} from './sales-figure'

test('products and services take turns', () => {
  expect(interleave(['p1', 'p2', 'p3'], ['s1'])).toEqual(['p1', 's1', 'p2', 'p3'])
})

// 100 after 300 is -66.7, rounded to -67. With no totals to compare, the days are added up: 10 +
// 20 = 30.
test.each<[number | undefined, number | undefined, number, number | null]>([
  [150, 100, 150, 50],
  [100, 300, 100, -67],
  [100, 0, 100, null],
  [undefined, undefined, 30, null],
])('%s after %s is %i, and %s percent more', (now, before, total, change) => {
  const daily = [{revenue: 10}, {revenue: 20}]
  const comparison = {current: {totalRevenue: now}, previous: {totalRevenue: before}}
  expect(salesFigure({daily}, comparison)).toEqual({values: [10, 20], total, change})
})
