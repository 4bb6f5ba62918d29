import {expect, test} from 'vitest'
import {formatMoney, messageLang} from './message-language'

test('every language is one of three', () => {
  const tags = ['fr-CA', 'AR', 'ar_MA', 'en-GB', 'es', 'arn', '', undefined]
  expect(tags.map(messageLang)).toEqual(['fr', 'ar', 'ar', 'en', 'en', 'en', 'en', 'en'])
})

test.each([
  [12, 'MAD', 'en', 'MAD 12'],
  ['12.5', ' mad', 'en', 'MAD 12.50'],
  [1234.5, 'EUR', 'fr', '1 234,50 EUR'],
  [12.5, 'MAD', 'ar', /12.50.*MAD|MAD.*12.50/],
  ['x', 'MAD', 'en', 'MAD 0'],
  // No currency that any phone knows.
  [12.5, 'SHELLS', 'en', 'SHELLS 12.50'],
  [12.5, 'SHELLS', 'fr', '12.50 SHELLS'],
])('%s %s in "%s"', (amount, currency, language, text) => {
  const written = formatMoney(amount, currency, language).replace(/[\u00a0\u202f]/g, ' ')
  if (typeof text === 'string') expect(written).toBe(text)
  else expect(written).toMatch(text)
})
