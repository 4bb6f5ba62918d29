/*
 * Turns the events of one engine step into a timeline of motions, words, marks and sand. `begin`
 * notes where the pieces stand before and after, `tell` takes the events in the engine's order,
 * and `end` closes gaps and sets the length. All handlers change one shared `Telling`: `now` moves
 * on with throws, hops and walks, `moved` and `said` hold the ends of motion and speech. An event
 * starts where the earlier ones left the clock, so their order matters.
 */
import {draw} from '@/lib/games/random'
import {isEdition2, turnTeam} from '../engine/lookups'
import type {SigEvent, SigState, Team} from '../engine/types'
import {gathered, restSpots, stepSpot} from '../stage/spots'
import {throwClock} from '../stage/throw/clock'
import {throwCues} from '../stage/throw/cues'
import type {ThrowClock} from '../stage/throw/types'
import type {SigStage, Spot} from '../stage/types'
import type {TableCall} from '../words/call'
import {callOfThrow} from './calls'
import type {PieceMotion, SandMark, SigPlan} from './types'

/** How long things take, in milliseconds. */
const PACE = {hole: 160, hop: 320, breath: 200, next: 140, die: 360, lift: 260, settle: 560}
/**
 * The glide of all pieces into the line; `RANKS` is the shorter one that closes a gap in it.
 */
const GATHER = 500
const RANKS = 240
const STILL = {hole: 0, hop: 0, breath: 0, next: 0, die: 0, lift: 0, settle: 0}

/**
 * Kept out of `PACE`, so that reduced motion doesn't shorten the time for reading.
 */
export const WORD_MS = 900
export const LONG_WORD_MS = 1600
const OVER_AFTER = 300
/** Without motion, a step is still there to be seen for so long. */
const STILL_LOOK = 600

interface PlanInput {
  before: SigState
  events: readonly SigEvent[]
  state: SigState
  seq: number
  stage: SigStage
  /** The match's own number. */
  seed: number
  /** Reduced motion. */
  still?: boolean
}

/** The seed of one throw: the same match and step give the same sticks on every phone. */
export const throwSeed = (seed: number, seq: number) =>
  draw((seed ^ Math.imul(seq + 1, 0x9e3779b1)) >>> 0)[0]

/** What the board shows of a step: everything that moves on it reads this one result. */
export function planOf(input: PlanInput): SigPlan {
  const telling = begin(input)
  for (const event of input.events) tell(telling, event)
  return end(telling)
}

interface Telling extends Required<PlanInput> {
  plan: SigPlan
  pace: typeof PACE
  /** Where the tale stands: what comes next happens now. */
  now: number
  /** When the next piece may be freed. */
  freeAt: number
  /** When the last motion ends, and when the last word has gone. */
  moved: number
  /**
   * Kept apart from `moved`, because words queue behind each other while pieces go on moving.
   */
  said: number
  /** Where each piece stands by now. */
  where: Map<number, Spot>
  /** Where it will, before the play gathers. */
  rest: Map<number, Spot>
}

function begin(input: PlanInput): Telling {
  const {before, state, stage, seq, still = false} = input
  // When this very step gathers the pieces, the final state already has them in line. `rest` is
  // therefore taken as if play went on: the last walk ends in its hole, and `gather` sends
  // everybody to the line afterwards.
  const joins = gathered(state) && !gathered(before)
  const settled: SigState = joins ? {...state, phase: 'moving', duel: false} : state
  return {
    ...input,
    still,
    plan: {
      seq,
      pieces: [],
      calls: [],
      news: [],
      deaths: [],
      marks: marksOf(before),
      puffs: [],
      length: 0,
    },
    pace: still ? STILL : PACE,
    now: 0,
    freeAt: 0,
    moved: 0,
    said: 0,
    where: restSpots(stage, before),
    rest: restSpots(stage, settled),
  }
}

/** The marks that stand in the sand of a match. */
export const marksOf = ({marks}: SigState): SandMark[] =>
  ([0, 1] as const).flatMap(team => marks[team].map(idx => ({team, idx, delay: null})))

function tell(telling: Telling, event: SigEvent) {
  const {plan, before, now} = telling
  switch (event.type) {
    case 'throw':
      return throwSticks(telling, event)
    case 'free':
      return free(telling, event)
    case 'move':
      return walk(telling, event)
    case 'share':
      // The partner makes room during the walker's last hole: after a walk of six, `now` is 960
      // and the glide runs from 800 to 960.
      return step(telling, event.with, now - telling.pace.hole, telling.pace.hole)
    case 'kill':
      return die(telling, event.victim)
    case 'taken':
    case 'back': {
      const kind = event.type === 'taken' ? 'lift' : 'settle'
      return move(telling, event.victim, {kind, delay: now, length: telling.pace[kind], path: []})
    }
    case 'open':
    case 'tlab':
    case 'shila':
      // In edition 2 these events pass without a word.
      if (!isEdition2(before)) say(telling, {kind: event.type}, event.team, now)
      return
    case 'atyar':
      return beginAtyar(telling, event)
    case 'endgame':
      return gather(telling)
    case 'redouf-made':
    case 'redouf-split':
    case 'redouf-off':
    case 'tamenka':
      plan.news.push({event, delay: now})
      // News starts at once, without waiting for `said`, but calls that follow wait until it has
      // been read.
      telling.said = Math.max(telling.said, now + LONG_WORD_MS)
      return
  }
}

// The sticks and the words

function throwSticks(telling: Telling, event: Extract<SigEvent, {type: 'throw'}>) {
  const {plan, before, events, stage, seq, seed, still} = telling
  const {seat, team, roll} = event
  const cues = throwCues(stage, roll, throwSeed(seed, seq), seq, 0)
  const clock = still ? atOnce(roll.plain) : throwClock(roll)
  plan.sticks = {
    seat,
    delay: 0,
    cues: still ? cues.map(cue => ({...cue, countAt: null})) : cues,
    clock,
  }
  // The frees of this throw come as later events and start from these clocks, so they are set
  // here, before any of them is told.
  telling.now = clock.call
  telling.freeAt = clock.call + telling.pace.breath
  telling.moved = clock.call
  say(telling, callOfThrow(before, events, event), team, clock.call)
}

const atOnce = (bare: number): ThrowClock => ({
  strike: 0,
  firstLand: 0,
  lastLand: 0,
  settled: 0,
  bare,
  countAt: () => 0,
  call: 0,
})

/** Calls follow each other: one is read before the next comes. */
function say(telling: Telling, call: TableCall, team: Team, at: number) {
  // With a word of 900 called at 0, another at 320 waits until 900 and holds `said` until 1800. A
  // call with no reading time neither waits nor delays the next.
  const delay = Math.max(at, telling.said)
  const stays = wordTime(call, telling.state)
  telling.plan.calls.push({...call, team, delay: stays > 0 ? delay : at})
  if (stays > 0) telling.said = delay + stays
}

function wordTime(call: TableCall, {atyar}: SigState): number {
  switch (call.kind) {
    case 'number':
      return call.cancel ? LONG_WORD_MS : 0
    case 'donkey':
      return call.count ? WORD_MS : 0
    case 'duelMiss':
      return 0
    case 'endgame':
      return atyar ? LONG_WORD_MS : 0
    case 'atyar':
      return LONG_WORD_MS
    default:
      return WORD_MS
  }
}

function beginAtyar(telling: Telling, {by}: Extract<SigEvent, {type: 'atyar'}>) {
  // Looks ahead in the events: with the endgame in the same step, this one call covers both, and
  // `gather` finds it and adds none.
  const gathers = telling.events.some(({type}) => type === 'endgame')
  const call: TableCall = {
    kind: 'atyar',
    team: turnTeam(telling.before),
    ...(by && {by}),
    ...(gathers && {gather: true}),
  }
  say(telling, call, call.team, telling.moved)
}

// The pieces

function move(telling: Telling, piece: number, motion: PieceMotion) {
  const {plan, still, where} = telling
  // Reduced motion leaves the motion out of the plan, but the bookkeeping below goes on, since
  // later events ask where the piece stands.
  if (!still) plan.pieces.push([piece, motion])
  telling.moved = Math.max(telling.moved, motion.delay + motion.length)
  const to = motion.path.at(-1)
  if (to) where.set(piece, to)
}

/** The piece moves over from where it stands to where it belongs. */
function step(telling: Telling, piece: number, delay: number, length: number, to = telling.rest) {
  const from = telling.where.get(piece)
  const spot = to.get(piece)
  // No glide for a piece that is off the board or already in place, which lets callers offer every
  // piece without checking first.
  if (!from || !spot || (from.x === spot.x && from.y === spot.y)) return
  move(telling, piece, {kind: 'glide', delay: Math.max(0, delay), length, path: [from, spot]})
}

function free(telling: Telling, {team, piece, from, to}: Extract<SigEvent, {type: 'free'}>) {
  const {plan, pace, stage, where, rest} = telling
  // Hops overlap: the next piece may start 140 after this one, although each hop takes 320. `now`
  // is the landing of the latest.
  const delay = telling.freeAt
  const leaves = where.get(piece) ?? stepSpot(stage, team, from)
  const lands = rest.get(piece) ?? stepSpot(stage, team, to)
  move(telling, piece, {kind: 'free', delay, length: pace.hop, path: [leaves, lands]})
  telling.freeAt = delay + pace.next
  telling.now = delay + pace.hop
  plan.marks.push({team, idx: from, delay})
  plan.puffs.push({...lands, big: false, delay: telling.now})
}

function walk(telling: Telling, event: Extract<SigEvent, {type: 'move'}>) {
  const {before, stage, where, rest, pace, now} = telling
  const {team, piece, from, to, path} = event
  // The last hole is left out, because the piece may land beside its middle when it shares the
  // hole; `rest` knows that spot.
  const passed = path.slice(0, -1).map(at => stepSpot(stage, team, at))
  const leaves = where.get(piece) ?? stepSpot(stage, team, from)
  const lands = rest.get(piece) ?? stepSpot(stage, team, to)
  const hole = stepSpot(stage, team, from)
  // Sides count holes differently, so the spots are compared and not the indices. This relies on
  // `stepSpot` giving the same object for the same hole.
  for (const {id, at, team: side} of before.pieces) {
    // Who shared the hole has it to itself again.
    if (id !== piece && at >= 0 && stepSpot(stage, side, at) === hole) {
      step(telling, id, now, pace.hole)
    }
  }
  const length = path.length * pace.hole
  move(telling, piece, {kind: 'walk', delay: now, length, path: [leaves, ...passed, lands]})
  telling.now = now + length
}

function die(telling: Telling, victim: number) {
  const {plan, pace, where, now} = telling
  // Read before the piece is deleted, for the burst of sand. The deletion keeps `line` from
  // sending a dead piece to a place. `now` stays, so several victims die at the same moment.
  const spot = where.get(victim)
  move(telling, victim, {kind: 'die', delay: now, length: pace.die, path: []})
  where.delete(victim)
  plan.deaths.push({piece: victim, delay: now})
  if (spot) plan.puffs.push({...spot, big: true, delay: now})
  const isShared = (telling.state.pieces[victim].owners?.length ?? 0) > 1
  if (isShared) telling.said = Math.max(telling.said, now + WORD_MS)
}

/** Everybody goes to their place in a line. */
function gather(telling: Telling) {
  const {state, plan, before, moved} = telling
  const isTold = plan.calls.some(({kind}) => kind === 'atyar')
  if (!isTold) say(telling, {kind: 'endgame', team: turnTeam(before)}, turnTeam(before), moved)
  if (gathered(state)) line(telling, moved, GATHER)
}

function line(telling: Telling, delay: number, length: number) {
  const {state, stage, where, still} = telling
  const last = restSpots(stage, state)
  // The keys are copied first, as each step writes to the map.
  for (const piece of [...where.keys()]) step(telling, piece, delay, still ? 0 : length, last)
}

function end(telling: Telling): SigPlan {
  const {plan, state, events, still, moved} = telling
  // A step without events keeps length 0, even with reduced motion.
  if (events.length === 0) return plan
  // Where a piece was taken out of the line, the others close it.
  line(telling, moved, RANKS)
  // `line` may have added glides, so this reads `telling.moved` and not the `moved` taken above.
  // With motion until 1320 and words until 900, a finished match shows its result at 1620, which
  // is also the plan's length.
  const done = Math.max(telling.moved, telling.said, still ? STILL_LOOK : 0)
  const over = events.some(({type}) => type === 'over')
  if (over) plan.over = {winner: state.winner, delay: done + OVER_AFTER}
  plan.length = plan.over?.delay ?? done
  return plan
}
