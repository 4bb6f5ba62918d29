import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

const PHRASES = new Map<unknown, MessageDescriptor>([
  ['salam', msg`Salam!`],
  ['bravo', msg`Well played`],
  ['hurry', msg`Your turn, hurry!`],
  ['thanks', msg`Thank you`],
  ['luck', msg`Good luck`],
  ['oops', msg`Oh no`],
  ['again', msg`One more?`],
  ['bye', msg`See you soon`],
])

/** What can be said at a table, by id. An unknown one is nothing. */
export const phraseWords = (id: unknown): MessageDescriptor | undefined => PHRASES.get(id)
