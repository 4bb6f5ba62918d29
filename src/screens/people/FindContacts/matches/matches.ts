/*
 * Turns the matches and contacts of the last step into the rows of one list. foundIn drops
 * dismissed and repeated accounts, itemsOf filters what is left and the contacts by the query
 * through fits and puts headers between them, and keyOf names each row for the list.
 */
import {matches} from '@/lib/strings/find'
import type {DeviceContact} from '@/platform/contacts'
import {contactName} from '../address-book'
import type {ContactMatch, StateOf} from '../state'

export type Item =
  | {type: 'matches header'; count: number}
  | {type: 'match'; match: ContactMatch}
  | {type: 'nobody found'}
  | {type: 'contacts header'}
  | {type: 'contact'; contact: DeviceContact}

const digits = (text: string) => text.replace(/\D/g, '')

/** Somebody is found by a part of a name, or of a number. */
function fits(query: string, names: (string | undefined)[], contact?: DeviceContact): boolean {
  if (matches(query, ...names)) return true
  // Only digits are compared, so "555-01" finds "(555) 0123". A single digit is too little to
  // search numbers by.
  const number = digits(query)
  const numbers = contact?.phoneNumbers ?? []
  return number.length > 1 && numbers.some(phone => digits(phone.number ?? '').includes(number))
}

/** The accounts to show, each once: somebody with two numbers was found twice. */
export function foundIn({matches, dismissedMatches}: StateOf<'4: view matches'>): ContactMatch[] {
  const seen = new Set(dismissedMatches)
  // Set.add returns the set, which is truthy, so the first match of a did stays and later ones
  // fail the has test. Dismissed ids are in the set from the start.
  return matches.filter(({profile: {did}}) => !seen.has(did) && seen.add(did))
}

/** Who was found first, then everybody else. */
export function itemsOf(found: ContactMatch[], contacts: DeviceContact[], query: string): Item[] {
  const matches = found.filter(({profile: {displayName, handle}, contact}) =>
    fits(query, [displayName, handle, contact && contactName(contact)], contact),
  )
  const others = contacts.filter(contact => fits(query, [contactName(contact)], contact))
  const items: Item[] = matches.map(match => ({type: 'match', match}))
  // The 'nobody found' row depends on the list before the search: accounts that are merely
  // filtered out do not bring it up.
  if (matches.length) items.unshift({type: 'matches header', count: matches.length})
  else if (!found.length && others.length) items.push({type: 'nobody found'})
  if (others.length) items.push({type: 'contacts header'})
  return [...items, ...others.map(contact => ({type: 'contact' as const, contact}))]
}

/**
 * Each header type occurs at most once in a list, so its type is enough of a key. The prefixes
 * keep a did and a contact id apart.
 */
export function keyOf(item: Item): string {
  if (item.type === 'match') return `match ${item.match.profile.did}`
  if (item.type === 'contact') return `contact ${item.contact.id}`
  return item.type
}
