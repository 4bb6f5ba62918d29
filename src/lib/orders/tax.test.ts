import {expect, test} from 'vitest'
import {getTaxRate, taxWithin} from './tax'

test('the tax is that of the country, and part of the price', () => {
  expect([' ma ', 'KW', 'XX', '', 'constructor'].map(getTaxRate)).toEqual([0.2, 0, 0, 0, 0])
  expect([taxWithin(240, 0.2), taxWithin(240, 0)]).toEqual([40, 0])
})
