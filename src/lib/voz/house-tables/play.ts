/*
 * Plays a match among house players up to a position in its middle that the player at seat `me`
 * can take over. `playHouseTable` makes up to three attempts and returns the first that is even
 * enough, or else the best of them. Each attempt steps through the engine and remembers the best
 * position seen at the start of the player's turn. All draws come from seeds made of the window
 * and slot, so the same table gives the same match on each phone. It is a generator, so a caller
 * can spread the work over time.
 */
import {rng} from '@/lib/games/random'
import {applySig, newSigGame} from '../engine/engine'
import {chooseRedouf, chooseSigMove} from '../engine/house'
import {lockedCount, piecesOut} from '../engine/lookups'
import type {SigAction, SigSeat, SigState, Team} from '../engine/types'
import {seedOf} from './draws'
import type {HousePlace, SigHouseHost} from './host'
import {
  HOUSE_GATES,
  HOUSE_PLAY,
  HOUSE_PLAY_LEVEL,
  HOUSE_STEPS_MAX,
  HOUSE_TRIES,
  HOUSE_YIELD_EVERY,
} from './measures'

export interface PlayedPosition {
  state: SigState
  /** How often the turn has passed. */
  turns: number
}

export interface HouseGame {
  host: Pick<SigHouseHost, 'holes'>
  place: HousePlace
  seats: SigSeat[]
  me: number
  want?: number
  /** Whether it is time for a pause, asked after each step. Where it pauses changes nothing that is played. */
  isDue?: () => boolean
}

/** A match of house players, which can be left after each pause, and taken up again. */
export type PlayTask = Generator<void, PlayedPosition>

const PLAY_TAG = 596_606
/**
 * Gives the moves a generator of their own, apart from the draws that choose `extra` and who
 * begins.
 */
const MOVES_TAG = 2823
/**
 * The largest difference in dead pieces at which an attempt is taken at once.
 */
const FAIR = 2

const deadOf = ({pieces}: SigState, team: Team) =>
  pieces.filter(piece => piece.team === team && piece.at < 0).length

/** How far one side is behind the other. */
const apartOf = (state: SigState) => Math.abs(deadOf(state, 0) - deadOf(state, 1))

/** The player begins a turn, and nothing is left of the one before. */
const cleanHand = ({turn, phase, chain, banked, pending = []}: SigState, me: number) =>
  turn === me && phase === 'throwing' && !chain.length && !banked.length && !pending.length

/** What both sides have, measured by what it takes. */
function measures(state: SigState) {
  // Each part reaches 1 when its gate is met. With 12 holes `gone` is 6, so a side with 8 pieces
  // still locked has 4 / 6, which is not enough.
  const {holes} = state.rules
  const gone = Math.ceil(holes * HOUSE_GATES.gone)
  return [
    ...([0, 1] as const).flatMap(team => [
      (holes - lockedCount(state, team)) / gone,
      piecesOut(state, team) / HOUSE_GATES.out,
    ]),
    (deadOf(state, 0) + deadOf(state, 1)) / HOUSE_GATES.dead,
  ]
}

export const houseMidGates = (state: SigState, me: number) =>
  cleanHand(state, me) && measures(state).every(part => part >= 1)

/**
 * Parts are capped at 1, so plenty in one can't make up for a lack in another. The sum is 5 at
 * most.
 */
const nearness = (state: SigState) =>
  measures(state).reduce((sum, part) => sum + Math.min(1, part), 0)

const houseMidGame = (state: SigState, me: number) =>
  houseMidGates(state, me) && apartOf(state) <= FAIR

/**
 * A position through the gates beats one that isn't. Between two that are, the more even one wins;
 * between two that aren't, the nearer one. A tie is false, which keeps the earlier attempt.
 */
const closer = (one: PlayedPosition, other: PlayedPosition, me: number) => {
  const a = houseMidGates(one.state, me)
  const b = houseMidGates(other.state, me)
  if (a !== b) return a
  return a ? apartOf(one.state) < apartOf(other.state) : nearness(one.state) > nearness(other.state)
}

/** Plays a house table forward to where somebody can well take over. */
export function* playHouseTable(game: HouseGame): PlayTask {
  let best: PlayedPosition | undefined
  for (let attempt = 0; attempt < HOUSE_TRIES; attempt++) {
    const played = yield* playOnce(game, attempt)
    if (houseMidGame(played.state, game.me)) return played
    if (!best || closer(played, best, game.me)) best = played
  }
  return best!
}

function* playOnce({host, place, seats, me, want, isDue}: HouseGame, attempt: number): PlayTask {
  const {window, slot} = place
  // The first attempt adds nothing to the seed; later ones add their number and so get another
  // match.
  const seed = seedOf(window, slot, PLAY_TAG, ...(attempt ? [attempt] : []))
  const draws = rng(seed)
  // A whole number from 0 to 8. It must be drawn before `first`, as changing the order changes
  // every match.
  const extra = Math.floor(draws() * (HOUSE_PLAY.more + 1))
  const rival = seats.findIndex(({team}) => team !== seats[me].team)
  const first = draws() < 0.5 || rival < 0 ? me : rival
  const deal = (begins: number) =>
    newSigGame({
      preset: 'tagant',
      rules: {edition: 2, holes: host.holes, sharib: true, oct31: true},
      seats,
      seed,
      first: begins,
    })
  const random = rng(seedOf(seed, MOVES_TAG))

  let state = deal(first)
  let turns = 0
  let target = want
  let limit: number | undefined
  let gated: (PlayedPosition & {score: number}) | undefined
  let nearest: (PlayedPosition & {near: number}) | undefined
  for (let step = 0; step < HOUSE_STEPS_MAX; step++) {
    const {phase, atyar} = state
    if (phase === 'over' || phase === 'endgame' || atyar) break
    // Until a gate is met there is just the general limit of turns.
    if (turns > Math.min(limit ?? Number.POSITIVE_INFINITY, HOUSE_PLAY.limit)) break
    if (step % HOUSE_YIELD_EVERY === HOUSE_YIELD_EVERY - 1 || isDue?.()) yield
    const action = houseTableAction(state, random)
    if (!action) break
    const next = applySig(state, action)
    state = next.state
    const passed = next.events.filter(({type}) => type === 'pass').length
    turns += passed
    // A position counts only right after a pass, when the player has thrown nothing yet.
    if (!passed || !cleanHand(state, me)) continue
    if (houseMidGates(state, me)) {
      // Set once, at the first position through the gates. If that is turn 20 and `extra` is 5,
      // the target is turn 25 and play goes on through turn 36.
      target ??= turns + extra
      limit ??= (want ?? turns) + HOUSE_PLAY.span
      // One dead piece of difference outweighs the distance in turns: an even position 5 turns off
      // scores 5, one that is a piece apart on the target turn scores 1000.
      const score = apartOf(state) * 1000 + Math.abs(turns - target)
      if (!gated || score < gated.score) gated = {state, turns, score}
    } else if (!gated) {
      const near = nearness(state)
      if (!nearest || near > nearest.near) nearest = {state, turns, near}
    }
  }
  const found = gated ?? nearest
  // If no turn of the player's was ever reached cleanly, the match is dealt afresh with the player
  // to begin.
  return found ? {state: found.state, turns: found.turns} : {state: deal(me), turns: 0}
}

/** Nobody hurries it: each phone finds the same move. */
const UNHURRIED = {budget: Number.POSITIVE_INFINITY, now: () => 0}

function houseTableAction(state: SigState, random: () => number): SigAction | null {
  const seat = state.turn
  // Outside the moving phase a redouf goes before the throw, if the house chooses one.
  if (state.phase !== 'moving') return chooseRedouf(state) ?? {type: 'throw', seat}
  const move = chooseSigMove(state, HOUSE_PLAY_LEVEL, random, UNHURRIED)
  if (!move) return null
  const {piece, steps, back} = move
  return {type: 'move', seat, piece, steps, ...(back && {back})}
}
