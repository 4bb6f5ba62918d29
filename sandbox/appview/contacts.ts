/*
 * Matches an address book against the phone numbers of a world's accounts. The calls build on each
 * other: a code is sent to a phone, the right code earns a token, and the token permits an import.
 * The import stores the matched DIDs, which can then be listed, dismissed one by one or removed
 * together.
 */
import {randomUUID} from 'node:crypto'
import {XrpcError} from '../http/errors'
import {account, type Family} from '../http/xrpc'
import {numberCode} from '../world/messages'
import {perWorld} from '../world/per-world'
import {viewerOf} from './viewer'

const ABOUT = 'Find your friends'
const MAX_CONTACTS = 1000
/**
 * A plus sign and 8 to 15 digits, the first not zero; spaces and dashes are refused.
 */
const PHONE = /^\+[1-9]\d{7,14}$/

/** Whom each account's address book had matched. */
const found = perWorld(() => new Map<string, Set<string>>())
/**
 * From token to the DID of the account that earned it.
 */
const tokens = perWorld(() => new Map<string, string>())

const startPhoneVerification = account(({world, viewer, input}) => {
  const phone = input.text('phone')
  if (!PHONE.test(phone)) throw new XrpcError('InvalidPhone', 'Invalid phone number')
  // The key joins account and phone, so verifyPhone must build the very same string to find the
  // code.
  world.codes.send(ABOUT, `${viewer} ${phone}`, phone, numberCode())
  return {}
})

const verifyPhone = account(({world, viewer, input}) => {
  if (!world.codes.take(ABOUT, `${viewer} ${input.text('phone')}`, input.text('code'))) {
    throw new XrpcError('InvalidCode', 'The code is wrong')
  }
  const token = randomUUID()
  tokens(world).set(token, viewer)
  return {token}
})

/** Finds the people of this world whose phone number is in the address book. */
const importContacts = account(call => {
  const contacts = call.input.texts('contacts')
  // An unknown token yields undefined and fails like one that belongs to another account.
  if (tokens(call.world).get(call.input.text('token')) !== call.viewer) {
    throw new XrpcError('InvalidToken', 'Invalid token')
  }
  if (contacts.length > MAX_CONTACTS) throw new XrpcError('TooManyContacts', 'Too many contacts')
  // contactIndex is the position in the list as sent, which lets the caller tie a match to its
  // contact. If only the second of three numbers belongs to another account, the one match has
  // index 1. The viewer's own number is skipped, and a number sent twice matches twice.
  const matchesAndContactIndexes = contacts.flatMap((phone, contactIndex) => {
    const owner = call.world.accounts.all().find(one => one.phone === phone)
    return owner && owner.did !== call.viewer
      ? [{match: viewerOf(call).person(owner.did), contactIndex}]
      : []
  })
  // Replaces the matches of an earlier import, so a dismissed person returns if still in the
  // address book. The Set folds repeated numbers into one person.
  found(call.world).set(call.viewer, new Set(matchesAndContactIndexes.map(({match}) => match.did)))
  return {matchesAndContactIndexes}
})

const dismissMatch = account(({world, viewer, input}) => {
  // Without an import there is nothing to delete, and the call still succeeds.
  found(world).get(viewer)?.delete(input.text('subject'))
  return {}
})

const getMatches = account(call => ({
  matches: [...(found(call.world).get(call.viewer) ?? [])].map(did => viewerOf(call).person(did)),
}))

const removeData = account(({world, viewer}) => {
  found(world).delete(viewer)
  return {}
})

export const contacts: Family = {
  'app.zudi.contact.startPhoneVerification': startPhoneVerification,
  'app.zudi.contact.verifyPhone': verifyPhone,
  'app.zudi.contact.importContacts': importContacts,
  'app.zudi.contact.dismissMatch': dismissMatch,
  'app.zudi.contact.getMatches': getMatches,
  'app.zudi.contact.removeData': removeData,
}
