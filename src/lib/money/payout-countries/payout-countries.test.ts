/*
 * Checks the country lookups, the payout details and the form for payments by hand. One set of
 * bank details is carried through completeness, sending and masking, and is then switched to cash
 * to show what that changes.
 */
import {expect, test} from 'vitest'
import {type ManualForm, readPlainNumber, recordOf} from './by-hand'
import {
  allCountries,
  countryName,
  currencyForCountry,
  findCountries,
  flagFor,
  flagOf,
  isChargedInUsd,
  payoutMethodForCountry,
} from './countries'
import {detailsOf, formOf, isComplete, maskedNumber} from './details'

test('a country tells how and in what its sellers are paid, also one that is not known', () => {
  const of = (code?: string) => [payoutMethodForCountry(code), currencyForCountry(code)]
  expect(of('FR')).toEqual(['stripe_connect', 'EUR'])
  expect(of(' ma ')).toEqual(['platform_manual', 'MAD'])
  // A country that is not known falls to payment by hand in dollars, and not to the card
  // processor.
  for (const code of ['', undefined, 'XX']) expect(of(code)).toEqual(['platform_manual', 'USD'])
  expect([flagOf('ma'), flagOf('XX'), flagFor('XX')]).toEqual(['🇲🇦', '', '🏳️'])
  expect([countryName('ma'), countryName('xx')]).toEqual(['Morocco', 'XX'])
  expect(['mru', 'MAD', undefined].map(isChargedInUsd)).toEqual([true, false, false])
})

test('all countries have a name, and are found by it or by their code', () => {
  const all = allCountries()
  expect(all.length).toBeGreaterThan(240)
  // `countryName` gives back the code where it has no name, so a name equal to its code means one
  // is missing.
  expect(all.filter(({code, name, flag}) => name === code || !flag)).toEqual([])
  const found = (search: string) => findCountries(search).map(({code}) => code)
  expect(found("cote d'iv")).toEqual(['CI'])
  // Other names hold these letters too, such as Germany, so Morocco need not be the only one
  // found.
  expect(found('MA')).toContain('MA')
  expect([found('maroc'), found('المغرب')]).toEqual([['MA'], ['MA']])
  // An empty search fits every name, and the list is sorted by English name, so Afghanistan leads.
  expect(found('')[0]).toBe('AF')
})

test('bank details are sent for the methods that need them, and empty fields never', () => {
  const form = {
    ...formOf({methodPreference: 'bank_transfer', beneficiaryName: ' Amina ', notes: ' '}),
    bankName: 'Bank',
    accountNumber: '1234 5678 9012',
    phoneNumber: '22 12 34 56',
  }
  expect(isComplete(form)).toBe(true)
  expect(detailsOf(form)).toEqual({
    methodPreference: 'bank_transfer',
    beneficiaryName: 'Amina',
    bankName: 'Bank',
    accountNumber: '1234 5678 9012',
    phoneNumber: '22 12 34 56',
  })
  // Cash drops the bank's name and the account number, so the mask below turns to the last three
  // digits of the phone number.
  const cash = {...form, methodPreference: 'cash'} as const
  expect(Object.keys(detailsOf(cash)).sort()).toEqual([
    'beneficiaryName',
    'methodPreference',
    'phoneNumber',
  ])
  expect([detailsOf(form), detailsOf(cash), {}].map(maskedNumber)).toEqual([
    '•••• 9012',
    '•••• 456',
    '',
  ])
  expect(isComplete({...cash, phoneNumber: ' '})).toBe(false)
})

test('amounts of a payment by hand are digits with one point, in any script', () => {
  const cases = [
    '150',
    ' 150 ',
    '12.5',
    '١٢٫٥',
    '150,5',
    '١٬٥٠٠',
    '1.2.3',
    '0',
    '-5',
    '1e3',
    '.',
    '',
  ]
  // The first four can be read. A comma, a thousands sign, a second point, a minus or an exponent
  // makes a text undefined, and so do zero, a lone point and nothing at all.
  expect(cases.map(readPlainNumber)).toEqual([150, 150, 12.5, 12.5, ...Array(8).fill(undefined)])
  const entry = {sellerDid: 'did:plc:a', currency: 'MAD'}
  const form: ManualForm = {
    platformAmount: ' 150 ',
    disbursementMethod: 'wise',
    sellerCurrency: ' ',
    amountSellerCurrency: '',
    exchangeRate: '',
    disbursementReference: ' A1 ',
    notes: '',
  }
  // The trip through JSON drops the optional fields that `recordOf` gives as undefined.
  expect(JSON.parse(JSON.stringify(recordOf(entry, form)))).toEqual({
    sellerDid: 'did:plc:a',
    platformCurrency: 'MAD',
    platformAmount: 150,
    disbursementMethod: 'wise',
    disbursementReference: 'A1',
  })
  const wrong = {...form, platformAmount: '', exchangeRate: '10,5'}
  expect(recordOf(entry, wrong)).toEqual(['platformAmount', 'exchangeRate'])
})
