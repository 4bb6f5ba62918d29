/*
 * Plays actions through the real engine and checks the timeline that `planOf` makes of the result.
 * The helpers prepare a match, search for dice that give a wanted throw, and return state, events
 * and plan together. Some tests pin exact milliseconds for one step; others play whole matches and
 * follow each piece from motion to motion. One stage serves them all, so spots can be compared
 * with its pits.
 */
import {expect, test} from 'vitest'
import {pathCell, pathIndex, throwSticks} from '../engine/board'
import {applySig, clone, newSigGame} from '../engine/engine'
import {movesFor} from '../engine/moves'
import type {SigAction, SigState, SigThrowName} from '../engine/types'
import {restSpots} from '../stage/spots'
import {makeStage} from '../stage/stage'
import type {Spot} from '../stage/types'
import {planOf} from './plan'

const SEATS = [
  {team: 0, house: false},
  {team: 1, house: true},
] as const
const stage = makeStage(844, 390, 12, SEATS, {top: 0, bottom: 0, left: 47, right: 47})

const game = (change: (state: SigState) => void, rules = {}) => {
  const state = clone(newSigGame({seed: 1, seats: [...SEATS], rules: {openStart: true, ...rules}}))
  change(state)
  return state
}

/** The match with dice that give a throw, for the next throw of eight sticks. */
function willThrow(state: SigState, name: SigThrowName): SigState {
  // Dice states are tried upwards from 0, with no upper limit: a name that eight sticks can't give
  // would never end the loop.
  for (let rng = 0; ; rng++) if (throwSticks(8, rng)[0].name === name) return {...state, rng}
}

/**
 * Changes the piece in place, so it belongs inside the callback of `game`, which works on a clone.
 */
const put = (state: SigState, id: number, at: number) =>
  Object.assign(state.pieces[id], {at, locked: false})

/**
 * Step number and seed are fixed here, so the sticks of a plan depend on the state alone.
 */
function played(before: SigState, action: SigAction, still = false) {
  const {state, events} = applySig(before, action)
  return {state, events, plan: planOf({before, events, state, seq: 4, stage, seed: 7, still})}
}

const sticks: SigAction = {type: 'throw', seat: 0}

test('a six from a corner walks hole by hole, and its victim dies as it arrives', () => {
  const before = game(state => {
    for (const piece of state.pieces) if (piece.team === 1) piece.at = -1
    put(state, 11, 11)
    // Each side counts the holes along its own path. Place 17 of side 0 is turned into a cell, and
    // that cell into side 1's index, so that piece 12 stands exactly where the walk ends.
    put(state, 12, pathIndex(1, pathCell(0, 17, 12), 12))
    put(state, 13, 3)
    Object.assign(state, {phase: 'moving', banked: [6]})
  })
  const step = movesFor(before, 11).find(({kill}) => kill === 12)!
  const {plan} = played(before, {type: 'move', seat: 0, piece: 11, steps: 6})
  const [[walker, walk], [victim, death]] = plan.pieces
  // Six holes at 160 make 960. The path has seven spots, because it starts with the one that is
  // left.
  expect([walker, walk.kind, walk.delay, walk.length, walk.path.length]).toEqual([
    11,
    'walk',
    0,
    960,
    7,
  ])
  // Round the corner: up one row, then back along it.
  const [corner, above, ...rest] = walk.path
  // `toBe` asks for the very same object: the spots of a path are the stage's own pits as long as
  // nobody shares the hole.
  expect(corner).toBe(stage.pits[0][11])
  expect(above).toBe(stage.pits[1][11])
  expect(rest.at(-1)).toBe(stage.pits[1][6])
  expect(step.to).toBe(17)
  expect([victim, death.kind, death.delay, death.length]).toEqual([12, 'die', 960, 360])
  expect(plan.deaths).toEqual([{piece: 12, delay: 960}])
  expect(plan.puffs).toMatchObject([{big: true, delay: 960}])
})

test('a throw is called after the counting, and then its pieces come out one by one', () => {
  const before = willThrow(
    game(() => {}),
    'bagra',
  )
  const {plan} = played(before, sticks)
  // Later times are measured from the call, since the length of the counting depends on the throw.
  const call = plan.sticks!.clock.call
  expect(plan.calls).toMatchObject([{kind: 'bagra', seat: 0, team: 0, delay: call, frees: 2}])
  // The first piece waits 200 after the call, and the next starts 140 later, while the first is
  // still in its hop of 320.
  expect(plan.pieces.map(([, {kind, delay, length}]) => [kind, delay - call, length])).toEqual([
    ['free', 200, 320],
    ['free', 340, 320],
  ])
  expect(plan.marks.filter(({delay}) => delay !== null)).toHaveLength(2)
  expect(plan.marks.filter(({delay}) => delay === null)).toHaveLength(2)
  // Sand bursts where a piece lands: 200 + 320 = 520, and 340 + 320 = 660.
  expect(plan.puffs.map(({big, delay}) => [big, delay - call])).toEqual([
    [false, 520],
    [false, 660],
  ])
  // The last hop ends at 660, but the word stays for 900, so the word decides the length.
  expect(plan.length).toBe(call + 900)
})

// The same throw is called by the state before it: an open side with nothing to lose has
// `donkeyFirst`, one with a chain loses its frees and banked numbers, and one that waits to open
// hears a plain number. In the endgame whatever is not a four misses.
test.each([
  ['hmar', {}, {kind: 'donkeyFirst'}],
  ['hmar', {chain: [{}], banked: [4], bankedFrees: 1}, {kind: 'donkey', count: 1, lost: [4]}],
  ['hmar', {open: [false, true]}, {kind: 'number'}],
  ['five', {}, {kind: 'number'}],
  ['five', {phase: 'endgame', duel: true}, {kind: 'duelMiss'}],
  ['four', {phase: 'endgame', duel: true}, {kind: 'number'}],
] as const)('a %s of a match with %j', (name, change, call) => {
  const before = willThrow(
    game(state => Object.assign(state, structuredClone(change)), {sevenStart: false}),
    name,
  )
  const {plan} = played(before, sticks)
  expect(plan.calls[0]).toEqual({...call, team: 0, delay: plan.sticks!.clock.call})
})

test('a taken back free is called as the number that took it', () => {
  const start = game(() => {}, {edition: 2, oct31: true})
  const bagra = applySig(willThrow(start, 'bagra'), sticks).state
  const {plan} = played(willThrow(bagra, 'four'), sticks)
  expect(plan.calls).toMatchObject([{kind: 'number', cancel: {by: 4}}])
  // A number usually takes no reading time; one that cancels is a long word of 1600.
  expect(plan.length).toBe(plan.calls[0].delay + 1600)
})

/** No piece jumps: each motion begins where the last one ended, and the last one at its place. */
function expectNoJump(
  before: SigState,
  state: SigState,
  pieces: ReturnType<typeof planOf>['pieces'],
) {
  // The walk through the plan starts from the resting places before the step, and each path then
  // moves its piece on.
  const where = new Map<number, Spot>(restSpots(stage, before))
  // The list is in order of telling, not of time. The sort is stable, so motions with the same
  // delay keep their order.
  const order = [...pieces].sort(([, a], [, b]) => a.delay - b.delay)
  for (const [id, {path, kind}] of order) {
    if (kind === 'die') where.delete(id)
    if (path.length === 0) continue
    expect(path[0]).toEqual(where.get(id))
    where.set(id, path.at(-1)!)
  }
  // Comparing the whole maps also catches a dead piece that still stands somewhere, or a piece
  // that never arrived.
  expect(where).toEqual(restSpots(stage, state))
}

test.each([
  ['edition 1', {}],
  ['edition 2', {edition: 2 as const, oct31: true}],
  ['edition 2, all free', {edition: 2 as const, sharib: true}],
  ['counted pieces', {endgame: 'count' as const}],
])('whole matches of %s: no piece jumps, and every plan ends', (_, rules) => {
  // Collected over all matches, so that the test can't pass with games in which nobody walks, dies
  // or glides.
  const kinds = new Set<string>()
  for (const seed of [1, 2, 3, 4, 5]) {
    let state = newSigGame({seed, seats: [...SEATS], rules: {openStart: true, ...rules}})
    // The limit ends a match that gets stuck; it then fails on its phase below instead of running
    // for good.
    for (let seq = 1; state.phase !== 'over' && seq < 4000; seq++) {
      const moves = movesFor(state)
      // Kills come first, to bring deaths into the plans. Otherwise the step number picks a move;
      // with no moves the index is NaN, `move` is undefined and the sticks are thrown.
      const move = moves.find(({kill}) => kill !== null) ?? moves[seq % moves.length]
      const seat = state.turn
      const step = applySig(
        state,
        move
          ? {type: 'move', seat, piece: move.piece, steps: move.steps, back: move.back}
          : {type: 'throw', seat},
      )
      const plan = planOf({before: state, ...step, seq, stage, seed})
      expectNoJump(state, step.state, plan.pieces)
      for (const [, {kind, delay, length}] of plan.pieces) {
        kinds.add(kind)
        expect(delay).toBeGreaterThanOrEqual(0)
        expect(plan.length).toBeGreaterThanOrEqual(delay + length)
      }
      // The result is the last moment of a plan, after every motion and word.
      if (plan.over) expect(plan.over).toEqual({winner: step.state.winner, delay: plan.length})
      state = step.state
    }
    expect(state.phase).toBe('over')
  }
  expect([...kinds]).toEqual(expect.arrayContaining(['walk', 'die', 'glide']))
})

test('with reduced motion nothing flies or walks, and words stay as long', () => {
  const {plan} = played(
    willThrow(
      game(() => {}),
      'bagra',
    ),
    sticks,
    true,
  )
  expect(plan.pieces).toEqual([])
  expect(plan.sticks!.cues.every(({countAt}) => countAt === null)).toBe(true)
  expect(plan.calls).toMatchObject([{kind: 'bagra', delay: 0}])
  // All motions take no time, so the word of 900 outlasts the shortest look of 600.
  expect(plan.length).toBe(900)
})

test('the last stage gathers the pieces after the last motion, and has one call', () => {
  const before = game(
    state => {
      // Only the four pieces placed below stay on the board, two on each side.
      for (const piece of state.pieces) piece.at = -1
      put(state, 0, 40)
      put(state, 1, 43)
      put(state, 12, 40)
      put(state, 13, 44)
      Object.assign(state, {phase: 'moving', banked: [2]})
    },
    {edition: 2, oct31: true},
  )
  const {plan, events, state} = played(before, {type: 'move', seat: 0, piece: 0, steps: 2})
  expect(events.map(({type}) => type)).toEqual(expect.arrayContaining(['atyar', 'endgame']))
  // Two holes take 320, and the call waits for that. `gather` in it stands for the endgame as
  // well, so no second call follows.
  expect(plan.calls).toEqual([{kind: 'atyar', gather: true, team: 0, delay: 320}])
  const glides = plan.pieces.filter(([, {kind}]) => kind === 'glide')
  // The expected list is built from the glides themselves, so this checks their times only; their
  // number comes next.
  expect(glides.map(([, {delay, length}]) => [delay, length])).toEqual(glides.map(() => [320, 500]))
  expect(glides.length).toBe(4)
  expectNoJump(before, state, plan.pieces)
})

test('the sticks of a throw lie the same on every phone, and otherwise in the next throw', () => {
  const before = game(() => {})
  const {state, events} = applySig(before, sticks)
  // The seed is larger than 32 bits, as a match's number may be. Only the step number differs
  // between the calls.
  const posesOf = (seq: number) =>
    planOf({before, state, events, stage, seq, seed: 1.7e12}).sticks!.cues.map(({to}) => to)
  expect(posesOf(3)).toEqual(posesOf(3))
  expect(posesOf(3)).not.toEqual(posesOf(4))
})
