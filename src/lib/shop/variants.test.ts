/*
 * Checks the way of a variant from the stored form to an editable row and back to what is saved.
 * The middle tests give `inputOf` three states: the edited rows, the variants as editing began and
 * the variants as they are now. A field overrides the present state only where the row differs
 * from the beginning. The other tests cover typed stock, the sum of stocks and new rows.
 */
import {expect, test} from 'vitest'
import {addVariant, inputOf, optionNames, rowOf, stockIn, typedStock} from './variants'

test.each([
  ['', -1],
  ['0', 0],
  ['\u200F١٢', 12],
  ['12,5', 12],
  ['12 pieces', 12],
  ['1 200', 1200],
  ['many', -1],
])('%j is the stock %d', (text, stock) => {
  expect(typedStock(text)).toBe(stock)
})

const size = (value: string) => [{optionName: 'Size', value}]
const small = {id: 's', price: 12.35, isActive: true, optionValues: size('S')}
const plain = {id: 'm', isActive: true, optionValues: size('M')}

test('what is saved unchanged keeps its price to the cent; a new price is what the seller gets', () => {
  const before = [small, plain]
  const [first, second] = before.map(one => rowOf(one, 'EUR'))
  expect([first!.label, second!.stock]).toEqual(['S', -1])
  const prices = (rows: Parameters<typeof inputOf>[0]) =>
    inputOf(rows, before, before, 'EUR').map(one => one.price)
  // Row prices are the seller's take, so an untouched one must return the stored 12.35 instead of
  // being worked out again.
  expect(prices([first!, second!])).toEqual([12.35, null])
  // A take of 9 is listed at 10. The second row had no price to begin with, so undefined is no
  // change.
  expect(
    prices([
      {...first!, price: 9},
      {...second!, price: undefined},
    ]),
  ).toEqual([10, null])
  // Zero counts as a changed price and ends as null, so nothing is saved as free.
  expect(prices([{...first!, price: 0}])).toEqual([null])
})

test('what was sold while somebody edited stays sold', () => {
  const before = ['S', 'M', 'L'].map(id => ({...plain, id, stock: 3, optionValues: size(id)}))
  const now = before.map(one => ({...one, stock: 1}))
  const [first, second, third] = before.map(one => rowOf(one, 'EUR'))
  const added = {...first!, id: undefined, optionValues: size('XL')}
  const rows = [first!, {...second!, stock: 5}, {...third!, sku: 'L-1'}, added]
  // S follows the sales down to 1, M keeps the typed 5, L changed only its code and so follows
  // too, and the new XL brings the 3 it was copied with.
  expect(inputOf(rows, before, now, 'EUR').map(({stock}) => stock)).toEqual([1, 5, 1, 3])
})

test('what another phone did to the other forms stays', () => {
  const [s, m, l] = ['S', 'M', 'L'].map(id => ({...plain, id, price: 10, optionValues: size(id)}))
  const before = [s!, m!, l!]
  const rows = before.map(one => rowOf(one, 'EUR'))
  const huge = {...plain, id: 'XXL', price: 30, optionValues: size('XXL')}
  const fresh = {...rows[0]!, id: undefined, optionValues: size('XS')}
  // Here S gets a code and XS is new; there L became dearer, M went and XXL came.
  const mine = [{...rows[0]!, sku: 'S-1'}, rows[1]!, rows[2]!, fresh]
  // M still has an id, so its row is not taken for a new one and stays gone. XXL is unknown to
  // both `before` and the rows, and is therefore kept.
  const saved = inputOf(mine, before, [s!, {...l!, price: 20}, huge], 'EUR')
  expect(saved.map(({id, price, sku}) => [id, price, sku])).toEqual([
    ['S', 10, 'S-1'],
    ['L', 20, ''],
    ['XXL', 30, ''],
    [undefined, 10, ''],
  ])
  // The answer to that was lost: nothing is added a second time, also where each save gives new ids.
  const again = saved.map((one, at) => ({...one, id: `new-${at}`}))
  // No id matches now, so rows are paired by their option values; XS finds its twin and is not
  // added again.
  expect(inputOf(mine, before, again, 'EUR').map(({id, sku}) => [id, sku])).toEqual([
    ['new-0', 'S-1'],
    ['new-1', ''],
    ['new-2', ''],
    ['new-3', ''],
  ])
  // What was taken away here goes, and stays away.
  const bare = before.map(one => ({...one, optionValues: []}))
  // Without option values or labels all names are empty. Empty names must not match, or M and L
  // would pair with the row of S and come back.
  for (const all of [before, bare]) {
    const kept = [rowOf(all[0]!, 'EUR')]
    expect(inputOf(kept, all, all, 'EUR').map(({id}) => id)).toEqual(['S'])
  }
})

test('a listing can be bought while one of its forms can', () => {
  const row = rowOf({...plain, stock: 2}, 'EUR')
  const off = {...row, isActive: false}
  const sums = [[], [off], [row, off, row], [row, rowOf(plain, 'EUR')]].map(stockIn)
  expect(sums).toEqual([undefined, undefined, 4, Infinity])
})

test('each choice stands there once', () => {
  const rows = [small, plain].map(one => rowOf(one, 'EUR'))
  expect(optionNames(rows)).toEqual(['Size'])
  // Case is ignored, so "s" is the "S" that is there.
  expect(addVariant(rows, size('s'))).toBeUndefined()
  expect(addVariant(rows, size('L'))?.at(-1)).toMatchObject({label: 'L', stock: 1, isActive: true})
})
