/*
 * Turns two kinds of codes into words for the player: the codes that the service refuses with, and
 * the reasons why life at a table ended. Both sit in maps of message descriptors, and nothing is
 * translated until `endWords` is handed a `translate`. A refusal takes its title from the first
 * map, by its code; other reasons are looked up in the second.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {SigLineEnd} from '@/lib/voz/api/line/types'
import type {Translate} from '@/lib/voz/words/call'

/** What the service refuses with, in words. */
const ERRORS = new Map<string, MessageDescriptor>([
  ['table_full', msg`All seats are taken`],
  ['no_table', msg`This table is gone`],
  ['kicked', msg`You were removed from this table`],
  ['not_owner', msg`Only the owner of the table can do this`],
  ['seat_taken', msg`Somebody is already sitting there`],
  ['bad_name', msg`This name can’t be used`],
  ['name_not_allowed', msg`This name can’t be used`],
  ['not_now', msg`This isn’t possible right now`],
  ['not_done', msg`The change was not made`],
  ['rate_limited', msg`Slow down a little`],
  ['stale', msg`Too late: the match has moved on`],
  ['not_your_turn', msg`Too late: the match has moved on`],
])

/**
 * An unknown code gives undefined just like an empty one, so that the caller picks the fallback.
 */
export const errorWords = (code: string | null | undefined): MessageDescriptor | undefined =>
  code ? ERRORS.get(code) : undefined

/**
 * `refused` has no entry, since its words depend on the code that came with it.
 */
const ENDS = new Map<SigLineEnd, [title: MessageDescriptor, line?: MessageDescriptor]>([
  ['closed', [msg`This table is closed`, msg`Its owner has closed it, or everybody has left.`]],
  ['gone', [msg`This table is gone`, msg`It was closed before you came.`]],
  ['kicked', [msg`You were removed from this table`]],
  [
    'replaced',
    [
      msg`You are playing somewhere else`,
      msg`This table was opened on another phone or in another window.`,
    ],
  ],
  ['upgrade', [msg`Update the app to play at this table`]],
  ['left', [msg`You have left the table`]],
])

export interface EndWords {
  title: string
  line: string | null
}

/** Why life at a table ended. */
export function endWords(
  reason: SigLineEnd,
  code: string | null | undefined,
  translate: Translate,
): EndWords | undefined {
  if (reason === 'refused') {
    // With the code `table_full` the title is "All seats are taken"; without a known code it is
    // the general one.
    return {title: translate(errorWords(code) ?? msg`You can’t join this table`), line: null}
  }
  const words = ENDS.get(reason)
  if (!words) return undefined
  const [title, line] = words
  return {title: translate(title), line: line ? translate(line) : null}
}
