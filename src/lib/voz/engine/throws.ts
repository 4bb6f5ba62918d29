import {throwSticks, throwValue} from './board'
import {freeOrTlab, release, releasePending} from './frees'
import {alive, isEdition2, lockedCount, numberPlays, other, turnTeam} from './lookups'
import {movesFor} from './moves'
import {kill} from './place'
import type {SigRules} from './rules'
import {checkOver, passTurn} from './turn'
import type {SigEvent, SigFreeName, SigState, SigThrow, SigThrowName, SigWaiting} from './types'

/** Throws of the sticks, in a turn and in the duel. These change the working copy they are given. */

/** Edition 1: a side that is not open may throw fewer sticks, which opens it sooner. */
export const sticksFor = (open: boolean, rules: SigRules) => (open || !rules.sevenStart ? 8 : 7)

const isFree = (name: SigThrowName): name is SigFreeName =>
  name === 'sig' || name === 'bagra' || name === 'hajba'

export function freesOf(name: SigFreeName, rules: SigRules): number {
  if (name === 'sig') return 1
  return name === 'bagra' ? rules.bagraFrees : rules.hajbaFrees
}

function roll(state: SigState, sticks: number, events: SigEvent[]): SigThrow {
  const [thrown, next] = throwSticks(sticks, state.rng)
  state.rng = next
  state.last = thrown
  events.push({type: 'throw', seat: state.turn, team: turnTeam(state), roll: thrown})
  return thrown
}

/** A donkey that begins a turn is a two, until atyar. */
const donkeyMoves = (state: SigState) =>
  state.rules.firstDonkeyMoves && state.chain.length === 1 && !state.atyar

export function throwChain(state: SigState, events: SigEvent[]) {
  if (isEdition2(state)) return throwChainV2(state, events)
  const team = turnTeam(state)
  const {name, count} = roll(state, sticksFor(state.open[team], state.rules), events)
  state.chain.push(state.last!)
  if (!state.open[team]) return openWith(state, name, count, events)
  if (name === 'hmar' && !donkeyMoves(state)) {
    events.push({type: 'donkey', seat: state.turn, lost: state.banked, frees: state.bankedFrees})
    state.banked = []
    state.bankedFrees = 0
    return passTurn(state, [], events)
  }
  if (isFree(name)) {
    const frees = freesOf(name, state.rules)
    if (name === 'hajba' && state.rules.hajbaBanked && lockedCount(state, team) > 0) {
      state.bankedFrees += frees
    } else freeOrTlab(state, team, frees, events)
  } else if (name !== 'four') {
    state.banked.push(throwValue(name))
    return endChain(state, events)
  } else if (numberPlays(state, 4)) state.banked.push(4)
  checkOver(state, events)
}

/** A side that is not open waits for a throw that frees. */
function openWith(state: SigState, name: SigThrowName, sticks: number, events: SigEvent[]) {
  if (!isFree(name)) return passTurn(state, [], events)
  const team = turnTeam(state)
  state.open[team] = true
  events.push({type: 'open', team})
  const few = sticks < 8 && name !== 'sig'
  release(state, team, few ? state.rules.openAllSame : freesOf(name, state.rules), events)
  checkOver(state, events)
}

export function throwChainV2(state: SigState, events: SigEvent[]) {
  const before = state.chain.at(-1)?.name
  const {name} = roll(state, 8, events)
  state.chain.push(state.last!)
  if (name === 'hmar' && !donkeyMoves(state)) return donkeyV2(state, events)
  if (isFree(name)) {
    if (!state.rules.sharib) {
      const frees = freesOf(name, state.rules)
      state.pending?.push({name, frees, throw: state.chain.length - 1})
    }
  } else if (name === 'four') {
    if (before === 'bagra') cancelV2(state, state.turn, 'bagra', 4, events)
    else if (numberPlays(state, 4)) state.banked.push(4)
  } else {
    if (name === 'three' && before === 'hajba') cancelV2(state, state.turn, 'hajba', 3, events)
    else state.banked.push(throwValue(name))
    return endChainV2(state, events)
  }
  checkOver(state, events)
}

/** The donkey eats the numbers and the sigs; the greater frees are kept. */
function donkeyV2(state: SigState, events: SigEvent[]) {
  const pending = state.pending ?? []
  const kept = pending.filter(free => free.name !== 'sig')
  events.push({
    type: 'donkey',
    seat: state.turn,
    lost: state.banked,
    frees: pending.length - kept.length,
  })
  state.banked = []
  state.pending = kept
  if (!releasePending(state, events)) passTurn(state, [], events)
}

/** Takes back the free of the throw before this one. */
export function cancelV2(
  state: SigState,
  seat: number,
  name: SigFreeName,
  by: number,
  events: SigEvent[],
) {
  const index = state.chain.length - 2
  const free = state.pending?.find(one => one.throw === index && one.name === name)
  state.pending = state.pending?.filter(one => one !== free)
  events.push({type: 'cancel', seat, name, by, frees: free?.frees ?? 0})
}

/** Frees what waited for the end of the chain; then the seat moves, or passes when it can't. */
export function endChain(state: SigState, events: SigEvent[]) {
  if (state.bankedFrees > 0) {
    const frees = state.bankedFrees
    state.bankedFrees = 0
    release(state, turnTeam(state), frees, events)
    if (checkOver(state, events)) return
  }
  moveOrPass(state, events)
}

export function endChainV2(state: SigState, events: SigEvent[]) {
  if (!releasePending(state, events)) moveOrPass(state, events)
}

function moveOrPass(state: SigState, events: SigEvent[]) {
  state.phase = 'moving'
  if (movesFor(state).length === 0) passTurn(state, state.banked, events)
}

/** In the duel a four kills an enemy piece and the seat throws again; any other throw passes. */
export function throwDuel(state: SigState, events: SigEvent[]) {
  const {name} = roll(state, 8, events)
  if (state.waiting && !settleTaken(state, state.waiting, name, events)) return
  if (name !== 'four') return passTurn(state, [], events)
  const team = turnTeam(state)
  const victim = alive(state, other(team)).at(-1)!
  if (state.rules.oct31) {
    state.waiting = {seat: state.turn, team, victim: victim.id}
    events.push({type: 'taken', seat: state.turn, team, victim: victim.id})
  } else {
    kill(state, team, null, victim, events)
    checkOver(state, events)
  }
}

/**
 * Under `oct31` a four only takes the piece, and the next throw decides: a donkey gives it back. Tells
 * whether the match goes on.
 */
function settleTaken(
  state: SigState,
  {seat, team, victim}: SigWaiting,
  name: SigThrowName,
  events: SigEvent[],
): boolean {
  delete state.waiting
  if (name === 'hmar') {
    events.push({type: 'back', seat, victim})
    return true
  }
  kill(state, team, null, state.pieces[victim], events)
  return !checkOver(state, events)
}
