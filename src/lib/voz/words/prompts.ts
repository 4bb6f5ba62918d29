/*
 * Chooses the one line under the board from the phase, from whose turn it is and from what the
 * seat still owns. `promptFor` splits first by over, other player and endgame, then leaves the
 * rest to `movePrompt` or `throwPrompt`. In those two the first match wins, so special cases stand
 * before general ones.
 */
import {msg, select} from '@lingui/core/macro'
import {throwValue} from '../engine/board'
import {fatir, isEdition2, lockedCount, ownsLiving, tamenka} from '../engine/lookups'
import {movesFor} from '../engine/moves'
import type {SigState} from '../engine/types'
import type {KindOf, Translate} from './call'
import {iso, lamJoined, sayWith} from './inline'

const BETWEEN = ' · '

/** The seat has had no piece of its own yet, and only a throw that frees gives it one. */
export function waitingForSig(state: SigState, seat: number): boolean {
  const {rules, duel, phase, seats, pieces} = state
  if (!isEdition2(state) || duel || phase === 'endgame' || phase === 'over') return false
  // Without anything to gain from a throw there is no waiting: under `oct31` the seat must not be
  // `fatir` yet, otherwise its team needs a locked piece.
  if (rules.oct31 ? fatir(state, seat) : lockedCount(state, seats[seat].team) === 0) return false
  // A dead piece counts too, as it keeps its owners. Whoever has lost a first piece is therefore
  // not waiting in this sense.
  return !pieces.some(piece => piece.owners?.includes(seat))
}

/** What the line under the board says. `mine`: the seat on turn is this phone's. */
export function promptFor(
  state: SigState,
  names: string[],
  mine: boolean,
  translate: Translate,
  kindOf: KindOf = () => 'twigs',
): string {
  const {phase, turn, seats} = state
  if (phase === 'over') return ''
  if (!mine) return theirPrompt(state, names[turn] ?? '', translate)
  if (phase === 'endgame') return translate(msg`Throw a four to take a piece`)
  return phase === 'moving'
    ? movePrompt(state, translate, kindOf(seats[turn].team))
    : throwPrompt(state, translate)
}

function theirPrompt({phase, seats, turn}: SigState, plain: string, translate: Translate) {
  const name = iso(plain)
  const house = msg`${name} is thinking`
  const person = msg`${name} is choosing a move`
  // A house player differs from a person only while moving; in the other phases both get the same
  // line.
  const message = phase !== 'moving' ? msg`${name}’s turn` : seats[turn].house ? house : person
  return sayWith(translate, message, {toName: lamJoined(plain)})
}

/** Until the first piece moves, the words are for somebody who has never played. */
function throwPrompt(state: SigState, translate: Translate): string {
  const {rules, turn, seats, phase, duel, chain, open} = state
  const {team} = seats[turn]
  const locked = lockedCount(state, team) > 0
  const needs = locked || (!!rules.oct31 && !fatir(state, turn))
  // On turn in edition 2 with no living piece, though a throw can still bring one or let the seat
  // in.
  const bare = isEdition2(state) && phase === 'throwing' && !ownsLiving(state, turn) && needs
  // This has to come before the next check, which `bare` would also pass: a player who lost a
  // piece would then read the words for beginners.
  if (bare && tamenka(state, turn)) return translate(msg`Throw a sig to come back`)
  if (waitingForSig(state, turn) || (bare && !rules.sharib && !duel)) {
    return translate(
      rules.oct31 && !locked
        ? msg`Tap the sticks: you join in when one lands differently`
        : msg`Tap the sticks: a piece is free when one lands differently`,
    )
  }
  if (!open[team] && rules.sevenStart) {
    return translate(msg`Tap the sticks: you begin when one lands differently`)
  }
  return translate(chain.length > 0 ? msg`Throw again` : msg`Throw the sticks`)
}

function movePrompt(state: SigState, translate: Translate, kind: ReturnType<KindOf>): string {
  const moves = movesFor(state)
  // Without a move there is nothing to ask for, and the line stays empty.
  if (moves.length === 0) return ''
  // An entry wins over a step back when both are possible.
  if (moves.some(move => move.entry)) return sigFirstEntryHint(translate)
  if (moves.some(move => move.back)) {
    return translate(
      msg`${select(kind, {
        twigs: 'A twig can step back and take',
        shells: 'A shell can step back and take',
        other: 'A pellet can step back and take',
      })}`,
    )
  }
  const four = throwValue('four')
  // Once `atyar` is set, a four is no number to move by and is left out: banked 4, 5, 5 reads "5 ·
  // 5", and `sum` becomes "5+5".
  const numbers = state.banked.filter(number => !state.atyar || number !== four)
  return sayWith(
    translate,
    msg`${select(kind, {
      twigs: 'Move a twig:',
      shells: 'Move a shell:',
      other: 'Move a pellet:',
    })} ${numbers.join(BETWEEN)}`,
    {sum: numbers.join('+')},
  )
}

/** The first piece of a side in the other's house takes whatever it lands on. */
export const sigFirstEntryHint = (translate: Translate) =>
  translate(msg`First into their house: it takes where it lands`)
