import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {EndWords} from '@/lib/voz/table/end-words'
import type {Translate} from '@/lib/voz/words/call'

const OVER = msg`This room is closed`

const ENDS = new Map<string, [title: MessageDescriptor, line?: MessageDescriptor]>([
  ['gone', [OVER, msg`Its host has left.`]],
  ['closed', [OVER, msg`Its host has left.`]],
  ['timeout', [OVER, msg`The connection did not come back in time.`]],
  ['elsewhere', [msg`You are playing somewhere else`, msg`This room was opened on another phone.`]],
  ['full', [msg`This room is full`]],
  ['kicked', [msg`You were removed from this room`, msg`Its host decides who plays.`]],
  ['auth', [msg`You are signed out`, msg`Sign in again to play with others.`]],
  ['limit', [msg`Too much at once`, msg`Wait a moment, then come back.`]],
  ['busy', [msg`The rooms are full right now`, msg`Try again in a few minutes.`]],
  ['game', [msg`Another game is being played in this room`]],
])

/** Why a room is over for the player. */
export function endWords(reason: string, translate: Translate): EndWords {
  const [title, line] = ENDS.get(reason) ?? [msg`You can’t play in this room`]
  return {title: translate(title), line: line ? translate(line) : null}
}
