import {expect, test} from 'vitest'
import {listingTitle, problemOfRefusal, readPrice, shopCurrencyOf} from './rules'

test.each<readonly [string, number]>([
  ['12', 12],
  ['12,50', 12.5],
  ['1.234,56', 1234.56],
  ['1\u202f234,5', 1234.5],
  ['1,234', 1234],
  ['2,000.000,5', 2000000.5],
  ['١٢٫٥', 12.5],
  ...['12.3456', '1234,567', '.5', '5.', '-5', '0', '0,00', '', 'free'].map(
    text => [text, 0] as const,
  ),
])('the price %j is %d', (text, price) => {
  expect(readPrice(text, undefined)).toBe(price)
})

test.each([
  ['Price must be less than or equal to 100', 'price-high'],
  ['price must be at most 100', 'price-high'],
  ['Invalid price', 'price'],
  ['At least one image is needed before a price', 'photo'],
  ['The title is missing', 'title'],
  ['Something else', undefined],
  [undefined, undefined],
])('a refusal that says %j speaks of %s', (message, problem) => {
  expect(problemOfRefusal(message)).toBe(problem)
})

test('a title is cut before a character, never through it', () => {
  expect(listingTitle(` ${'a'.repeat(250)} `)).toBe('a'.repeat(200))
  expect(listingTitle(`${'a'.repeat(199)}🏺`)).toBe('a'.repeat(199))
  expect(listingTitle(`${'a'.repeat(198)}🏺`)).toBe(`${'a'.repeat(198)}🏺`)
})

test('a store’s currency counts once it is chosen', () => {
  expect(
    [{defaultCurrency: ' mad '}, {defaultCurrency: ' '}, {}, null].map(shopCurrencyOf),
  ).toEqual(['MAD', undefined, undefined, undefined])
})
