import {expect, test} from 'vitest'
import {deriveListPrice, deriveSellerTake} from './list-price'

test('what a seller asks for survives being stored as a list price', () => {
  for (let cents = 1; cents <= 20_000; cents++) {
    const take = cents / 100
    const listed = deriveListPrice(take)
    if (deriveSellerTake(listed) !== take || listed < take) {
      expect([take, listed, deriveSellerTake(listed)]).toBe('the same take')
    }
  }
  expect(deriveListPrice(90)).toBe(100)
})
