/*
 * Drives a `RondaTable` on fake timers and checks when it moves by itself. Positions come from
 * playing a seeded match forward through the engine, and the event sequence number shows whether a
 * step has happened. The expected times add up the hold for what is being shown, then the thinking
 * time, referee pause or person's clock. A fixed random draw keeps the thinking time constant.
 */
import {afterEach, beforeEach, describe, expect, it, test, vi} from 'vitest'
import {PERSON_TURN_MS} from '@/lib/ronda/limits'
import {apply, newMatch, pendingReferee} from '../engine'
import {holdFor, stampHold} from '../pace'
import type {RondaEvent, RondaState} from '../types'
import {RondaTable} from './local'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** The lot always falls in the middle: the house thinks for 780 ms. */
const random = () => 0.5
const THINKS = 780
const AGAIN = {level: 'easy', resumed: true, random} as const
const AFTER_RESUME = 700

/** A match of two that was played on, by the first card of each hand, until it is so. */
function matchAt(isSo: (state: RondaState) => boolean, seed = 4): RondaState {
  // With dealer 1, seat 0 plays first. The loop never sends `next`, so `isSo` has to come true
  // within the first hand.
  let {state} = newMatch({}, seed, 1)
  while (!isSo(state)) {
    const referee = pendingReferee(state)
    const {turn: seat, hands} = state.hand
    const action = referee ? {type: referee} : ({type: 'play', seat, card: hands[seat][0]} as const)
    state = apply(state, action).state
  }
  return state
}

/**
 * Returns a getter, because a snapshot taken once would not show later steps.
 */
const runs = (table: RondaTable) => {
  table.start()
  return () => table.store.get()
}

const isHouseTurn = ({phase, hand}: RondaState) => phase === 'playing' && hand.turn === 1

/** Lets just less time go by than it takes, and then the rest. */
function expectStepAfter(ms: number, now: () => {events: {seq: number}}) {
  // For 1480 ms it looks at 1460 and at 1500. Exactly one step must fall between them, so a second
  // one close behind fails as well.
  const {seq} = now().events
  vi.advanceTimersByTime(ms - 20)
  expect(now().events.seq).toBe(seq)
  vi.advanceTimersByTime(40)
  expect(now().events.seq).toBe(seq + 1)
}

describe('a match that is taken up again', () => {
  it.each([
    ['in the middle of a house turn', isHouseTurn, THINKS],
    ['before a deal', ({phase}: RondaState) => phase === 'dealing', 380],
    ['in the middle of a count', ({phase}: RondaState) => phase === 'counting', 700],
  ])('goes on by itself %s', (_, isSo, pause) => {
    // The pause starts only after the resume hold: a deal is due at 700 + 380 = 1080 ms.
    expectStepAfter(AFTER_RESUME + pause, runs(new RondaTable(matchAt(isSo), AGAIN)))
  })

  it('waits for its player, and for their word after a hand', () => {
    const moments = [
      ({phase, hand}: RondaState) => phase === 'playing' && hand.turn === 0,
      ({phase}: RondaState) => phase === 'handOver',
    ]
    for (const isMine of moments) {
      const now = runs(new RondaTable(matchAt(isMine), AGAIN))
      // A minute outlasts every pause used above, so a step that was wrongly scheduled would show.
      vi.advanceTimersByTime(60_000)
      expect(now().events.seq).toBe(0)
    }
  })
})

test('the house thinks when the cards lie, and is marked only then', () => {
  const table = new RondaTable(matchAt(isHouseTurn), AGAIN)
  const now = runs(table)
  vi.advanceTimersByTime(AFTER_RESUME - 10)
  expect(now().thinking).toBeNull()
  vi.advanceTimersByTime(20)
  expect(now().thinking).toBe(1)
  // Stopping must clear the mark and also cancel the move already planned, which would otherwise
  // fall within these five seconds.
  table.stop()
  vi.advanceTimersByTime(5000)
  expect(now()).toMatchObject({thinking: null, events: {seq: 0}})
})

test('a new match holds its first step for the deal that is shown', () => {
  // Dealer 0 gives the house the first turn, so the step awaited below is its own play.
  const {state} = newMatch({}, 4, 0)
  const now = runs(new RondaTable(state, {...AGAIN, resumed: false}))
  const [deal] = now().events.list
  expect(deal).toMatchObject({type: 'deal', size: 3, table: state.hand.table})
  const calls = state.hand.called ? 1500 : 0
  // The resume hold plays no part here. The sum is 1760 ms, or 3260 when there are calls to show.
  expectStepAfter(10 * 42 + 300 + 260 + calls + THINKS, now)
})

test('who plays out of turn changes nothing; two quick plays add up their times', () => {
  const state = matchAt(({phase, hand}) => phase === 'playing' && hand.turn === 0)
  const table = new RondaTable(state, {...AGAIN, isPerson: seat => seat === 1})
  const now = runs(table)
  expect(table.playAs(1, state.hand.hands[1][0])).toBe(false)
  expect(now()).toMatchObject({state, events: {seq: 0}})
  // No time passes in this test, so each play's hold is queued behind those before it instead of
  // replacing them.
  let hold = AFTER_RESUME
  for (const seat of [0, 1]) {
    expect(table.playAs(seat, now().state.hand.hands[seat][0])).toBe(true)
    hold += holdFor(now().events.list, 2)
  }
  table.play(now().state.hand.hands[0][0])
  hold += holdFor(now().events.list, 2)
  const {clockUntil, state: after} = now()
  // The clock is compared only if seat 1 is in turn again after the third card.
  if (after.hand.turn === 1) expect(clockUntil! - performance.now()).toBe(hold + PERSON_TURN_MS)
})

describe('somebody on another phone', () => {
  const onLate = vi.fn()
  // `isThere` is asked anew on each call, so a test can change the answer in the middle of a turn.
  const withPerson = (isThere: () => boolean) =>
    new RondaTable(matchAt(isHouseTurn), {...AGAIN, onLate, isPerson: () => isThere()})

  it('has half a minute from the first turn on, and then the house plays for them', () => {
    const now = runs(withPerson(() => true))
    expect(now().thinking).toBeNull()
    expectStepAfter(AFTER_RESUME + PERSON_TURN_MS, now)
    expect(onLate).toHaveBeenCalledExactlyOnceWith(1)
  })

  it('who sits down or leaves in their turn changes whose clock runs', () => {
    let isThere = false
    const table = withPerson(() => isThere)
    const now = runs(table)
    isThere = true
    // Calling `start` again makes the table look at who sits there. The house would have moved at
    // 1480 ms, so ten quiet seconds prove that its planned move was dropped.
    table.start()
    vi.advanceTimersByTime(10_000)
    expect(now().events.seq).toBe(0)
    isThere = false
    table.start()
    expect(now().clockUntil).toBeNull()
    // The resume hold has long run out by now, so only the thinking time is left.
    expectStepAfter(THINKS, now)
  })
})

test('a catch takes its time on the table', () => {
  const play = (darba: 0 | 1 | 2 | 3, missa: boolean): RondaEvent => ({
    type: 'play',
    before: [],
    lastOfDeal: false,
    play: {
      seat: 0,
      card: 'O1',
      points: 0,
      capture: {taken: [], stolen: [], from: null, darba, missa},
    },
  })
  const holds = [play(0, false), play(1, true), play(2, false), play(3, false)]
  // Against the plain capture's 1390 ms, a darba of 1 with a missa adds 750, just what a missa
  // alone holds. A darba of 2 or 3 adds 1200.
  expect(holds.map(event => holdFor([event], 2))).toEqual([1390, 2140, 2590, 2590])
  expect(stampHold(0, true)).toBe(750)
})
