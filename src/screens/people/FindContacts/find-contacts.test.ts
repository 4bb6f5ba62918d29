/*
 * Checks the search for friends without a phone or a network: how numbers and codes are read, how
 * the address book is sent and paired again, and how the reducer moves between the steps. The
 * functions are called directly, with a small made-up address book.
 */
import {i18n} from '@lingui/core'
import {beforeAll, expect, test} from 'vitest'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {
  constructFullPhoneNumber,
  getCountryCodeFromPastedNumber,
  processPhoneNumber,
} from '@/lib/people/phone-numbers'
import type {DeviceContact} from '@/platform/contacts'
import {
  contactsWithPhoneNumbersOnly,
  filterMatchedNumbers,
  getMatchedContacts,
  normalizeContactBook,
} from './address-book'
import {readCode} from './phone/OTPInput'
import {type FindContactsFlowState, reducer} from './state'

// With an empty catalogue the English source text comes through, which the test of a number that
// is too short compares.
beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))

// A prefix in the number wins over the selected country: +1 514 typed in FR is read as CA, and not
// as US, which shares the +1. The formatted text leaves the prefix out.
test.each([
  ['06 39 98 01 04', 'FR', 'FR', '06 39 98 01 04'],
  ['+1 514 555 0142', 'FR', 'CA', '(514) 555-0142'],
  ['0044 20 7946 0104', 'GB', 'GB', '020 7946 0104'],
])('%s, typed in %s, is a number of %s', (text, selected, countryCode, formatted) => {
  expect(processPhoneNumber(text, selected)).toEqual({valid: true, countryCode, formatted})
})

test('a wrong number is told why, where that is known', () => {
  expect(processPhoneNumber('06 39', 'FR')).toEqual({
    valid: false,
    reason: 'This number is too short.',
  })
  expect(processPhoneNumber('my number', 'FR').valid).toBe(false)
})

test('a pasted code selects the country', () => {
  // Only the prefix is split off; the rest stays as typed, even the (0). A number without a
  // prefix, or with an unknown one, selects nothing.
  const read = getCountryCodeFromPastedNumber
  expect(read('+33 6 39 98 01 04')).toEqual({countryCode: 'FR', rest: '6 39 98 01 04'})
  expect(read('0044 (0)20 7946 0104')).toEqual({countryCode: 'GB', rest: '(0)20 7946 0104'})
  expect(read('06 39 98 01 04')).toBeUndefined()
  expect(read('+999 1')).toBeUndefined()
})

// The columns are the new text, the code before it and the code read. A digit typed after a full
// code starts over, so '1234567' over '123456' gives '7', and a second code pasted behind the
// first replaces it. Deleting keeps what is left, and a letter leaves a full code as it was.
test.each([
  ['12', '', '12'],
  ['١٢٣-456', '', '123456'],
  ['1234567', '123456', '7'],
  ['123456654321', '123456', '654321'],
  ['12345', '123456', '12345'],
  ['123456x', '123456', '123456'],
])('%s, typed over "%s", is read as the code %s', (text, before, code) => {
  expect(readCode(text, before)).toBe(code)
})

/**
 * The entries cover the user's own number, one with digits only, an empty one, a number with its
 * own country, an unreadable text, a company and a contact without numbers.
 */
const book: DeviceContact[] = [
  {id: 'me', phoneNumbers: [{number: '0639980100'}]},
  {id: 'lea', phoneNumbers: [{number: '06 39 98 01 04'}, {digits: '+33639980105'}, {}]},
  {id: 'tom', phoneNumbers: [{number: '020 7946 0104', countryCode: 'gb'}, {number: 'n/a'}]},
  {id: 'taxi', contactType: 'company', phoneNumbers: [{number: '0639980199'}]},
  {id: 'noone', phoneNumbers: []},
]

test('the address book goes out without the user’s own number and comes back paired', () => {
  const contacts = contactsWithPhoneNumbersOnly(book)
  const own = constructFullPhoneNumber('FR', '06 39 98 01 00')
  const {phoneNumbers, indexToContactId} = normalizeContactBook(contacts, 'FR', own)
  expect(phoneNumbers).toEqual(['+33639980104', '+33639980105', '+442079460104'])

  const profile = (did: string) => ({did, handle: did}) as ProfileView
  // Places 0 and 1 are lea's two numbers; 9 lies beyond the three that were sent and so gets no
  // contact.
  const matched = [0, 1, 9].map(contactIndex => ({match: profile('did:x:lea'), contactIndex}))
  const matches = getMatchedContacts(contacts, matched, indexToContactId)
  expect(matches.map(({contact}) => contact?.id)).toEqual(['lea', 'lea', undefined])
  // The contact me is left over because the user's own number is not sent, and tom because place 2
  // is not among the matches.
  const others = filterMatchedNumbers(contacts, matched, indexToContactId)
  expect(others.map(({id}) => id)).toEqual(['me', 'tom'])
})

test('the flow goes from the number to the matches, and back from the code alone', () => {
  const phone = {phoneCountryCode: 'FR', phoneNumber: '06 39 98 01 00'}
  let state: FindContactsFlowState = {step: '1: phone input'}
  const act = (action: Parameters<typeof reducer>[1]) => {
    state = reducer(state, action)
    return state
  }
  act({type: 'SUBMIT_PHONE_NUMBER', payload: phone})
  expect(act({type: 'BACK'})).toEqual({step: '1: phone input', ...phone})
  act({type: 'SUBMIT_PHONE_NUMBER', payload: phone})
  act({type: 'VERIFY_PHONE_NUMBER_SUCCESS', payload: {token: 'secret'}})
  // The reducer throws before state is assigned, so the flow is still at step 3 for the next
  // action.
  expect(() => act({type: 'RESEND_VERIFICATION_CODE'})).toThrow(
    'Invalid state transition: expecting 2: verify number, got 3: get contacts',
  )
  const payload = {contacts: [], matches: []}
  expect(act({type: 'SYNC_CONTACTS_SUCCESS', payload})).toEqual({
    step: '4: view matches',
    ...payload,
    dismissedMatches: new Set(),
  })
  const did = 'did:x:lea'
  // Dismissing the same did twice leaves it in the set once, and a single failure takes it out
  // again.
  act({type: 'DISMISS_MATCH', payload: {did}})
  expect(act({type: 'DISMISS_MATCH', payload: {did}})).toMatchObject({
    dismissedMatches: new Set([did]),
  })
  expect(act({type: 'DISMISS_MATCH_FAILED', payload: {did}})).toMatchObject({
    dismissedMatches: new Set(),
  })
})
