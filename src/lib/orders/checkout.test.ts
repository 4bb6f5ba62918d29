import {expect, test} from 'vitest'
import type {BasketItem, CommerceProduct} from '@/lib/trade/api/types'
import {errorsOfRefusal, orderSums} from './checkout'

test.each([
  [[{path: ['shippingAddress', 'city'], message: 'No such city'}], {city: 'No such city'}],
  [
    [{path: ['shippingAddress', 'postalCode'], message: 'No such code'}, {path: 'buyerEmail'}],
    {shipping: 'No such code', email: 'Refused'},
  ],
  [[{}], {shipping: 'Refused'}],
  [undefined, {shipping: 'Refused'}],
])('a refusal with the details %j marks %j', (details, errors) => {
  expect(errorsOfRefusal(details, 'Refused')).toEqual(errors)
})

test.each([
  ['“Lamp” can’t be bought with Cash on Delivery', 'payment'],
  ['Your card was declined', 'payment'],
  ['Out of stock', 'shipping'],
  ['This code has run out', 'shipping'],
])('without details the words tell: %s', (message, field) => {
  expect(errorsOfRefusal([], message)).toEqual({[field]: message})
})

test('the discount and the delivery count in their own currency', () => {
  const line = (price: number, quantity: number, currency: string) =>
    ({quantity, product: {price, currency} as CommerceProduct}) as BasketItem
  const items = [line(240, 2, 'MAD'), line(18, 1, 'EUR')]
  const rate = {id: 'post', rateName: 'Post', rateAmount: 35, currency: 'MAD'}
  const discount = {valid: true, amount: 1.8, currency: 'EUR'}
  expect(orderSums({items, rate, discount})).toEqual([
    {currency: 'MAD', amount: 515},
    {currency: 'EUR', amount: 16.2},
  ])
  expect(orderSums({items, rate: {...rate, rateAmount: 0, currency: 'USD'}})).toHaveLength(2)
  // A code that is worth more than its things leaves the delivery to pay.
  expect(orderSums({items, rate, discount: {...discount, amount: 500, currency: 'MAD'}})).toEqual([
    {currency: 'MAD', amount: 35},
    {currency: 'EUR', amount: 18},
  ])
})
