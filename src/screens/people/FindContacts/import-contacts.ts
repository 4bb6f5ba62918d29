/*
 * Gets at the address book and has the network match it. openAddressBook settles the permission
 * before it reads; matchContacts then normalizes the numbers, sends them with the token and pairs
 * the answer with the contacts. Neither catches errors: a refusal is thrown as
 * PermissionDeniedError, and what the call throws goes on to the caller, which puts it into words.
 */
import type {Agent} from '@/atproto/agent'
import {MOST_CONTACTS} from '@/lib/people/limits'
import {constructFullPhoneNumber} from '@/lib/people/phone-numbers'
import {
  type DeviceContact,
  getContactsPermission,
  readContacts,
  requestContactsPermission,
} from '@/platform/contacts'
import {
  contactsWithPhoneNumbersOnly,
  filterMatchedNumbers,
  getMatchedContacts,
  normalizeContactBook,
} from './address-book'
import type {ContactMatch, StateOf} from './state'

export class PermissionDeniedError extends Error {
  override name = 'PermissionDeniedError'
  constructor() {
    super('Permission denied')
  }
}

type Tell = (event: string, payload: Record<string, unknown>) => void

/** Everybody in the address book who has a phone number. */
export async function openAddressBook(metric: Tell): Promise<DeviceContact[]> {
  const standing = await getContactsPermission()
  // The question is put only if it can still be asked; after a final refusal the standing answer
  // is used and counts as denied.
  const asks = !standing.granted && standing.canAskAgain
  const answer = asks ? await requestContactsPermission() : standing
  // Sent before the throw, so that refusals are counted as well.
  metric('contacts:permission:request', {
    status: answer.granted ? 'granted' : 'denied',
    accessLevelIOS: answer.accessLevel,
  })
  if (!answer.granted) throw new PermissionDeniedError()
  return contactsWithPhoneNumbersOnly(await readContacts())
}

interface Found {
  matches: ContactMatch[]
  /** Those who matched nobody. */
  contacts: DeviceContact[]
}

/** Asks the network whose numbers these are. Only the numbers leave the phone. */
export async function matchContacts(
  agent: Agent,
  contacts: DeviceContact[],
  {token, phoneCountryCode, phoneNumber}: StateOf<'3: get contacts'>,
): Promise<Found> {
  const own = constructFullPhoneNumber(phoneCountryCode, phoneNumber)
  const {phoneNumbers, indexToContactId} = normalizeContactBook(contacts, phoneCountryCode, own)
  // Without a number to send there is no call, and all the contacts come back as unmatched.
  if (!phoneNumbers.length) return {matches: [], contacts}
  // The limit counts numbers, not people. Cutting at the end keeps the remaining places in step
  // with indexToContactId; a contact whose numbers were all cut off comes back as unmatched.
  const {data} = await agent.call('app.zudi.contact.importContacts', {
    token,
    contacts: phoneNumbers.slice(0, MOST_CONTACTS),
  })
  const matched = data.matchesAndContactIndexes
  return {
    matches: getMatchedContacts(contacts, matched, indexToContactId),
    contacts: filterMatchedNumbers(contacts, matched, indexToContactId),
  }
}
