/*
 * Pins how a typed amount is cleaned, how a whole balance is written into the field, and how
 * payouts, release days and held sums come out. The current time is handed in as an argument, so
 * the day of the run has no effect on the count of days.
 */
import {expect, test} from 'vitest'
import type {Payout} from '@/lib/money/api/payouts'
import {sanitizeAmount, wholeAmount} from './amount'
import {daysUntil, exchangeText, holdSums, shownAmount} from './payouts'

// Decimals past the second are cut, not rounded, so 12,345 leaves 12.34. A further mark is dropped
// while its digits stay: 1.2.3 leaves 1.23.
test.each([
  ['١٢٫٥', '12.5'],
  ['۱۲٬۵', '12.5'],
  ['12,345', '12.34'],
  ['1.2.3', '1.23'],
  ['MAD', ''],
  ['.', '.'],
  ['.5', '.5'],
  ['007', '007'],
])('%j leaves %j while one types', (typed, left) => {
  expect(sanitizeAmount(typed)).toBe(left)
})

test('all of a balance loses no cent, and gains none', () => {
  const cases = {12.349: '12.34', 4.35: '4.35', 19.99: '19.99', 0: '', [-3]: '', 1860.5: '1860.5'}
  for (const [max, text] of Object.entries(cases)) expect(wholeAmount(Number(max))).toBe(text)
  // Binary fractions make this sweep worthwhile: 4.35 * 100 comes out just under 435, and flooring
  // that would lose a cent.
  for (let cents = 1; cents < 200_000; cents++) {
    expect(wholeAmount(cents / 100)).toBe(String(cents / 100))
  }
})

const payout = (more: Partial<Payout>) =>
  ({id: 'p', amount: 100, currency: 'USD', status: 'completed', ...more}) as Payout

test('a payout in another currency tells both amounts and the rate', () => {
  const made = payout({
    amountSellerCurrency: 1000,
    sellerCurrency: 'MAD',
    exchangeRate: 10,
    platformAmount: 100,
    platformCurrency: 'USD',
  })
  expect(shownAmount(made)).toEqual({amount: 1000, currency: 'MAD'})
  expect(exchangeText(made)).toBe('≈ $100 @ 10.0000')
  expect(exchangeText({...made, exchangeRate: undefined})).toBe('≈ $100')
  expect(exchangeText({...made, sellerCurrency: 'USD'})).toBeUndefined()
  expect(shownAmount(payout({currency: ''}))).toEqual({amount: 100, currency: 'USD'})
})

test('days until a release, and what is held back', () => {
  const now = new Date('2026-05-08T10:00:00Z')
  const days = (at: string) => daysUntil(new Date(at), now)
  expect(['2026-05-08T11:30Z', '2026-05-08T09:00Z', '2026-05-11T10:00Z'].map(days)).toEqual([
    1, 0, 3,
  ])
  const hold = (reason: string, amount: number, currency = 'MAD') => ({reason, amount, currency})
  // A plain 0.1 + 0.2 is 0.30000000000000004 and would fail the exact comparison, so this also
  // holds the rounding after each addition.
  expect(
    holdSums([
      hold('rolling_reserve', 0.1),
      hold('rolling_reserve', 0.2),
      hold('dispute', 5),
      hold('review', 6),
      hold('dispute', 7, 'EUR'),
    ]),
  ).toEqual([
    {currency: 'MAD', reserve: 0.3, other: 11},
    {currency: 'EUR', reserve: 0, other: 7},
  ])
})
