/*
 * Puts a notice with two buttons before the player and turns the answer into a boolean; it starts
 * nothing itself.
 */
import {msg} from '@lingui/core/macro'
import {showNotice} from '@/components/NoticeSheet'
import {atyarAsksWords} from '@/lib/voz/table/atyar'
import type {Translate} from '@/lib/voz/words/call'

/** Asks the table's owner once more: atyar can't be taken back. */
export async function askAtyar(translate: Translate): Promise<boolean> {
  const answer = await showNotice({
    title: atyarAsksWords(translate),
    body: translate(
      msg`The pieces stop where they are, and only the sticks decide. This can’t be undone.`,
    ),
    actions: [
      {key: 'start', label: translate(msg`Call it`), tone: 'strong'},
      {key: 'not', label: translate(msg`Not now`)},
    ],
  })
  // Anything but the key of the first button counts as a no.
  return answer === 'start'
}
