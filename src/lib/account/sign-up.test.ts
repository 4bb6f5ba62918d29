import {expect, test} from 'vitest'
import {findProblem} from './sign-up'

const good = {
  email: 'salma@mirvak.test',
  phone: '+212 600 000 001',
  password: '12345678',
  birthDate: new Date('1990-03-07'),
  minAge: 18,
  isDoubtful: (email: string) => email.endsWith('gmial.com'),
}
test.each([
  ['email', {}, undefined],
  ['email', {email: ''}, 'email-missing'],
  ['email', {email: 'salma'}, 'email-invalid'],
  ['email', {email: 'salma@gmial.com', password: ''}, 'email-doubtful'],
  ['email', {password: '', birthDate: undefined}, 'password-missing'],
  ['email', {password: '1234567'}, 'password-short'],
  ['email', {phone: '', birthDate: undefined}, 'birth-date-missing'],
  ['email', {birthDate: new Date(Date.now() - 5 * 366 * 86_400_000)}, 'too-young'],
  ['phone', {email: ''}, undefined],
  ['phone', {phone: '0600000001'}, 'phone-invalid'],
  ['phone', {password: ''}, 'password-short'],
] as const)('by %s, %o is told as %s', (method, change, problem) => {
  expect(findProblem({...good, method, ...change})).toBe(problem)
})
