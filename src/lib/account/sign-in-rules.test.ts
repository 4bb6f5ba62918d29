import {expect, test} from 'vitest'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {AuthFactorTokenRequiredError, XrpcError} from '@/atproto/xrpc'
import {completeIdentifier, isNationalNumber, readIdentifier} from '@/lib/account/identifier'
import {checkAndFormatResetCode} from '@/lib/account/reset-code'
import {PHONE_EMAIL_DOMAIN} from '@/lib/strings/phone-number'
import {hostOf, isReadableOnTheWay, readServiceAddress, rememberAddress} from './hosting-address'
import {failureOf} from './login-failure'

const domains = ['.example.org', '.example.net']
test.each([
  [' Amina ', domains, 'amina.example.org'],
  ['amina', undefined, 'amina'],
  ['amina', [], 'amina'],
  ['Amina.example.NET', domains, 'amina.example.net'],
  ['Amina@Mail.example', domains, 'amina@mail.example'],
  ['+212 (600) 000-104', domains, `212600000104@${PHONE_EMAIL_DOMAIN}`],
  ['00212.600.000.104', domains, `212600000104@${PHONE_EMAIL_DOMAIN}`],
  ['0600000104', domains, '0600000104.example.org'],
  ['@Amina', domains, 'amina.example.org'],
  ['\u202A@amina.example.net\u202C', domains, 'amina.example.net'],
])('“%s” signs in as the service knows it', (typed, known, sent) => {
  expect(completeIdentifier(readIdentifier(typed), known)).toBe(sent)
})

test.each([
  ['0600 00-01-04', true],
  ['٠٦٠٠٠٠٠١٠٤', true],
  ['+212600000104', false],
  ['amina', false],
  ['2048.mirvak.test', false],
])('“%s” lacks its country’s code: %s', (typed, lacks) => {
  expect(isNationalNumber(readIdentifier(typed))).toBe(lacks)
})

const refused = (status: number, name: string, message: string) =>
  new XrpcError(status, name, message)
test.each([
  [
    new AuthFactorTokenRequiredError(401, 'AuthFactorTokenRequired', 'A code was sent'),
    'code-needed',
  ],
  [refused(400, 'InvalidToken', 'Token is invalid, Invalid identifier or password'), 'wrong-code'],
  [refused(400, 'ExpiredToken', 'Token has expired'), 'wrong-code'],
  [new TypeError('Invalid URL'), 'unreachable'],
  [refused(401, 'AuthenticationRequired', 'Invalid identifier or password'), 'wrong-credentials'],
  [refused(1, 'NetworkError', 'Failed to fetch'), 'unreachable'],
  [refused(502, 'HTTP 502', ''), 'trouble'],
  [refused(400, 'AccountDeactivated', 'Account is deactivated'), 'other'],
])('%o is told as what it is', (error, failure) => {
  expect(failureOf(error)).toBe(failure)
})

test.each([
  ['', MIRVAK_SERVICE],
  ['  ', MIRVAK_SERVICE],
  [' Pds.Example ', 'https://pds.example'],
  ['HTTP://Pds.Example:2583', 'http://pds.example:2583'],
  ['localhost', 'http://localhost'],
  ['localhost:2583', 'http://localhost:2583'],
  ['localhost.example', 'https://localhost.example'],
])('the address “%s” is %s', (typed, address) => {
  expect(readServiceAddress(typed)).toBe(address)
})

test('five addresses are remembered, the newest first', () => {
  const five = ['a', 'b', 'c', 'd', 'e']
  expect(rememberAddress(five, 'f')).toEqual(['f', 'a', 'b', 'c', 'd'])
  expect(rememberAddress(five, 'c')).toEqual(five)
})

test.each([
  ['http://pds.example', 'pds.example', true],
  ['https://pds.example:8443/x', 'pds.example:8443', false],
  ['http://localhost:2583', 'localhost:2583', false],
  ['http://localhost.example', 'localhost.example', true],
  ['http://127.0.0.1', '127.0.0.1', false],
  ['https://not a host', 'not a host', false],
])('%s is shown as %s; readable on the way: %s', (address, host, isReadable) => {
  expect([hostOf(address), isReadableOnTheWay(address)]).toEqual([host, isReadable])
})

test.each([
  [' abcde-fgh23 ', 'ABCDE-FGH23'],
  ['abcdefgh23', 'ABCDE-FGH23'],
  ['abcde fgh23', false],
  ['abcdefgh2', false],
  ['abcdefgh234', false],
  ['abcde-fgh18', false],
])('the reset code “%s” is read as %s', (typed, code) => {
  expect(checkAndFormatResetCode(typed)).toBe(code)
})
