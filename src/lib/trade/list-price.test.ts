import {expect, test} from 'vitest'
import {deriveListPrice, deriveSellerTake} from './list-price'

test.each([
  ['EUR', 0.01],
  ['CHF', 0.05],
  ['MAD', 0.5],
  ['XOF', 1],
])('what a seller asks for in %s survives being stored as a list price', (currency, coin) => {
  for (let count = 1; count <= 20_000; count++) {
    const take = Math.round(count * coin * 100) / 100
    const listed = deriveListPrice(take, currency)
    const coins = Math.round((listed / coin) * 1e6) / 1e6
    const isFair = listed >= take && Number.isInteger(coins)
    if (deriveSellerTake(listed, currency) !== take || !isFair) {
      expect([take, listed, deriveSellerTake(listed, currency)]).toBe('the same take, in coins')
    }
  }
})

test('nobody pays 111.11 dirhams, and a price from elsewhere tells what it leaves', () => {
  expect([100, 90, 12.5].map(take => deriveListPrice(take, ' mad '))).toEqual([111.5, 100, 14])
  expect(deriveListPrice(100, undefined)).toBe(111.11)
  expect([111.11, 111].map(listed => deriveSellerTake(listed, 'MAD'))).toEqual([100, 99.5])
})
