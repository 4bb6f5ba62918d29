/*
 * Checks the path of a diamond payout: reading the typed amount, weighing it against the terms,
 * and turning the form into settings to save.
 */
import {expect, test} from 'vitest'
import {
  EMPTY_FORM,
  maskedAccount,
  readDiamonds,
  refusalOf,
  settingsOf,
  termsOf,
  worthOf,
} from './diamond-payout'

// Reading stops at the first character that is no digit, so '20,000' gives 20; a leading minus
// gives nothing.
test('an amount is the whole number that the text begins with', () => {
  const cases: [string, number | undefined][] = [
    ['1000', 1000],
    [' 250 diamonds', 250],
    ['20,000', 20],
    ['٢٠٠٠', 2000],
    ['', undefined],
    ['many', undefined],
    ['-5', undefined],
  ]
  for (const [text, diamonds] of cases) expect([text, readDiamonds(text)]).toEqual([text, diamonds])
})

test('what can be paid out lies between the minimum and what there is', () => {
  // Zeros count as unset here and give way to the defaults, so 1000 diamonds are worth 1000 ×
  // 0.005 = 5 dollars.
  const unset = termsOf({availableDiamonds: 1200, minimumPayout: 0, conversionRate: 0})
  expect(unset).toEqual({available: 1200, least: 1000, leastUsd: 5, usdEach: 0.005})
  expect(worthOf(1000, unset)).toBe(5)
  expect([undefined, 999, 1000, 1200, 1500].map(amount => refusalOf(amount, unset))).toEqual([
    'tooFew',
    'tooFew',
    undefined,
    undefined,
    'tooMany',
  ])
  // Without a balance nothing is available: 1000 meets the minimum, then exceeds 0.
  expect(refusalOf(1000, termsOf())).toBe('tooMany')
})

test('a method is saved with what belongs to it alone, or not at all', () => {
  const form = {...EMPTY_FORM, email: ' a@b.example ', accountHolderName: 'Amina', bankName: 'Bank'}
  expect(settingsOf({...form, email: ' '})).toBe('email')
  expect(settingsOf(form)).toEqual({
    paymentMethod: 'paypal',
    paymentDetails: {email: 'a@b.example'},
  })
  // The e-mail address is still filled in, but must not end up among the bank details.
  const bank = {...form, paymentMethod: 'bank_transfer'}
  expect(settingsOf({...bank, iban: '   '})).toBe('bank')
  expect(settingsOf({...bank, iban: 'MA64 1 '})).toEqual({
    paymentMethod: 'bank_transfer',
    paymentDetails: {accountHolderName: 'Amina', iban: 'MA64 1', bankName: 'Bank'},
  })
})

test('an account number shows its last four characters', () => {
  const cases = ['MA64 0110 5678 43 21', '4321', '12', undefined]
  expect(cases.map(maskedAccount)).toEqual(['•••• 4321', '4321', '12', ''])
})
