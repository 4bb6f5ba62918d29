import {rng as generator} from '@/lib/games/random'
import {holeAt, stepOn} from './board'
import {applySig} from './engine'
import {redoufTargets} from './frees'
import {
  choiceOpen,
  entryOpen,
  handsOf,
  inTheirHouse,
  isEdition2,
  other,
  ownsLiving,
  turnTeam,
  walksLength,
} from './lookups'
import {movesFor} from './moves'
import {marksWalker} from './place'
import {type ThreatMap, threatMap} from './threat'
import {nextHands, nextSeat} from './turn'
import type {SigMove, SigPiece, SigRedoufAction, SigState, Team} from './types'

/** The think budget of one choice, in milliseconds. */
export const SIG_THINK_MS = 25
/** The same at a table, where a throw has just been watched: enough for a slow phone to play at its best. */
export const SIG_TABLE_THINK_MS = 300
/** The worth of a backward move still in hand, and of a first entry still to be made. */
export const SIG_SHILA_WORTH = 8
export const SIG_ENTRY_WORTH = 18

const PIECE_WORTH = 40
const FREED_WORTH = 2
const STEP_WORTH = 0.32
const DEEP_WORTH = 4
const THREAT_WEIGHT = 34
const WIN = 10000
const NOISE = 6
const DANGER_SHOWN = 0.2

export interface SigThinkOptions {
  /** Milliseconds. */
  budget?: number
  /** A clock in milliseconds. */
  now?: () => number
}

/** What is worked out once for all positions that a choice looks at. */
interface Reckoning {
  threats: Map<string, ThreatMap>
  scores: Map<string, number>
}

interface Thought extends Reckoning {
  team: Team
  /** The side that plays after the seat in turn. */
  first: Team
  late: () => boolean
}

/** What a move leads to. */
interface Outcome {
  move: SigMove
  state: SigState
  score: number
  /** The same seat moves again. */
  goesOn: boolean
}

const newReckoning = (): Reckoning => ({threats: new Map(), scores: new Map()})

/**
 * The move of a house seat: at random with a taste for kills (level 0), the best at sight with some
 * noise (1), or the best with a look at the numbers still to be moved (2).
 */
export function chooseSigMove(
  state: SigState,
  level = 1,
  random = generator(state.rng ^ 2654435769),
  options: SigThinkOptions = {},
): SigMove | null {
  const choice = choosing(state, level, random, options)
  for (;;) {
    const {done, value} = choice.next()
    if (done) return value
  }
}

/** The same choice in small steps: it may be left after each one, and taken up again. */
export function* choosing(
  state: SigState,
  level: number,
  random: () => number,
  {budget = SIG_THINK_MS, now = Date.now}: SigThinkOptions = {},
): Generator<void, SigMove | null> {
  const moves = byWalkerChoice(state, movesFor(state))
  if (moves.length < 2) return moves[0] ?? null
  if (level === 0) return anyMove(moves, random)

  const deadline = now() + budget
  const team = turnTeam(state)
  const thought: Thought = {
    ...newReckoning(),
    team,
    first: state.rules.oct31 ? state.seats[nextSeat(state)].team : other(team),
    late: () => now() > deadline,
  }
  const outcomes: Outcome[] = []
  for (const move of moves) {
    const outcome = outcomeOf(state, move, thought)
    if (level === 1) outcome.score += (random() - 0.5) * NOISE
    outcomes.push(outcome)
    yield
  }
  return level === 1 ? best(outcomes)!.move : yield* lookAhead(outcomes, thought)
}

/** The move that the house would make, for a person who asks. The app's tables have no such button. */
export const suggestSigMove = (state: SigState) => chooseSigMove(state, 2, () => 0.5)

function anyMove(moves: SigMove[], random: () => number): SigMove {
  const kills = moves.filter(move => move.kill !== null)
  const from = kills.length > 0 && random() < 0.6 ? kills : moves
  return from[Math.floor(random() * from.length)]
}

function outcomeOf(before: SigState, move: SigMove, thought: Thought): Outcome {
  const {piece, steps, back} = move
  const {state} = applySig(before, {type: 'move', seat: before.turn, piece, steps, back})
  const goesOn = state.phase === 'moving' && state.turn === before.turn
  return {move, state, goesOn, score: weigh(state, thought)}
}

/** The outcome with the highest score, the first of equals. */
function best(outcomes: Outcome[]): Outcome | undefined {
  let top: Outcome | undefined
  for (const outcome of outcomes) if (!top || outcome.score > top.score) top = outcome
  return top
}

function* lookAhead(outcomes: Outcome[], thought: Thought): Generator<void, SigMove> {
  const final = best(outcomes.filter(outcome => !outcome.goesOn))
  let choice = final?.move
  let score = final?.score ?? Number.NEGATIVE_INFINITY
  const open = outcomes.filter(outcome => outcome.goesOn).sort((a, b) => b.score - a.score)
  for (const [i, outcome] of open.entries()) {
    if (i > 0 && thought.late()) break
    const line = yield* bestLine(outcome.state, 1, thought)
    if (line > score) {
      score = line
      choice = outcome.move
    }
  }
  return choice ?? outcomes[0].move
}

/** The best that the seat can still make of its numbers, looking `depth` moves on. */
function* bestLine(state: SigState, depth: number, thought: Thought): Generator<void, number> {
  const moves = depth > 0 && turnTeam(state) === thought.team ? movesFor(state) : []
  if (moves.length === 0) return weigh(state, thought)
  let top = Number.NEGATIVE_INFINITY
  for (const [i, move] of moves.entries()) {
    if (i > 0 && thought.late()) break
    const next = outcomeOf(state, move, thought)
    const line = next.goesOn ? yield* bestLine(next.state, depth - 1, thought) : next.score
    top = Math.max(top, line)
    yield
  }
  return top
}

function weigh(state: SigState, thought: Thought): number {
  const key = `${state.phase}${state.winner ?? ''}|${sideKey(state, 0)}|${sideKey(state, 1)}`
  const known = thought.scores.get(key)
  if (known !== undefined) return known
  const score = evaluateSig(state, thought.team, thought, thought.first)
  thought.scores.set(key, score)
  return score
}

/** All of a side that its threats depend on. */
function sideKey(state: SigState, team: Team): string {
  let key = `${team}${state.tlab[team] ? 'T' : ''}${state.atyar ? 'A' : ''}:`
  for (const piece of state.pieces) {
    if (piece.team === team) key += `${piece.at}${piece.locked ? 'L' : piece.shila ? 'S' : ''},`
  }
  const walker = state.walkers?.[team]
  if (state.walkers) return `${key}|${walker ? `W${walker.piece}${walker.open ? 'o' : ''}` : ''}`
  if (!state.shilaSpent) return key
  const spent = state.shilaSpent.filter(seat => state.seats[seat].team === team)
  return `${key}|${spent.sort().join('.')}`
}

function threatOf(state: SigState, team: Team, {threats}: Reckoning): ThreatMap {
  const key = sideKey(state, team)
  const known = threats.get(key)
  if (known) return known
  const map = threatMap(state, team)
  threats.set(key, map)
  return map
}

/** How good the match stands for the team, when the side `first` plays next. */
export function evaluateSig(
  state: SigState,
  team: Team,
  reckoning: Reckoning = newReckoning(),
  first: Team = other(team),
): number {
  const {holes} = state.rules
  const threats = [threatOf(state, 0, reckoning), threatOf(state, 1, reckoning)]
  let score = 0
  for (const piece of state.pieces) {
    if (piece.at < 0) continue
    const danger = 1 - threats[other(piece.team)][holeAt(piece.team, piece.at, holes)]
    const risk = THREAT_WEIGHT * danger * (piece.team === first ? 0.5 : 1)
    const worth = worthOf(state, piece) - risk
    score += piece.team === team ? worth : -worth
  }
  score += inHand(state, team) - inHand(state, other(team))
  if (state.winner !== null) score += state.winner === team ? WIN : -WIN
  return score
}

function worthOf(state: SigState, piece: SigPiece): number {
  const {holes, atyar} = state.rules
  let worth = PIECE_WORTH
  if (!piece.locked) worth += FREED_WORTH + STEP_WORTH * Math.min(piece.at, 2 * holes)
  if (piece.at >= 2 * holes) worth += DEEP_WORTH
  if (!isEdition2(state) && atyar && !piece.shila) worth += SIG_SHILA_WORTH
  return worth
}

/** The worth of the special moves that a team still has. */
function inHand(state: SigState, team: Team): number {
  const entry = entryOpen(state, team) ? SIG_ENTRY_WORTH : 0
  if (!isEdition2(state)) return entry
  if (state.shilaSpent) {
    const seats = handsOf(state.seats, team).filter(seat => !state.shilaSpent?.includes(seat))
    return entry + SIG_SHILA_WORTH * seats.length
  }
  const able = state.pieces.filter(
    piece =>
      piece.team === team &&
      piece.at >= 0 &&
      !piece.locked &&
      !piece.shila &&
      (!inTheirHouse(state, piece) || walksLength(state, piece)),
  )
  return entry + SIG_SHILA_WORTH * able.length
}

/** Moves that choose a walker come first: kills, then the piece with the most prey ahead. */
function byWalkerChoice(state: SigState, moves: SigMove[]): SigMove[] {
  const team = turnTeam(state)
  if (!choiceOpen(state, team)) return moves
  const marks = (move: SigMove) => marksWalker(state, state.pieces[move.piece], move)
  const rank = (move: SigMove) => {
    const piece = state.pieces[move.piece]
    return [move.kill === null ? 0 : 1, preyAhead(state, piece), piece.at]
  }
  const choosing = moves.filter(marks).map(move => ({move, rank: rank(move)}))
  choosing.sort((a, b) => b.rank[0] - a.rank[0] || b.rank[1] - a.rank[1] || b.rank[2] - a.rank[2])
  return [...choosing.map(({move}) => move), ...moves.filter(move => !marks(move))]
}

/** The enemy pieces on the six holes ahead, past the end of the house. */
function preyAhead(state: SigState, piece: SigPiece): number {
  const {holes} = state.rules
  const ahead = new Set<number>()
  let at = piece.at
  for (let d = 1; d <= 6; d++) {
    at = stepOn(at, holes, true)!
    ahead.add(holeAt(piece.team, at, holes))
  }
  return state.pieces.filter(
    one => one.team !== piece.team && one.at >= 0 && ahead.has(holeAt(one.team, one.at, holes)),
  ).length
}

/** A house seat brings back a partner without pieces: a person first, then who plays soonest. */
export function chooseRedouf(state: SigState): SigRedoufAction | null {
  const seat = state.turn
  if (!isEdition2(state) || !state.seats[seat].house) return null
  const partners = redoufTargets(state, seat).filter(one => !ownsLiving(state, one))
  if (partners.length === 0) return null
  const team = turnTeam(state)
  const hands = handsOf(state.seats, team)
  const wait = (one: number) =>
    (hands.indexOf(one) - nextHands(state)[team] + hands.length) % hands.length
  const rank = (one: number) => (state.seats[one].house ? hands.length : 0) + wait(one)
  const [partner] = partners.sort((a, b) => rank(a) - rank(b))
  return {type: 'redouf', seat, for: partner}
}

/** The team's pieces that the other side may well kill in its next turn. */
export function threatenedPieces(state: SigState, team: Team): number[] {
  const safe = threatMap(state, other(team))
  const {holes} = state.rules
  return state.pieces
    .filter(one => one.team === team && one.at >= 0)
    .filter(one => 1 - safe[holeAt(team, one.at, holes)] >= DANGER_SHOWN)
    .map(one => one.id)
}
