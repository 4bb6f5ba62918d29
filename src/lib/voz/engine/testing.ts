/*
 * Drives seeded matches to their end and holds each new state against the invariants of the board.
 * An action comes from houseAction and goes through applySig; the state before, the action and the
 * step then reach an optional callback, whose shape checkStep fits. checkStep in turn uses refusal
 * to make sure that a wrong seat is turned away. No state is kept between calls, so replay can
 * rebuild a match from its game and its actions.
 */
import {rng} from '@/lib/games/random'
import {playToEnd, refusalOf, timeChoices} from '@/lib/games/testing'
import {applySig, type NewSigGame, newSigGame, type SigStep} from './engine'
import {SigError} from './errors'
import {chooseRedouf, chooseSigMove, type SigThinkOptions} from './house'
import {alive} from './lookups'
import {movesFor} from './moves'
import type {SigRules} from './rules'
import type {SigAction, SigSeat, SigState} from './types'

/** Lets house players play whole matches and checks every step: for the tests and the benchmark. */

/** The same choices on every machine: nobody is cut short by a clock. */
const NO_HURRY = {budget: Number.POSITIVE_INFINITY, now: () => 0}

export function playMatch(
  game: NewSigGame & {seed: number},
  levels: [number, number],
  check?: (before: SigState, action: SigAction, step: SigStep) => void,
  think: SigThinkOptions = NO_HURRY,
) {
  // The choices draw from a generator of their own, seeded from the match seed with some bits
  // flipped, so they use up none of the dice behind the throws.
  const random = rng(game.seed ^ 0x5157)
  // Levels go by team, not by seat: with [2, 0] every seat of team 0 plays at level 2.
  const choose = (state: SigState) =>
    houseAction(state, levels[state.seats[state.turn].team], random, think)
  return playToEnd(newSigGame(game), choose, applySig, check)
}

export function houseAction(
  state: SigState,
  level: number,
  random: () => number,
  think: SigThinkOptions = NO_HURRY,
): SigAction {
  const seat = state.turn
  // The duel comes here as well as ordinary throwing. A redouf goes before the throw when
  // chooseRedouf offers one.
  if (state.phase !== 'moving') return chooseRedouf(state) ?? {type: 'throw', seat}
  // The assertion leans on the turn code, which passes the hand on rather than leave a seat in the
  // moving phase without a move.
  const {piece, steps, back} = chooseSigMove(state, level, random, think)!
  return {type: 'move', seat, piece, steps, ...(back && {back})}
}

/**
 * Folds the actions over a fresh game and drops the events. The game needs the seed of the
 * recorded match: with other throws a later action may be refused, and that error ends the replay.
 */
export function replay(game: NewSigGame, actions: SigAction[]): SigState {
  return actions.reduce((state, action) => applySig(state, action).state, newSigGame(game))
}

/** Fails with what is wrong when a step broke a rule that always holds. */
export function checkStep(before: SigState, action: SigAction, {state, events}: SigStep) {
  const fail = (what: string) => {
    throw new Error(`${what}: ${JSON.stringify({action, events, before, state})}`)
  }
  const {holes} = state.rules
  if (state.pieces.length !== 2 * holes) fail('a piece was lost')
  const taken = new Set<string>()
  for (const {id, team, at, locked, owners} of state.pieces) {
    // An id is also the index in the list and tells where a piece began: with 12 holes, id 15 is
    // of team floor(15 / 12) = 1 and stays on hole 15 % 12 = 3 while it is locked.
    if (state.pieces[id].id !== id || team !== Math.floor(id / holes)) fail('a piece was swapped')
    if (!Number.isInteger(at) || at < -1 || at >= 4 * holes) fail('a piece is off the path')
    if (locked && at !== id % holes) fail('a locked piece moved')
    // Several pieces may be at -1, so only places on the path are compared. The key holds the team
    // because each team counts along its own path.
    if (at >= 0 && taken.has(`${team} ${at}`)) fail('two pieces of a team share a hole')
    taken.add(`${team} ${at}`)
    if (owners?.some(seat => state.seats[seat].team !== team)) fail('a piece has a foreign owner')
  }

  // A piece that is only taken under `oct31` still lives: its kill event comes with a later throw,
  // or never if a donkey gives it back.
  const deaths = events.filter(event => event.type === 'kill').length
  const living = (one: SigState) => alive(one, 0).length + alive(one, 1).length
  if (living(before) - living(state) !== deaths) fail('a piece died without a kill')

  if (state.phase === 'moving' && movesFor(state).length === 0) fail('the seat is stuck')
  if (state.phase === 'over') {
    // A count can end in a draw, whose null winner can't be looked up; a winner by other means
    // must have a piece left.
    if (state.rules.endgame !== 'count' && alive(state, state.winner!).length === 0)
      fail('the dead won')
  } else {
    // Wraps round, so with 5 seats and turn 4 it is seat 0. The exact code matters: a refusal for
    // another reason would hide a missing check of the turn.
    const stranger = (state.turn + 1) % state.seats.length
    if (refusal(state, {type: 'throw', seat: stranger}) !== 'not-your-hand')
      fail('a stranger acted')
  }
  for (const [team, walker] of state.walkers?.entries() ?? []) {
    if (walker && state.pieces[walker.piece].team !== team) fail('a walker of the other side')
  }
}

/** How long the strongest house player takes for each choice of its matches, sorted, in milliseconds. */
export function choiceTimes(
  rules: Partial<SigRules>,
  matches: number,
  clock: () => number,
): number[] {
  return timeChoices(
    Array.from({length: matches}, (_, seed) => newSigGame({rules, seed})),
    (state): SigAction => {
      const seat = state.turn
      // Without options chooseSigMove uses its own defaults, not NO_HURRY. It is asked in every
      // phase, and null becomes a throw, which the filter below leaves out.
      const move = chooseSigMove(state, 2)
      return move ? {type: 'move', seat, ...move} : {type: 'throw', seat}
    },
    applySig,
    ({type}) => type === 'move',
    clock,
  )
}

/** The code with which the rules refuse an action, or null. */
export const refusal = (state: SigState, action: SigAction) =>
  refusalOf(SigError, () => applySig(state, action))

/**
 * Seats stand grouped by team: seatsOf(1, 2) gives the teams 0, 1, 1.
 */
const seatsOf = (...sides: [number, number]): SigSeat[] =>
  ([0, 1] as const).flatMap(team => Array.from({length: sides[team]}, () => ({team, house: true})))

/** Every way to play that people can choose, and tables of several sizes. */
export const WAYS: {name: string; rules: Partial<SigRules>; seats: SigSeat[]}[] = [
  {name: 'edition 1', rules: {}, seats: seatsOf(1, 1)},
  {name: 'edition 1, open start', rules: {openStart: true, firstEntry: true}, seats: seatsOf(2, 2)},
  {name: 'edition 1, adrar', rules: {preset: 'adrar'}, seats: seatsOf(1, 2)},
  {name: 'edition 2', rules: {edition: 2}, seats: seatsOf(3, 2)},
  {name: 'edition 2, open start', rules: {edition: 2, sharib: true}, seats: seatsOf(1, 1)},
  {name: 'walkers', rules: {edition: 2, oct31: true}, seats: seatsOf(2, 2)},
  {
    name: 'walkers, open start',
    rules: {edition: 2, oct31: true, sharib: true},
    seats: seatsOf(1, 1),
  },
  {
    name: 'walkers, 16 holes',
    rules: {edition: 2, oct31: true, sharib: true, holes: 16},
    seats: seatsOf(2, 3),
  },
]
