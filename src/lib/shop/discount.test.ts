import {expect, test} from 'vitest'
import {changesOf, draftOf, readDiscount, standingOf} from './discount'

const typed = (fields: Partial<ReturnType<typeof draftOf>>) => ({...draftOf(), ...fields})

test('what is typed is what is sent, in any digits, and empty fields are not', () => {
  const {input, faults} = readDiscount(
    typed({
      code: ' summer10 ',
      discountValue: '١٢٫٥',
      description: '  ',
      minOrderAmount: '12,7',
      usageLimit: '12.7',
    }),
  )
  expect(faults).toEqual({})
  expect(JSON.stringify(input)).toBe(
    JSON.stringify({
      code: 'SUMMER10',
      discountType: 'percentage',
      discountValue: 12.5,
      minOrderAmount: 12.7,
      usageLimit: 12,
    }),
  )
})

test('an amount has its currency, and the decimals of it; a count has none', () => {
  const draft = typed({
    code: 'A',
    discountType: 'fixed',
    discountValue: '5.000',
    minOrderAmount: '20,000',
    usageLimit: '1.000',
  })
  const read = {discountValue: 5, minOrderAmount: 20, usageLimit: 1000, currency: 'TND'}
  expect(readDiscount(draft, [], 'TND').input).toMatchObject(read)
})

test('a code counts to the end of its last day', () => {
  const {input} = readDiscount(typed({code: 'A', discountValue: '5', lastDay: '2026-12-31'}))
  expect(input.expiresAt).toBe(new Date(2026, 11, 31, 23, 59, 59, 999).toISOString())
  expect(draftOf(input).lastDay).toBe('2026-12-31')
  const end = Date.parse(input.expiresAt!)
  expect(standingOf({...input, id: 'a'}, end)).toBe('active')
  expect(standingOf({...input, id: 'a'}, end + 1)).toBe('ended')
  // Its owner may be far away from the shop.
  const draft = typed({code: 'A', discountValue: '5', lastDay: '2026-12-31'})
  const {expiresAt} = readDiscount(draft, [], undefined, 'Asia/Tokyo').input
  expect(expiresAt).toBe('2026-12-31T14:59:59.999Z')
  expect(draftOf({expiresAt}, 'Asia/Tokyo').lastDay).toBe('2026-12-31')
  // Written by a phone that was behind the shop, or read before anybody knows where the shop is.
  const inLondon = {expiresAt: '2026-12-31T23:59:59.999Z'}
  expect(draftOf(inLondon, 'Europe/Paris').lastDay).toBe('2026-12-31')
  const inNewYork = {expiresAt: '2027-01-01T04:59:59.999Z'}
  expect(draftOf(inNewYork, 'Europe/Paris').lastDay).toBe('2026-12-31')
  expect(draftOf({expiresAt: '2026-12-31T09:00:00Z'}, 'Europe/Paris').lastDay).toBe('2026-12-31')
})

test.each([
  [{code: ' '}, {code: 'missing'}],
  [{discountValue: ''}, {discountValue: 'missing'}],
  [{discountValue: 'ten'}, {discountValue: 'unreadable'}],
  [{discountValue: '0'}, {discountValue: 'unreadable'}],
  [{discountValue: '101'}, {discountValue: 'too-much'}],
  [{discountValue: '101', discountType: 'fixed'}, {}],
  [{usageLimit: '0.5'}, {usageLimit: 'unreadable'}],
  [
    {perUserLimit: 'x', minOrderAmount: '-1'},
    {perUserLimit: 'unreadable', minOrderAmount: 'unreadable'},
  ],
])('%o is marked', (fields, faults) => {
  expect(readDiscount(typed({code: 'A', discountValue: '5', ...fields})).faults).toEqual(faults)
})

test('two codes that are alike are marked: buyers would get the terms of one of them', () => {
  const draft = typed({code: ' tea10 ', discountValue: '5'})
  expect(readDiscount(draft, [{code: 'Tea10'}]).faults).toEqual({code: 'taken'})
  expect(readDiscount(draft, [{code: 'TEA'}]).faults).toEqual({})
})

test('an edit sends what changed, and null for what was emptied', () => {
  const before = draftOf({code: 'TEA', discountValue: 10, usageLimit: 5, description: 'Tea'})
  const after = {...before, discountValue: '12', usageLimit: '', description: 'Tea '}
  expect(changesOf(before, after)).toEqual({discountValue: 12, usageLimit: null})
})
