/*
 * Picks the one message that fits a lesson line and returns it translated. The kind of the line
 * chooses the branch, and the fields of that kind choose between its variants. For a throw,
 * `readWords` only returns the message, and the translating is left to `coachWords`.
 */
import {msg} from '@lingui/core/macro'
import type {Translate} from '../words/call'
import {LATIN} from '../words/say'
import type {LessonLine} from './types'

/** What the coach says: one thing at a time, in at most 90 letters. */
export function coachWords(line: LessonLine, translate: Translate): string {
  // Lingui names a placeholder after its variable, so renaming these or `numbers` changes the
  // messages that translations are looked up by.
  const {bgar, farwa} = LATIN
  switch (line.kind) {
    case 'first':
      return translate(
        line.sharib
          ? msg`Tap the eight sticks to throw them. They say how far your pieces walk.`
          : msg`Tap the eight sticks to throw them. They say what you may do.`,
      )
    case 'turn':
      return translate(msg`Your throw. Tap the sticks.`)
    case 'read':
      return translate(readWords(line, bgar, farwa))
    case 'place': {
      // The numbers [2, 5] read as "2 · 5"; a line with a kill leaves them out.
      const numbers = line.numbers.join(' · ')
      return translate(
        line.kill
          ? msg`You can take a piece! Tap yours, then the red ring.`
          : msg`Tap a piece, then the ring where it may go: ${numbers}`,
      )
    }
    case 'house':
      // An empty list still counts as a move: [] means that the rival moved and took nothing, and
      // only a missing list leads to the two messages about no move.
      if (line.ate) {
        return translate(
          line.ate.length > 0
            ? msg`Your rival landed on your piece and took it.`
            : msg`Your rival has moved. You take a piece by landing on it.`,
        )
      }
      return translate(
        line.donkey
          ? msg`Your rival threw a donkey and lost the turn.`
          : msg`Your rival had nothing to play.`,
      )
    case 'danger':
      return translate(
        line.pieces.length > 0
          ? msg`Your rival may reach the ringed piece. Move it on when you can.`
          : msg`Watch how far your rival can reach.`,
      )
    case 'done':
      return translate(
        line.killed
          ? msg`You took a piece! That is the whole game: take them all.`
          : msg`You know the way now. Take all the other pieces to win.`,
      )
  }
}

function readWords(
  {sharib, roll}: Extract<LessonLine, {kind: 'read'}>,
  bgar: string,
  farwa: string,
) {
  if (sharib) {
    // Of eight sticks, one or seven bare make a sig, eight bare a bagra and none a hajba.
    if (roll === 'sig') return msg`One odd stick: a sig. It gives you one more throw.`
    if (roll === 'bagra') return msg`All bare: ${bgar}! It gives you one more throw.`
    if (roll === 'hajba') return msg`All carved: ${farwa}! It gives you one more throw.`
    if (roll === 'four') return msg`Four bare sticks: four steps, and you throw again.`
  }
  // A line with `sharib` set has already returned for these four names, so from here on it can
  // only reach the last message, as with three, five or six bare sticks.
  if (roll === 'sig') return msg`One odd stick: a sig. It frees a piece, and you throw again.`
  if (roll === 'four') return msg`Four bare sticks: four steps to walk, once you have thrown again.`
  if (roll === 'bagra') return msg`All sticks bare: it frees two pieces, and you throw again.`
  if (roll === 'hajba') return msg`All sticks carved: it frees four pieces, and you throw again.`
  return msg`Count the bare sticks: you may walk that many steps.`
}
