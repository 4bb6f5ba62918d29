/*
 * Pins down how typed text becomes a price and a stock, how rows turn back into saved variants,
 * and when a new variant is refused.
 */
import {expect, test} from 'vitest'
import {addVariant, inputOf, optionNames, rowOf, typedPrice, typedStock} from './rules'

// Price and stock part ways at the decimal sign: "12,5" is the price 12.5, but whole-number
// parsing stops at the comma and gives 12.
test.each<[string, number | undefined, number]>([
  ['', undefined, -1],
  ['0', 0, 0],
  ['12.', 12, 12],
  ['12,5', 12.5, 12],
  ['١٢٫٥', 12.5, 12],
  ['12 pieces', 12, 12],
  ['free', undefined, -1],
])('%j is the price %s and the stock %d', (text, price, stock) => {
  expect([typedPrice(text), typedStock(text)]).toEqual([price, stock])
})

const size = (value: string) => [{optionName: 'Size', value}]
const small = {id: 's', price: 12.35, isActive: true, optionValues: size('S')}
const plain = {id: 'm', isActive: true, optionValues: size('M')}

test('what is saved unchanged keeps its price to the cent; a new price is what the seller gets', () => {
  const before = [small, plain]
  const [first, second] = before.map(rowOf)
  expect([first!.label, second!.stock]).toEqual(['S', -1])
  const prices = (rows: Parameters<typeof inputOf>[0]) =>
    inputOf(rows, before).map(one => one.price)
  // An untouched row gets its stored 12.35 back instead of one worked out again from the seller's
  // take.
  expect(prices([first!, second!])).toEqual([12.35, null])
  expect(
    prices([
      {...first!, price: 9},
      {...second!, price: undefined},
    ]),
  ).toEqual([10, null])
  // Zero counts as no price, so null is saved.
  expect(prices([{...first!, price: 0}])).toEqual([null])
})

test('each choice stands there once', () => {
  const rows = [small, plain].map(rowOf)
  expect(optionNames(rows)).toEqual(['Size'])
  // Values are compared without regard to case, so "s" is already there as "S".
  expect(addVariant(rows, size('s'))).toBeUndefined()
  expect(addVariant(rows, size('L'))?.at(-1)).toMatchObject({label: 'L', stock: 1, isActive: true})
})
