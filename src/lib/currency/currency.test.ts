/*
 * Checks how amounts are written and which currency a store gets, with mocks in place of the
 * phone. The phone helper sets the first language and region, which formatting and the choice of a
 * currency read through getLocales, while the app's own language lives in the shared i18n object.
 * Locales go back to none after each test; the language and the mocked time zone stay until a test
 * sets them again.
 */
import {i18n} from '@lingui/core'
import {getCountries} from 'libphonenumber-js/min'
import {afterEach, expect, test, vi} from 'vitest'
import {getLocales} from '@/locale/device'
import {readTimeZone} from '@/platform/time-zone'
import {countryCodeToCurrency} from './countries'
import {formatPrice, resolveStoreCurrency, writePrice} from './currency'

vi.mock('@/platform/time-zone', () => ({readTimeZone: vi.fn(() => 'UTC')}))
vi.mock('@/locale/device', () => ({getLocales: vi.fn(() => [])}))
const phone = (languageTag: string, regionCode: string | null = null) =>
  vi.mocked(getLocales).mockReturnValue([{languageTag, languageCode: null, regionCode}])
afterEach(() => {
  vi.mocked(getLocales).mockReturnValue([])
})

/**
 * Intl can part an amount from its symbol with a no-break space, which would not equal the space
 * typed in the expectations.
 */
const plain = (text: string) => text.replace(/\s/g, ' ')

// Intl refuses "coins", as it is not three letters long, so the fallback writes the number. With
// no decimals allowed, 1234.5 still becomes 1234.50, through toFixed and so without a comma, while
// 1234 goes through a formatter and gets one.
test.each<[number, string | undefined, Parameters<typeof formatPrice>[2], string]>([
  [12.5, ' eur ', undefined, '€12.50'],
  [12.5, '', undefined, '$12.50'],
  [240, 'MAD', {maximumFractionDigits: 0}, 'MAD 240'],
  [1200, 'JPY', {maximumFractionDigits: 2}, '¥1,200'],
  [12, 'EUR', {style: 'percent', currency: 'USD'} as object, '€12.00'],
  [1234.5, 'coins', undefined, 'COINS 1,234.50'],
  [1234.5, 'coins', {maximumFractionDigits: 0}, 'COINS 1234.50'],
  [1234, 'coins', {maximumFractionDigits: 0}, 'COINS 1,234'],
])('%d in %j with %j is %s', (amount, currency, decimals, text) => {
  expect(plain(formatPrice(amount, currency, decimals))).toBe(text)
})

test('the phone’s first language writes the price', () => {
  phone('fr-FR')
  expect(plain(formatPrice(1234.5, 'EUR'))).toBe('1 234,50 €')
})

test('what things cost is written as the app speaks, whatever the phone does', () => {
  phone('fr-FR')
  expect(plain(writePrice(480, 'MAD'))).toBe('480 MAD')
  i18n.loadAndActivate({locale: 'ar', messages: {}})
  expect(writePrice(480, 'MAD')).toContain('د.م')
  i18n.loadAndActivate({locale: 'en', messages: {}})
  expect(plain(writePrice(480, 'MAD'))).toBe('MAD 480')
})

/** What a line of the app's language shows from left to right. */
test.each([
  ['ar', 'ar', '\u200f\u2068\u200f12.50 \u2068US$\u2069\u2069'],
  ['ar', 'fr-FR', '\u200f\u206812,50 $US\u2069'],
  ['ar', 'en-US', '\u200f\u2068$12.50\u2069'],
  ['en', 'ar', '\u200e\u2068\u200f12.50 \u2068US$\u2069\u2069'],
  ['fr', 'fr-FR', '12,50 $US'],
])('among %s words, money of a %s phone keeps its order', (locale, tag, text) => {
  phone(tag)
  i18n.loadAndActivate({locale, messages: {}})
  expect(plain(formatPrice(12.5, 'USD'))).toBe(text)
  i18n.loadAndActivate({locale: 'en', messages: {}})
})

test('an Arabic sentence that ends with money ends with one full stop', () => {
  phone('ar-MA')
  expect(formatPrice(12, 'MAD')).toMatch(/د\.م[^.]*$/)
})

// "Atlantis" and "constructor" name no country, so the region SN decides. The second would find an
// inherited function if the currency table had a prototype.
test.each([
  ['ma', 'MAD'],
  ['Maroc', 'MAD'],
  ['المغرب', 'MAD'],
  ['UK', 'GBP'],
  ['Atlantis', 'XOF'],
  ['constructor', 'XOF'],
  [undefined, 'XOF'],
])('a store in %s sells in %s', (country, currency) => {
  phone('fr-SN', 'SN')
  expect(resolveStoreCurrency(country)).toBe(currency)
})

test.each([
  ['Africa/Casablanca', 'MAD'],
  ['America/Argentina/Buenos_Aires', 'ARS'],
  ['Asia/Calcutta', 'INR'],
  ['UTC', 'USD'],
])('a phone without a region sells in the currency of its clock: %s', (timeZone, currency) => {
  phone('fr')
  vi.mocked(readTimeZone).mockReturnValue(timeZone)
  expect(resolveStoreCurrency()).toBe(currency)
})

test('every country that a phone number can have has a currency', () => {
  const without = getCountries().filter(code => !countryCodeToCurrency[code.toLowerCase()])
  expect(without).toEqual([])
})
