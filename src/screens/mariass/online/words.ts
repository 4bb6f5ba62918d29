import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

const REFUSALS = new Map<string, MessageDescriptor>([
  ['no_table', msg`This table is no longer there`],
  ['table_full', msg`All seats at this table are taken`],
  ['not_yours', msg`This seat is kept for somebody else`],
  ['seat_taken', msg`Somebody is already sitting there`],
  ['no_chips', msg`You don’t have enough chips for this table`],
  ['rate_limited', msg`Too many tries. Wait a moment`],
  ['not_owner', msg`Only the owner of the table can do this`],
])

/** Why there is no table. */
export const refusalWords = (code: string): MessageDescriptor =>
  REFUSALS.get(code) ?? msg`The table could not be opened`

export const END_WORDS: Record<'left' | 'elsewhere' | 'closed', MessageDescriptor> = {
  left: msg`You left the table`,
  elsewhere: msg`You are playing on another phone`,
  closed: msg`The table was closed`,
}
