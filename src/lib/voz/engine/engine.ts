/*
 * Creates a match and carries it forward one action at a time, each time giving back a new state
 * and the events that led to it. An action is checked against phase and turn, then handed with a
 * working copy to the code for throws, redouf or moves, which changes that copy and appends to one
 * shared list of events. After a move, the end of the match is looked for first, then the end of
 * the stage, and last whether the turn passes.
 */
import {anySeed} from '@/lib/games/random'
import {housesSwapped, killCanCome, neverSwapped, noContact} from './contact'
import {SIG_SIDE_MAX, SigError} from './errors'
import {declareRedouf} from './frees'
import {copyWalker, frontLocked, handsOf, isEdition2, plays, turnTeam} from './lookups'
import {movesFor, tryBack, tryMove} from './moves'
import {place} from './place'
import {rulesFor, type SigRules} from './rules'
import {throwChain, throwDuel} from './throws'
import {checkOver, endgame, passTurn} from './turn'
import type {SigAction, SigEvent, SigMove, SigMoveAction, SigSeat, SigState} from './types'

export interface NewSigGame {
  preset?: string
  rules?: Partial<SigRules>
  seats?: SigSeat[]
  seed?: number
  /** The seat that starts. */
  first?: number
}

export interface SigStep {
  state: SigState
  events: SigEvent[]
}

const ONE_ON_ONE: SigSeat[] = [
  {team: 0, house: false},
  {team: 1, house: true},
]

export function newSigGame(options: NewSigGame = {}): SigState {
  const {seats = ONE_ON_ONE, first = 0} = options
  const rules = rulesFor(options.preset ?? options.rules?.preset ?? 'tagant', options.rules)
  const sides = [handsOf(seats, 0), handsOf(seats, 1)]
  // This has to come before a starting seat is picked, since the code below takes a seat from a
  // side and relies on there being one.
  if (sides.some(({length}) => length < 1 || length > SIG_SIDE_MAX)) throw new SigError('two-sides')
  // Makes the seed an unsigned 32-bit number, so -1 becomes 4294967295. A seed of 0 is kept.
  const seed = (options.seed ?? anySeed()) >>> 0
  const side = sides[seats[first % seats.length].team]
  const turn = rules.oct31 ? side[0] : first % seats.length

  // A piece's id is also its index in the list: with 12 holes, side 1's piece in hole 3 is number
  // 15. Looking pieces up by id depends on this order.
  const state: SigState = {
    rules,
    seed,
    rng: seed,
    seats,
    turn,
    phase: 'throwing',
    pieces: ([0, 1] as const).flatMap(team =>
      Array.from({length: rules.holes}, (_, at) => ({
        id: team * rules.holes + at,
        team,
        at,
        locked: !rules.sharib,
      })),
    ),
    open: [false, false],
    tlab: [false, false],
    chain: [],
    banked: [],
    bankedFrees: 0,
    marks: [[], []],
    last: null,
    winner: null,
    drawn: false,
    duel: false,
  }
  if (rules.oct31) state.walkers = [null, null]
  else {
    state.hands = [0, 0]
    // Points at the seat that plays when this side is next on turn. With seats 0, 1 and 2 on the
    // side and seat 0 starting, that is index 1; after the last seat it goes back to 0.
    state.hands[seats[turn].team] = (side.indexOf(turn) + 1) % side.length
  }
  if (rules.firstEntry) state.entered = [false, false]
  if (rules.edition === 2) {
    state.open = [true, true]
    Object.assign(state, {pending: [], redouf: [], rode: []})
    if (!rules.oct31) state.shilaSpent = []
  }
  if (rules.openStart) openBoth(state)
  return state
}

/** Each side starts open, its front piece one step out. */
function openBoth(state: SigState) {
  state.open = [true, true]
  for (const team of [0, 1] as const) {
    // Under sharib no piece is locked, so there is none to move. Otherwise the hole is marked
    // before the step: with 12 holes, 11 is noted and the piece goes to 12.
    const front = frontLocked(state, team)
    if (!front) continue
    state.marks[team].push(front.at)
    front.locked = false
    front.at++
  }
}

/** A copy in which everything that a rule may change is new. */
export function clone(state: SigState): SigState {
  const copy: SigState = {
    ...state,
    pieces: state.pieces.map(piece =>
      piece.owners ? {...piece, owners: [...piece.owners]} : {...piece},
    ),
    open: [...state.open],
    tlab: [...state.tlab],
    chain: [...state.chain],
    banked: [...state.banked],
    marks: [[...state.marks[0]], [...state.marks[1]]],
  }
  // Copied on condition, so that a match without these fields does not gain them as undefined
  // keys.
  if (copy.hands) copy.hands = [...copy.hands]
  if (copy.entered) copy.entered = [...copy.entered]
  if (copy.pending) copy.pending = copy.pending.map(free => ({...free}))
  if (copy.redouf) copy.redouf = copy.redouf.map(redouf => ({...redouf}))
  if (copy.rode) copy.rode = [...copy.rode]
  if (copy.shilaSpent) copy.shilaSpent = [...copy.shilaSpent]
  if (copy.backInPlay) copy.backInPlay = [...copy.backInPlay]
  if (copy.inPlay) copy.inPlay = [...copy.inPlay]
  if (copy.walkers) copy.walkers = [copyWalker(copy.walkers[0]), copyWalker(copy.walkers[1])]
  if (copy.waiting) copy.waiting = {...copy.waiting}
  return copy
}

/**
 * Applies an action to a copy of the match. Fails with a `SigError` when the rules refuse it. It
 * checks that the seat is on turn, not who asks: a host looks up the sender's seat first.
 */
export function applySig(before: SigState, action: SigAction): SigStep {
  if (before.phase === 'over') throw new SigError('over')
  if (action.type === 'redouf' && !isEdition2(before)) throw new SigError('redouf-none')
  if (action.seat !== before.turn) throw new SigError('not-your-hand')
  // The rules below may refuse halfway through, and then just this copy is lost.
  const state = clone(before)
  const events: SigEvent[] = []
  if (action.type === 'throw') {
    if (state.phase === 'throwing') throwChain(state, events)
    else if (state.phase === 'endgame') throwDuel(state, events)
    else throw new SigError('numbers-waiting')
  } else if (action.type === 'redouf') {
    declareRedouf(state, action.seat, action.for, events)
  } else {
    // The move is checked in full before anything is placed.
    place(state, moveOf(state, action), events)
    afterMove(state, events)
  }
  return {state, events}
}

/** The move that an action names, if the seat may make it. */
function moveOf(state: SigState, {seat, piece: id, steps, back}: SigMoveAction): SigMove {
  if (state.phase !== 'moving') throw new SigError('not-moving')
  if (!state.banked.includes(steps)) throw new SigError('no-such-number')
  const piece = state.pieces[id]
  if (!piece || piece.team !== turnTeam(state) || piece.at < 0 || piece.locked) {
    throw new SigError('not-your-piece')
  }
  if (!plays(state, seat, piece)) throw new SigError('not-your-piece')
  const move = (back ? tryBack : tryMove)(state, piece, steps)
  if (!move) throw new SigError('illegal')
  return move
}

function afterMove(state: SigState, events: SigEvent[]) {
  if (checkOver(state, events)) return
  // Must come before the bank is looked at: once the stage has ended, numbers still in the bank
  // are no longer played.
  if (stageEnds(state, events)) {
    if (!endgame(state, events)) passTurn(state, [], events)
  } else if (state.banked.length === 0 || movesFor(state).length === 0) {
    passTurn(state, state.banked, events)
  }
}

/** Begins atyar when its time has come, and tells whether only the endgame is left. */
function stageEnds(state: SigState, events: SigEvent[]): boolean {
  if (isEdition2(state) && state.rules.atyar) {
    if (!housesSwapped(state) && !neverSwapped(state, 0) && !neverSwapped(state, 1)) return false
    if (!state.atyar) beginAtyar(state, events)
    return true
  }
  // When contact ends, atyar begins, and the next line already judges by it: the stage goes on as
  // long as a kill can still come. Without the atyar rule, lost contact ends the stage at once.
  if (state.rules.atyar && !state.atyar && noContact(state)) beginAtyar(state, events)
  return state.atyar ? !killCanCome(state) : noContact(state)
}

export function beginAtyar(state: SigState, events: SigEvent[], by?: 'owner') {
  state.atyar = true
  state.calm = 0
  events.push(by ? {type: 'atyar', by} : {type: 'atyar'})
}
