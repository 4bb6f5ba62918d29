import {SigError} from './errors'
import {fatir, frontLocked, handsOf, isEdition2, lockedCount, tamenka, turnTeam} from './lookups'
import {land, settleWalkers} from './place'
import {checkOver} from './turn'
import type {SigEvent, SigRedouf, SigState, Team} from './types'

/** Freeing pieces, and the redouf between partners. These change the working copy they are given. */

/** Frees pieces from the front, each one hole forward, and gives their ids. */
export function release(
  state: SigState,
  team: Team,
  count: number,
  events: SigEvent[],
  owners?: number[],
): number[] {
  const freed: number[] = []
  while (freed.length < count) {
    const piece = frontLocked(state, team)
    if (!piece) break
    for (const seat of owners ?? []) if (tamenka(state, seat)) bringBack(state, seat)
    const from = piece.at
    let to = from + 1
    if (owners) while (state.pieces.some(one => one.team === team && one.at === to)) to++
    piece.locked = false
    piece.at = to
    if (owners) piece.owners = [...owners]
    state.marks[team].push(from)
    events.push({type: 'free', team, piece: piece.id, from, to, ...(owners && {owners})})
    land(state, piece, events)
    freed.push(piece.id)
  }
  settleWalkers(state, events, team)
  return freed
}

function bringBack(state: SigState, seat: number) {
  state.backInPlay = [...(state.backInPlay ?? []), seat]
}

/** Edition 1: with nothing left to free, a free throw takes tlab where the house asks for it. */
export function freeOrTlab(state: SigState, team: Team, count: number, events: SigEvent[]) {
  if (lockedCount(state, team) > 0) release(state, team, count, events)
  else if (state.rules.enemyHome === 'tlab' && !state.tlab[team]) {
    state.tlab[team] = true
    events.push({type: 'tlab', team})
  }
}

/**
 * Edition 2: frees what this turn's throws earned, and tells whether that ended the match. The first
 * free thrown after a redouf is shared with the partner; a further one splits the two again.
 */
export function releasePending(state: SigState, events: SigEvent[]): boolean {
  const pending = state.pending ?? []
  if (pending.length === 0) return false
  state.pending = []
  const seat = state.turn
  const team = turnTeam(state)
  const declared = state.redouf?.find(redouf => redouf.by === seat)
  const freed: number[] = []
  let joint: number[] = []
  let split = false
  for (const free of pending) {
    const shares = !!declared && joint.length === 0 && free.throw >= declared.after
    const owners = shares ? [seat, declared.for] : [seat]
    const pieces = release(state, team, free.frees, events, owners)
    freed.push(...pieces)
    if (!declared || pieces.length === 0) continue
    if (shares) {
      joint = pieces
      makeRedouf(state, declared, pieces, events)
    } else if (joint.length > 0 && !split) {
      split = true
      splitRedouf(state, declared, joint, pieces, events)
    }
  }
  if (freed.length === 0 && state.rules.oct31 && !fatir(state, seat)) {
    if (tamenka(state, seat)) bringBack(state, seat)
    state.inPlay = [...(state.inPlay ?? []), seat]
  }
  redoufLapse(state, team, seat, freed, events)
  return checkOver(state, events)
}

function makeRedouf(state: SigState, declared: SigRedouf, pieces: number[], events: SigEvent[]) {
  state.redouf = state.redouf?.filter(one => one !== declared)
  state.rode = [...(state.rode ?? []), declared.by, declared.for]
  events.push({type: 'redouf-made', by: declared.by, for: declared.for, pieces})
}

function splitRedouf(
  state: SigState,
  declared: SigRedouf,
  joint: number[],
  mine: number[],
  events: SigEvent[],
) {
  const kept = joint.filter(id => state.pieces[id].at >= 0)
  for (const id of kept) state.pieces[id].owners = [declared.for]
  events.push({type: 'redouf-split', by: declared.by, for: declared.for, kept, mine})
}

export function declareRedouf(state: SigState, by: number, partner: number, events: SigEvent[]) {
  if (state.phase !== 'throwing') throw new SigError('redouf-when')
  const team = state.seats[by].team
  const canRide =
    partner !== by &&
    state.seats[partner]?.team === team &&
    !state.rules.sharib &&
    lockedCount(state, team) > 0 &&
    tamenka(state, partner)
  if (!canRide) throw new SigError('redouf-who')
  if (!redoufTargets(state, by).includes(partner)) throw new SigError('redouf-once')
  state.redouf = [...(state.redouf ?? []), {by, for: partner, after: state.chain.length}]
  events.push({type: 'redouf', by, for: partner})
}

/** The partners for whom the seat may declare a redouf now. */
export function redoufTargets(state: SigState, seat: number): number[] {
  if (!isEdition2(state) || state.rules.sharib || state.phase !== 'throwing') return []
  if (seat !== state.turn || isSpent(state, seat)) return []
  const team = state.seats[seat].team
  if (lockedCount(state, team) === 0) return []
  return handsOf(state.seats, team).filter(
    one => one !== seat && !isSpent(state, one) && tamenka(state, one),
  )
}

/** The seat took part in a redouf, or is named in one that stands. */
const isSpent = (state: SigState, seat: number) =>
  !!state.rode?.includes(seat) || !!standingFor(state, seat)

const standingFor = (state: SigState, seat: number) =>
  state.redouf?.find(redouf => redouf.by === seat || redouf.for === seat)

/** A redouf stands no longer once its partner has a new piece, or no piece is left to free. */
export function redoufLapse(
  state: SigState,
  team: Team,
  seat: number,
  freed: number[],
  events: SigEvent[],
) {
  const none = lockedCount(state, team) === 0
  const served = freed.some(id => state.pieces[id].owners?.includes(seat))
  const lapses = (redouf: SigRedouf) =>
    state.seats[redouf.by].team === team && (none || (served && redouf.for === seat))
  for (const redouf of state.redouf?.filter(lapses) ?? []) {
    state.redouf = state.redouf?.filter(one => one !== redouf)
    events.push({type: 'redouf-off', by: redouf.by, for: redouf.for})
  }
}
