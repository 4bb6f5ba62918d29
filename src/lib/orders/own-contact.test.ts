import {expect, test} from 'vitest'
import {PHONE_EMAIL_DOMAIN} from '@/lib/strings/phone-number'
import type {SavedAddress} from '@/lib/trade/api/types'
import {ownContactOf} from './own-contact'

const addresses = [
  {name: 'Fatima Haddad', phone: '0000000000', isDefault: true},
  {name: 'Amina Haddad', phone: '0612-345678'},
] as SavedAddress[]
const email = `212612345678@${PHONE_EMAIL_DOMAIN}`

test.each([
  ['Amina', 'Amina'],
  ['', 'Amina Haddad'],
])('an account with a phone number and the name “%s” is that of %s', (name, known) => {
  const contact = ownContactOf({name, handle: 'amina-3f.test', email}, addresses)
  expect(contact).toEqual({name: known, phone: '+212612345678'})
})

test('without any name there is the handle, and nobody where an e-mail address tells no number', () => {
  const account = {name: '', handle: 'amina-3f.test'}
  expect(ownContactOf({...account, email}, [])?.name).toBe(account.handle)
  expect(ownContactOf(account, addresses)).toBeUndefined()
  const shared = addresses.map(address => ({...address, phone: '0612345678'}))
  expect(ownContactOf({...account, email}, shared)?.name).toBe(account.handle)
})
