/*
 * Turns a call of the table into the words shown for it, or into null when nothing shows.
 * `wordsForCall` answers three kinds from constants and passes the others to `wordsForV2`, which
 * fills the small line from the match and the viewer's seats. The lines about gathering and about
 * the owner's call both ask `prey` which pieces the viewer is after. Nothing here changes the
 * state, so the answer depends on the match as it is handed in.
 */
import {msg, plural, select} from '@lingui/core/macro'
import {housesSwapped} from '../engine/contact'
import {fatir, other} from '../engine/lookups'
import type {SigFreeName, SigState, Team} from '../engine/types'
import type {CallWords, IsMine, KindOf, TableCall, Translate} from './call'
import {freeOfCall} from './frees'
import {LATIN, SAY} from './say'

/**
 * The cry differs from the kind's name for two of them: a bagra is cried as `SAY.bakr` and a hajba
 * as `SAY.farwa`. `throwWordOf` compares against these same strings, so both places have to change
 * together.
 */
const CRIES: Record<SigFreeName, string> = {sig: SAY.sig, bagra: SAY.bakr, hajba: SAY.farwa}

/** The words of a call, or null when it shows nothing. `owner`: the seat of the table's owner. */
export function wordsForCall(
  call: TableCall,
  state: SigState,
  translate: Translate,
  isMine: IsMine,
  kindOf: KindOf,
  owner?: number,
): CallWords | null {
  switch (call.kind) {
    case 'open':
    case 'tlab':
      return {big: SAY[call.kind], small: '', tone: 'gold'}
    case 'shila':
      return {big: SAY.shila, small: '', tone: 'ember'}
    default:
      return wordsForV2(call, state, translate, isMine, kindOf, owner)
  }
}

/** The calls that both editions of the rules know. */
export function wordsForV2(
  call: TableCall,
  state: SigState,
  translate: Translate,
  isMine: IsMine,
  kindOf: KindOf,
  owner?: number,
): CallWords | null {
  const gather = (team: Team) => gatherWordsV2(state, translate, team, isMine, kindOf)
  switch (call.kind) {
    case 'sig':
    case 'bagra':
    case 'hajba': {
      // A given count wins, even 0. Without one, `freeOfCall` looks at the pending throws and
      // answers 0 where none are counted, as outside edition 2 or after the throwing phase.
      const frees = call.frees ?? freeOfCall(state, call.kind)
      const small = freeLine(call.kind, frees, state, translate, isMine(call.seat))
      return {big: CRIES[call.kind], small, tone: 'gold'}
    }
    case 'number': {
      // A plain number has no words; it is called out only when it took an earlier throw back.
      if (!call.cancel) return null
      const {by} = call.cancel
      const {bgar, farwa} = LATIN
      const small = translate(by === 4 ? msg`Cancels the ${bgar}` : msg`Cancels the ${farwa}`)
      return {big: String(by), small, tone: 'ember', long: true}
    }
    case 'donkey':
      // A count of 0 shows nothing, even if `lost` has entries: `{count: 0, lost: [5]}` gives
      // null.
      return call.count
        ? {big: SAY.hmar, small: donkeyLine(call.count, call.lost, translate), tone: 'ember'}
        : null
    case 'donkeyFirst':
      return {big: SAY.hmar, small: translate(msg`First throw: it counts as two`), tone: 'ember'}
    case 'atyar': {
      const small =
        call.by === 'owner' && owner !== undefined
          ? ownerAtyarWords(state, translate, call.team, isMine, kindOf, owner)
          : call.gather
            ? gather(call.team)
            : translate(msg`Each piece may now step back once, to take`)
      return {big: SAY.atyar, small, tone: 'ember', long: true}
    }
    case 'endgame':
      // Gathering applies only once `atyar` is set in the match; an endgame without it stays
      // silent.
      return state.atyar
        ? {big: translate(msg`The last throws`), small: gather(call.team), tone: 'gold', long: true}
        : null
    default:
      return null
  }
}

function freeLine(
  kind: SigFreeName,
  count: number,
  state: SigState,
  translate: Translate,
  isMine: boolean,
): string {
  // The order of the checks matters: `sharib` settles the line before the count is looked at, so a
  // count of 0 doesn't lead to "No piece left" there.
  const {sharib, oct31} = state.rules
  if (sharib) return translate(msg`One more throw`)
  if (count > 0) {
    // This sentence names one piece whatever the count is; the other two throws put the number
    // into their plural.
    if (kind === 'sig') return translate(msg`One odd stick frees a piece`)
    return translate(
      kind === 'bagra'
        ? msg`${plural(count, {one: 'All bare: frees # piece', other: 'All bare: frees # pieces'})}`
        : msg`${plural(count, {one: 'All carved: frees # piece', other: 'All carved: frees # pieces'})}`,
    )
  }
  // Here the throw frees nothing. Under `oct31` it can still bring a player in, as long as the
  // seat on turn isn't `fatir` yet; otherwise there is nothing to tell but that no piece is left.
  if (!oct31 || fatir(state, state.turn)) return translate(msg`No piece left to free`)
  return translate(isMine ? msg`Now you play, too` : msg`One more hand in the game`)
}

/** The form of a cry inside a sentence in Latin letters. */
const throwWordOf = (cry: string) =>
  cry === SAY.sig ? 'sig' : cry === SAY.bakr ? LATIN.bgar : LATIN.farwa

function donkeyLine(cancelled: number, lost: number[] = [], translate: Translate): string {
  const sig = throwWordOf(SAY.sig)
  // The default covers a call without `lost`. With 2 cancelled and `[4, 4]` lost, the line below
  // reads "Eats 4 + 4 and 2 sig"; with an empty list the sum is left out.
  if (lost.length === 0) return translate(msg`Eats ${cancelled} ${sig}`)
  const eaten = lost.join(' + ')
  return translate(msg`Eats ${eaten} and ${cancelled} ${sig}`)
}

/** The viewer has a seat on that side. */
const sideHere = (state: SigState, team: Team, isMine: IsMine) =>
  state.seats.some((seat, i) => seat.team === team && isMine(i))

/** The pieces that the viewer is out to take. */
function prey(state: SigState, team: Team, isMine: IsMine, kindOf: KindOf) {
  // `team` is the side in the call, not the viewer's. A viewer on it is after the other side's
  // pieces, one on the other side is after this team's, and one without a seat reads of twigs. If
  // the phone holds seats on both sides, this first check decides.
  if (sideHere(state, team, isMine)) return kindOf(other(team))
  return sideHere(state, other(team), isMine) ? kindOf(team) : 'twigs'
}

/** Both sides gather their pieces: from now on only the sticks decide. */
export function gatherWordsV2(
  state: SigState,
  translate: Translate,
  team: Team,
  isMine: IsMine,
  kindOf: KindOf,
): string {
  // This ending is decided by how many pieces are left, so no kind of piece is needed and `prey`
  // isn't asked.
  if (state.rules.endgame === 'count') return translate(msg`Whoever has more pieces left wins`)
  // `dung` has no branch of its own below and lands in `other`, the pellet. Example: the call is
  // for team 1, the viewer sits in team 0 and team 1 plays dung, so each four takes a pellet.
  const kind = prey(state, team, isMine, kindOf)
  return translate(
    housesSwapped(state)
      ? msg`${select(kind, {
          twigs: 'Houses swapped: each four takes a twig',
          shells: 'Houses swapped: each four takes a shell',
          other: 'Houses swapped: each four takes a pellet',
        })}`
      : msg`${select(kind, {
          twigs: 'Nobody meets any more: each four takes a twig',
          shells: 'Nobody meets any more: each four takes a shell',
          other: 'Nobody meets any more: each four takes a pellet',
        })}`,
  )
}

function ownerAtyarWords(
  state: SigState,
  translate: Translate,
  team: Team,
  isMine: IsMine,
  kindOf: KindOf,
  owner: number,
): string {
  // The noun follows the viewer's side, while `isMine(owner)` decides only who is said to have
  // called it.
  const kind = prey(state, team, isMine, kindOf)
  return translate(
    isMine(owner)
      ? msg`${select(kind, {
          twigs: 'You called it: each four takes a twig',
          shells: 'You called it: each four takes a shell',
          other: 'You called it: each four takes a pellet',
        })}`
      : msg`${select(kind, {
          twigs: 'The owner called it: each four takes a twig',
          shells: 'The owner called it: each four takes a shell',
          other: 'The owner called it: each four takes a pellet',
        })}`,
  )
}
