/*
 * Renders the driver hook under a fake clock and checks which steps come by themselves, after how
 * long, and what holds them up. Matches start from a fixed seed or a board laid by hand, so the
 * positions are the same in each run. Time moves only when a test lets it pass, and the feed's
 * number, which starts at 0 unless a test says otherwise, tells how many steps were published. The
 * last test leaves the hook aside and compares two ways of choosing a move, on real timers.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest'
import {newSigGame} from '@/lib/voz/engine/engine'
import * as house from '@/lib/voz/engine/house'
import {movesFor} from '@/lib/voz/engine/moves'
import {playMatch, WAYS} from '@/lib/voz/engine/testing'
import {thinkSigMove} from '@/lib/voz/engine/think'
import type {SigSeat, SigState} from '@/lib/voz/engine/types'
import {logger} from '@/logger'
import {useSigDriver, type VozDriverOptions} from './useSigDriver'

beforeEach(() => {
  vi.useFakeTimers()
  // Keeps the output quiet and records the calls, which some tests check afterwards.
  vi.spyOn(logger, 'error').mockImplementation(() => {})
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const person: SigSeat = {team: 0, house: false}
const rival: SigSeat = {team: 1, house: true}

/** Every piece free, side 0 on turn with these numbers to play. */
const moving = (banked: number[], places: Record<number, number>, seats = [person, rival]) => {
  const game = newSigGame({rules: {edition: 2, sharib: true}, seats, seed: 3})
  // A piece whose id is not in `places` stands at -1. With `alone`, piece 0 is at 14, piece 12 at
  // 2, and the others are at -1.
  const pieces = game.pieces.map(piece => ({...piece, at: places[piece.id] ?? -1}))
  return {...game, pieces, phase: 'moving', banked} satisfies SigState
}
const throwing = (...seats: SigSeat[]) => newSigGame({seats, seed: 3})
const alone = {0: 14, 12: 2}

/**
 * What a rerender passes wins over `options`, and those win over the defaults. Each rerender
 * replaces the props of the one before, while `options` stay in force.
 */
const drive = (initial: SigState, options: Partial<VozDriverOptions> = {}) =>
  renderHook((more: Partial<VozDriverOptions>) =>
    useSigDriver({
      initial,
      level: 1,
      autoThrow: false,
      autoMove: false,
      ready: true,
      ...options,
      ...more,
    }),
  )
type Driven = ReturnType<typeof drive>

/**
 * The async form lets promises settle between timers. A house move needs that, because it awaits
 * its choice after its timer has fired.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const steps = ({result}: Driven) => result.current.feed.seq

describe('what comes by itself', () => {
  const houseFirst = [
    {team: 0, house: true},
    {team: 1, house: false},
  ] satisfies SigSeat[]
  // No step may have come at `early`, and exactly one at `late`. A house move waits from 380 to
  // 760 ms, so there is none at 379 and one by 800.
  test.each<[string, SigState, Partial<VozDriverOptions>, early: number, late: number]>([
    ['a house player moves', moving([5], alone, houseFirst), {}, 379, 800],
    ['a house player throws', throwing(...houseFirst), {}, 449, 950],
    ['a throw that is wished for', throwing(person, rival), {autoThrow: true}, 599, 600],
    ['a throw that is asked for', throwing(person, rival), {forcesThrow: () => true}, 599, 600],
    ['the only move', moving([5], alone), {autoMove: true}, 519, 520],
  ])('%s', async (_, initial, options, early, late) => {
    const driven = drive(initial, options)
    await pass(early)
    expect(steps(driven)).toBe(0)
    await pass(late - early)
    expect(steps(driven)).toBe(1)
  })

  test('nothing, where the player has a choice or plays from another phone', async () => {
    // With 5 and 3 to play there is more than one move, and autoMove acts only when there is
    // exactly one.
    const two = drive(moving([5, 3], alone), {autoMove: true})
    const wishes = {autoThrow: true, autoMove: true, isElsewhere: () => true}
    // One state for each wish: autoThrow would act on the first and autoMove on the second, if the
    // seat were played here.
    const away = [throwing(person, rival), moving([5], alone)].map(state => drive(state, wishes))
    await pass(5000)
    expect([two, ...away].map(steps)).toEqual([0, 0, 0])
  })

  test('nothing while the board shows a step, a question is open or nobody looks', async () => {
    const driven = drive(throwing(...houseFirst), {isShowing: true})
    // Each round first waits out the hold that is in force, then changes to the next; the last one
    // is waited out after the loop. 2000 ms is well past the 950 ms that a house throw takes at
    // most.
    for (const held of [{isAsking: true}, {inFront: false}, {ready: false}]) {
      await pass(2000)
      // `isShowing: false` has to be passed each time, because `options` still say true.
      driven.rerender({isShowing: false, ...held})
    }
    await pass(2000)
    expect(steps(driven)).toBe(0)
    driven.rerender({isShowing: false})
    await pass(2000)
    expect(steps(driven)).toBeGreaterThan(0)
  })

  test('a tap in between takes the place of what was planned', async () => {
    const driven = drive(throwing(person, person, rival), {autoThrow: true})
    await pass(599)
    // The tap comes 1 ms before the planned throw. It changes the state, so that throw must not
    // follow at 600 ms as a second step.
    act(() => void driven.result.current.act({type: 'throw', seat: 0}))
    await pass(1)
    expect(steps(driven)).toBe(1)
  })
})

test('house players among themselves come to an end', async () => {
  const way = WAYS.find(({name}) => name === 'walkers, open start')!
  const driven = drive(newSigGame({...way, seed: 2}), {level: 0})
  // The limit of 200 rounds makes a match that gets stuck fail at the next check and not run on
  // for ever.
  for (let i = 0; i < 200 && driven.result.current.state.phase !== 'over'; i++) await pass(10_000)
  expect(driven.result.current.state.phase).toBe('over')
  const last = steps(driven)
  await pass(10_000)
  expect(steps(driven)).toBe(last)
})

test('a house player whose choice fails, or is refused, plays all the same', async () => {
  const seats = [{...person, house: true}, rival]
  const initial = moving([5, 3], alone, seats)
  const [first] = movesFor(initial)
  const choosing = vi.spyOn(house, 'choosing')
  choosing.mockImplementation(() => {
    throw new Error('lost in thought')
  })
  const failing = drive(initial)
  // The longest wait of a house move, so it has been played whatever was drawn.
  await pass(760)
  expect(failing.result.current.feed.events[0]).toMatchObject({type: 'move', to: first.to})
  // Stops the first driver, so that it doesn't play on under the second mock.
  failing.unmount()
  // biome-ignore lint/correctness/useYield: it has its answer at once.
  choosing.mockImplementation(function* () {
    // 6 is neither of the numbers to play, 5 and 3, so the rules refuse the move and the driver
    // falls back on the first one allowed.
    return {...first, steps: 6}
  })
  const refused = drive(initial)
  await pass(760)
  expect(refused.result.current.feed.events[0]).toMatchObject({type: 'move', to: first.to})
  expect(logger.error).toHaveBeenCalledWith('sig: no move chosen', expect.anything())
  expect(logger.error).toHaveBeenCalledWith('sig: house move refused', {piece: 0, steps: 6})
})

test('a refused action changes nothing and is no fault; a new state is kept before it is shown', () => {
  const kept: SigState[] = []
  const driven = drive(throwing(person, rival), {
    seqBase: 7,
    onStep: state => {
      // `guarded` swallows what is thrown here. If this check failed, the push below would be
      // skipped and `kept` would be found empty later.
      expect(driven.result.current.state).not.toBe(state)
      kept.push(state)
      // A state that can't be kept must not stop the match: the step is published all the same.
      throw new Error('no room left')
    },
  })
  const before = driven.result.current
  act(() => expect(before.act({type: 'throw', seat: 1})).toBe(false))
  expect(driven.result.current.feed).toBe(before.feed)
  expect(logger.error).not.toHaveBeenCalled()

  act(() => expect(before.act({type: 'throw', seat: 0})).toBe(true))
  const {state, feed} = driven.result.current
  expect(kept).toEqual([state])
  // Counted on from `seqBase`: 7 + 1. The refused action took no number.
  expect(feed).toMatchObject({seq: 8, before: before.state})
  // A restart takes a number as well, but has no events for the board to play.
  act(() => driven.result.current.restart(before.state))
  expect(driven.result.current).toMatchObject({state: before.state, feed: {seq: 9, events: []}})
})

test('thinking in slices finds the same move', async () => {
  // The fake timers from `beforeEach` would stand still here, since nothing moves them on.
  vi.useRealTimers()
  const way = WAYS.find(({name}) => name === 'walkers, open start')!
  const asked: SigState[] = []
  playMatch({...way, seed: 4}, [1, 1], before => {
    if (before.phase === 'moving' && asked.length < 5) asked.push(before)
  })
  let clock = 0
  // Each look at the clock takes longer than a slice.
  const options = {budget: Number.POSITIVE_INFINITY, now: () => (clock += 40)}
  for (const state of asked) {
    // A constant draw gives both searches the same luck.
    const dice = () => 0.3
    const sliced = await thinkSigMove(state, 2, dice, () => true, options)
    expect(sliced).toEqual(house.chooseSigMove(state, 2, dice, options))
  }
  expect(await thinkSigMove(asked[0], 2, Math.random, () => false)).toBeNull()
})
