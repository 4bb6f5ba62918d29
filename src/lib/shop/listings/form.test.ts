import {expect, test} from 'vitest'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {
  formOfProduct,
  isPublicStatus,
  listingCurrency,
  listingInput,
  listingProblems,
  listingUpdate,
  movesPrice,
  rewritten,
  statusFor,
} from './form'

const empty = formOfProduct()
const bowl: CommerceProduct = {
  id: 'bowl',
  sellerDid: 'did:plc:me',
  title: 'Bowl',
  createdAt: '',
  status: 'active',
  price: 240,
  currency: 'EUR',
  images: ['https://media.test/1.jpg', ' '],
  stock: 3,
}
const save = (product: CommerceProduct, changes = {}) => {
  const form = {...formOfProduct(product), ...changes}
  const input = listingInput(form, {currency: 'MAD', status: 'active'})
  return listingUpdate(input, {form, product, isStockTouched: 'stock' in changes})
}

test('a draft needs a title, a public listing a photo and a price as well', () => {
  expect(listingProblems(empty, 'publish', 'MAD')).toEqual(['photo', 'price', 'title'])
  expect(listingProblems({...empty, images: [' '], title: 'Bowl'}, 'publish', 'MAD')).toEqual([
    'photo',
    'price',
  ])
  expect(listingProblems({...empty, title: ' '}, 'draft', 'MAD')).toEqual(['title'])
  const whole = {...empty, images: ['a'], price: '١٢٫٥', title: 'Bowl'}
  expect(listingProblems(whole, 'publish', 'MAD')).toEqual([])
  expect(listingProblems({...whole, price: '1 234,500'}, 'publish', 'TND')).toEqual([])
  expect([undefined, 'active', 'sold_out', 'draft', ''].map(isPublicStatus)).toEqual([
    true,
    true,
    true,
    false,
    false,
  ])
})

test('what is sold out is on sale again once there is some', () => {
  expect(statusFor('save', 3, 'sold_out')).toBe('active')
  expect(statusFor('save', 0, 'sold_out')).toBe('sold_out')
  expect(statusFor('save', 3, 'archived')).toBe('archived')
  expect([statusFor('publish', 1, 'draft'), statusFor('draft', 1)]).toEqual(['active', 'draft'])
})

test('a price in euros is looked at again before it is one in dirhams', () => {
  const form = formOfProduct(bowl)
  const moves = (price: string, currency: string, product = bowl) =>
    movesPrice({...form, price}, product, currency)
  expect(moves(form.price, 'MAD')).toBe(false)
  expect(moves('250', 'EUR')).toBe(false)
  expect(moves('250', 'MAD')).toBe(true)
  expect(moves('250', 'MAD', {...bowl, currency: ''})).toBe(false)
})

test('the store’s currency goes before the product’s own', () => {
  expect(listingCurrency('MAD', bowl)).toBe('MAD')
  expect(listingCurrency(undefined, {currency: ' eur '})).toBe('EUR')
  expect('currency' in listingInput(empty, {currency: undefined, status: 'draft'})).toBe(false)
})

test('what is typed becomes what buyers pay', () => {
  const form = {...empty, title: ` ${'a'.repeat(250)}`, price: '9,00', stock: 3.7}
  expect(listingInput(form, {currency: 'MAD', status: 'draft'})).toMatchObject({
    title: 'a'.repeat(200),
    price: 10,
    currency: 'MAD',
    stock: 3,
  })
  const none = {...form, price: 'free', stock: -2}
  expect(listingInput(none, {currency: 'MAD', status: 'draft'})).toMatchObject({price: 0, stock: 0})
})

test('of a listing that exists, only what was changed is sent', () => {
  expect(formOfProduct(bowl)).toMatchObject({images: ['https://media.test/1.jpg'], price: '216'})
  for (const price of [240, 12.35, 0.05]) expect(save({...bowl, price})).toEqual({})
  // Some may have been sold since, or all of it put away on another phone.
  expect(save(bowl, {title: 'A bowl'})).toEqual({title: 'A bowl'})
  expect(save(bowl, {price: '9'})).toEqual({price: 10, currency: 'MAD'})
  expect(save(bowl, {images: ['b']})).toEqual({images: ['b']})
  expect(save({...bowl, status: 'draft'})).toEqual({status: 'active'})
  for (const stock of [3, -1, undefined]) {
    expect(save({...bowl, stock}, {stock: 0})).toEqual({stock: 0})
  }
})

test('what was written long ago leaves alone what has changed in the listing since', () => {
  const before = formOfProduct({title: 'Bowl', description: 'Blue', stock: 3, images: ['a']})
  const now = {...before, description: 'Blue, 20 cm', stock: 1}
  const written = {...before, title: 'Tea bowl', images: ['a', 'b']}
  expect(rewritten(written, before, now)).toEqual({...now, title: 'Tea bowl', images: ['a', 'b']})
})
