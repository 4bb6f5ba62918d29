/*
 * Turns the phone's contacts into a flat list of numbers to send, and the network's answer back
 * into people. Both directions hang on the index: normalizeContactBook records which contact each
 * place of the list came from, and getMatchedContacts and filterMatchedNumbers look it up again.
 * The list must therefore be sent in the order in which it was built.
 */
import type {ProfileView} from '@/atproto/lexicon/actor'
import {normalizePhoneNumber} from '@/lib/people/phone-numbers'
import type {DeviceContact} from '@/platform/contacts'
import type {ContactMatch} from './state'

/** An account that has the number at this place of the uploaded list. */
interface MatchedNumber {
  match: ProfileView
  contactIndex: number
}

type IndexToContactId = ReadonlyMap<number, string | undefined>

export const contactsWithPhoneNumbersOnly = (contacts: DeviceContact[]) =>
  contacts.filter(
    ({contactType, phoneNumbers}) => contactType !== 'company' && !!phoneNumbers?.length,
  )

/** Every number in the network's form but the user's own, and whose it is. */
export function normalizeContactBook(
  contacts: DeviceContact[],
  countryCode: string,
  ownNumber: string,
): {phoneNumbers: string[]; indexToContactId: IndexToContactId} {
  const found = contacts.flatMap(({id, phoneNumbers = []}) =>
    phoneNumbers.flatMap(({number, digits, countryCode: entryCountry}) => {
      // Unreadable numbers and the user's own are dropped before the places are counted, so the
      // index has no gaps. With FR as the user's country, '06 39 98 01 04' becomes '+33639980104';
      // an entry's own country, such as gb, is passed along as well.
      const text = number || digits
      const full = text ? normalizePhoneNumber(text, entryCountry, countryCode) : null
      return full && full !== ownNumber ? [{full, id}] : []
    }),
  )
  return {
    phoneNumbers: found.map(({full}) => full),
    indexToContactId: new Map(found.map(({id}, index) => [index, id])),
  }
}

export function getMatchedContacts(
  contacts: DeviceContact[],
  matched: MatchedNumber[],
  indexToContactId: IndexToContactId,
): ContactMatch[] {
  const byId = new Map(contacts.map(contact => [contact.id, contact]))
  return matched.map(({match, contactIndex}) => {
    // There is one result per matched number, so a contact with two of them appears twice. A place
    // that is not in the map gives a match without a contact.
    const id = indexToContactId.get(contactIndex)
    return {profile: match, contact: id === undefined ? undefined : byId.get(id)}
  })
}

export function filterMatchedNumbers(
  contacts: DeviceContact[],
  matched: MatchedNumber[],
  indexToContactId: IndexToContactId,
): DeviceContact[] {
  // One matched number is enough to take the whole contact out of the rest.
  const ids = new Set(matched.map(({contactIndex}) => indexToContactId.get(contactIndex)))
  return contacts.filter(({id}) => !ids.has(id))
}

/** The number that the contact is reached by first. */
export function mainNumber({phoneNumbers = []}: DeviceContact): string {
  const main = phoneNumbers.find(({isPrimary}) => isPrimary) ?? phoneNumbers[0]
  return main?.number || main?.digits || ''
}

/**
 * Can be empty, for a contact with neither a name nor a number; MatchRow then shows the handle
 * instead.
 */
export const contactName = (contact: DeviceContact): string =>
  contact.name ||
  [contact.firstName, contact.lastName].filter(Boolean).join(' ') ||
  mainNumber(contact)
