/*
 * Puts the outcome of a play into one translated line, its parts joined by dots; those that don't
 * apply are false and get filtered out.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {DARBA_POINTS, type PlayResolution} from '@/lib/ronda/capture'
import {darbaWord} from '@/lib/ronda/words'

type Words = (message: MessageDescriptor) => string

/** What a card would bring, in a line. */
export function describePlay({capture}: Pick<PlayResolution, 'capture'>, words: Words): string {
  if (!capture) return words(msg`It stays on the table`)
  const {taken, stolen, darba, missa} = capture
  // Stolen cards count as taken: two taken and one stolen read as three.
  const count = taken.length + stolen.length
  return [
    words(msg({message: plural(count, {one: 'Takes # card', other: 'Takes # cards'})})),
    darba > 0 && `${darbaWord(darba, words)} +${DARBA_POINTS[darba]}`,
    missa && `${words(msg`Missa`)} +1`,
  ]
    .filter(Boolean)
    .join(' · ')
}
