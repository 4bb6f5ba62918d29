import {expect, test} from 'vitest'
import type {BasketItem, CommerceProduct} from '@/lib/trade/api/types'
import {basketTotals, lineProblem} from './basket'

test.each([
  [{}, 1, undefined],
  [{stock: -1}, 500, undefined],
  [{stock: 2}, 2, undefined],
  [{stock: 0}, 1, 'oversold'],
  [{status: 'active', stock: 2}, 3, 'oversold'],
  [{status: 'sold_out', stock: 7}, 1, 'unavailable'],
])('a line of %j, %i pieces: %s', (product, quantity, problem) => {
  expect(lineProblem({product, quantity})).toBe(problem)
  expect(lineProblem({product, quantity, isOwned: true})).toBe('owned')
})

test('pieces are counted, and each currency has a sum of its own', () => {
  const line = (quantity: number, price: unknown, currency = 'MAD') =>
    ({quantity, product: {price, currency} as CommerceProduct}) as BasketItem
  expect(
    basketTotals([line(2, '12.50'), line(1, 3), line(3, 0.1, 'EUR'), line(1, 12.345, 'KWD')]),
  ).toEqual({
    sums: [
      {currency: 'MAD', amount: 28},
      {currency: 'EUR', amount: 0.3},
      {currency: 'KWD', amount: 12.345},
    ],
    itemCount: 7,
    hasProblem: false,
  })
})
