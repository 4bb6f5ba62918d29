import {expect, test} from 'vitest'
import {getTaxRate, taxWithin} from './tax'

test('the tax is that of the country, and part of the price', () => {
  expect([' ma ', 'KW', 'XX', '', 'constructor'].map(getTaxRate)).toEqual([0.2, 0, 0, 0, 0])
  expect([
    taxWithin({amount: 240, currency: 'MAD'}, 0.2),
    taxWithin({amount: 240, currency: 'MAD'}, 0),
    taxWithin({amount: 5.25, currency: 'BHD'}, 0.1),
  ]).toEqual([40, 0, 0.477])
})
