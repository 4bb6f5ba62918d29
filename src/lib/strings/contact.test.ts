import {afterEach, expect, test, vi} from 'vitest'
import {isEmailMaybeInvalid, validate} from './email-address'
import {MAIL_DOMAINS} from './mail-domains'
import {
  isPhoneAccountEmail,
  PHONE_EMAIL_DOMAIN,
  phoneSignInIdentifier,
  phoneStart,
  toE164,
  withCode,
} from './phone-number'

afterEach(() => void vi.unstubAllGlobals())

test.each([
  ['+33 (6) 12.34-56 78', '+33612345678'],
  ['0033 6 12 34 56 78', '+33612345678'],
  ['\u202A+٢١٢ ٦٠٠-٠٠٠١٠٤\u202C', '+212600000104'],
  ['+212 0612-345678', '+212612345678'],
  ['+44 (0)20 7946 0958', '+442079460958'],
  ['+39 06 1234 5678', '+390612345678'],
  ['+12345678', '+12345678'],
  ['+1234567', null],
  ['+123456789012345', '+123456789012345'],
  ['+1234567890123456', null],
  ['+0612345678', null],
  ['0612345678', null],
  ['0612345678+212 ', '+212612345678'],
  ['212612345678+', '+212612345678'],
  ['0612345678+', null],
  // Behind the code that the field began with.
  ['+212 0033 6 12 34 56 78', '+33612345678'],
  ['+212 +212 612345678', '+212612345678'],
  ['+212 \u202A+212 612-345678\u202C', '+212612345678'],
  ['+0033612345678', '+33612345678'],
  ['+1 800 555 0100', '+18005550100'],
])('the number %s is %s', (typed, number) => {
  expect(toE164(typed)).toBe(number)
})

test.each([
  ['06 12 34 56 78', 'FR', '+33612345678'],
  ['0664 123 45 67', 'AT', '+436641234567'],
  ['\u202A٠٦١٢٣٤٥٦٧٨\u202C', 'ma', '+212612345678'],
  ['0033612345678', 'MA', '0033612345678'],
  ['+33612345678', 'MA', '+33612345678'],
  ['212612345678', 'MA', '212612345678'],
  ['0612345678', '', '0612345678'],
])('%s in %s is dialled from abroad as %s', (phone, country, number) => {
  expect(withCode(phone, country)).toBe(number)
})

test.each([
  ['fr-MA', undefined, '+212 '],
  ['fr-MA', 'ma', '+212 '],
  ['fr-FR', 'MA', '+'],
  ['fr', 'MA', '+212 '],
  ['fr', undefined, '+'],
])('where a phone set to %s is in %s, a number begins with “%s”', (language, here, start) => {
  vi.stubGlobal('navigator', {languages: [language]})
  expect(phoneStart(here)).toBe(start)
})

test('a number signs in by the address of its account, everything else as it is typed', () => {
  expect(phoneSignInIdentifier(' +212 600-000104 ')).toBe(`212600000104@${PHONE_EMAIL_DOMAIN}`)
  expect(phoneSignInIdentifier(' amina ')).toBe(' amina ')
  expect(isPhoneAccountEmail(`212600000104@${PHONE_EMAIL_DOMAIN.toUpperCase()}`)).toBe(true)
  expect(isPhoneAccountEmail(`amina@not${PHONE_EMAIL_DOMAIN}`)).toBe(false)
})

test.each([
  ['amina.h+shop@mirvak.test', true],
  ['', false],
  ['amina', false],
  ['amina@mirvak', false],
  ['a..b@mirvak.test', false],
  ['.a@mirvak.test', false],
  [`${'a'.repeat(64)}@mirvak.test`, true],
  [`${'a'.repeat(65)}@mirvak.test`, false],
  [`a@${'b'.repeat(64)}.test`, false],
])('the address %s is valid: %s', (address, isValid) => {
  expect(validate(address)).toBe(isValid)
})

test.each([
  ['amina@gmail.com', false],
  ['amina@email.com', false],
  ['amina@gmial.com', true],
  ['amina@gmail.con', true],
  ['amina@hotmai.fr', true],
  ['amina@atelier-amina.ma', false],
  ['amina@atelier.cmo', true],
])('the address %s looks mistyped: %s', (address, isDoubtful) => {
  expect(isEmailMaybeInvalid(address, MAIL_DOMAINS)).toBe(isDoubtful)
})
