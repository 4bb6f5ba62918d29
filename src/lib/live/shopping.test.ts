import {expect, test} from 'vitest'
import {inOrder, readFlashSale, writeLeft} from './flash-sale'
import {buyerOf, newPurchases} from './purchases'

test.each([
  ['20', '15', 'price'],
  ['0', '15', 'price'],
  ['', '15', 'price'],
  ['12 or so', '15', 'price'],
  ['19,99', '60', {flashPrice: 19.99, durationMinutes: 60}],
  ['١٩٫٩٩', '١٥', {flashPrice: 19.99, durationMinutes: 15}],
  ['12,50', '15.9', {flashPrice: 12.5, durationMinutes: 15}],
  ['12', '61', 'duration'],
  ['12', '0', 'duration'],
  ['12', 'ten', 'duration'],
])('a thing for 20 goes on sale for "%s" during "%s" minutes', (price, duration, sale) => {
  expect(readFlashSale(price, duration, 20, 'MAD')).toEqual(sale)
})

test('a flash price in dinars may have three decimals', () => {
  expect(readFlashSale('8.500', '15', 20, 'TND')).toMatchObject({flashPrice: 8.5})
})

test.each([
  [61_000, '1:01'],
  [59_500, '59s'],
  [500, '0s'],
])('%i ms of a sale are left: %s', (ms, text) => {
  expect(writeLeft(ms)).toBe(text)
})

test('a running flash sale comes first, then what was pinned last', () => {
  const pin = (pinId: string, endsAt?: number) => ({
    pinId,
    productId: pinId,
    price: 1,
    flashEndsAt: endsAt === undefined ? undefined : new Date(endsAt).toISOString(),
  })
  const pins = [pin('over', 1000), pin('sale', 9000), pin('old'), pin('new')]
  expect(inOrder(pins, 5000).map(({pinId}) => pinId)).toEqual(['sale', 'new', 'old', 'over'])
})

test('each purchase is told once, also where somebody buys the same thing again', () => {
  const a = {buyerDid: 'did:a', productId: 'p'}
  const b = {buyerDid: 'did:b', productId: 'p'}
  expect(newPurchases([a], [a])).toEqual([])
  expect(newPurchases([a], [b, a, a])).toEqual([a, b])
  const named = [{...a, id: '1'}]
  expect(newPurchases(named, [{...a, id: '2'}, ...named])).toMatchObject([{id: '2'}])
  expect(buyerOf({buyerDid: 'did:plc:abcdefgh'})).toBe('did:plc:abcd…')
})
