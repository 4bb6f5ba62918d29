/*
 * Plays matches of a LocalTable on fake timers, with the test taking seat 0 and the house the
 * other seats. open builds and starts the table and gathers each accepted step in seen, playOn
 * moves the match on to a wanted state, and pass lets timers and pending promises run. The tests
 * then read the store or seen to check when the house acts, waits or stops. A last test checks the
 * line-up of the house tables.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest'
import {rng} from '@/lib/games/random'
import {newMatch} from '../engine'
import type {MariassHouseOptions} from '../house/levels'
import {REVIEW_MS} from '../limits'
import {legalBids} from '../open'
import {legalPlays} from '../play'
import type {Seat} from '../seats'
import {PACE} from '../table'
import {betrayed} from '../testing'
import type {MariassEvent, MariassState} from '../types'
import {HOUSE_TABLES, housePlayers} from './house-tables'
import {LocalTable} from './local'
import {SWEPT_MS} from './pace'

/** Runs everything that is due within so many milliseconds, and what it brings along. */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

let seen: {state: MariassState; events: readonly MariassEvent[]}[]
let table: LocalTable

function open(
  state = newMatch({emji: false}, 5, 3).state,
  houseFor: (seat: Seat) => Omit<MariassHouseOptions, 'random'> = () => ({level: 'easy'}),
) {
  seen = []
  table = new LocalTable(state, [], {
    houseFor,
    onStep: (now, events) => seen.push({state: now, events}),
    random: rng(3),
  })
  table.start()
}
const now = () => table.store.get()

beforeEach(() => {
  vi.useFakeTimers()
  // The house thinks between frames.
  vi.stubGlobal('requestAnimationFrame', (frame: () => void) => setTimeout(frame, 16))
  // clearTimeout is read at once here, so the fake timers have to be in place already.
  vi.stubGlobal('cancelAnimationFrame', clearTimeout)
})
afterEach(() => {
  table.stop()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/** Bids the first that may be bid, and plays the first card that may be played. */
async function playOn(until: (state: MariassState) => boolean) {
  // The limit ends a match that never gets there without an error, so callers check the state
  // afterwards. House turns take 250 ms a round.
  for (let i = 0; i < 400 && !until(now().state); i++) {
    const {phase, hand} = now().state
    if (phase === 'bidding' && hand.bidding.turn === 0) {
      table.act({type: 'bid', seat: 0, action: legalBids(now().state, 0)[0]})
    } else if (phase === 'playing' && hand.turn === 0) {
      table.act({type: 'play', seat: 0, card: legalPlays(now().state, 0)[0]})
    } else await pass(250)
  }
}

describe('a match against the house', () => {
  it('waits for the cards, and lets each player think', async () => {
    open()
    const first = now().state.hand.bidding.turn
    expect(first).toBe(0)
    table.act({type: 'bid', seat: 0, action: 'pass'})
    await pass(100)
    expect(now().thinking).toBe(1)
    expect(seen).toHaveLength(1)
    // A house pause is at most 1100 ms from the start of the thought.
    await pass(1200)
    expect(seen.length).toBeGreaterThan(1)
  })

  it('shows each trick leave before the next card comes', async () => {
    open()
    await playOn(({hand}) => hand.tricks.length === 1)
    const steps = seen.length
    expect(now().sweep?.plays).toHaveLength(4)
    // playOn may overshoot the end of the trick by up to 250 ms, so stopping 300 ms short still
    // falls within the sweep.
    await pass(SWEPT_MS - 300)
    expect(now()).toMatchObject({thinking: null, sweep: {plays: expect.anything()}})
    await pass(300)
    expect(now().sweep).toBeNull()
    expect(seen).toHaveLength(steps)
    expect(PACE.sweep).toBeGreaterThan(SWEPT_MS)
  })

  it('leaves time to accuse somebody after the last trick', async () => {
    open(newMatch({}, 5, 3).state)
    await playOn(({phase}) => phase === 'review' || phase === 'handOver')
    expect(now().state.phase).toBe('review')
    // The settle timer runs for the last trick's busy time plus REVIEW_MS, so REVIEW_MS alone is
    // not enough.
    await pass(REVIEW_MS)
    expect(now().state.phase).toBe('review')
    await pass(PACE.sweep + 100)
    expect(now().state.phase).not.toBe('review')
  })

  it('waits for somebody who looks through the tricks for a wrong card', async () => {
    open(newMatch({}, 5, 3).state)
    // A house seat must be on turn, or the table would stand still even without the hold.
    await playOn(({hand}) => hand.tricks.length === 1 && hand.turn !== 0)
    const {hand} = now().state
    table.hold(true)
    await pass(60_000)
    expect(now()).toMatchObject({thinking: null, state: {hand: {trick: hand.trick}}})
    table.hold(false)
    await playOn(({phase}) => phase === 'review' || phase === 'handOver')
    table.hold(true)
    await pass(60_000)
    expect(now().state.phase).toBe('review')
    table.hold(false)
    // Letting go plans afresh with no busy time, so the full REVIEW_MS runs again but no sweep is
    // added.
    await pass(REVIEW_MS + 100)
    expect(now().state.phase).not.toBe('review')
  })

  it('leaves it to the player to call out a rival’s wrong card', async () => {
    // The partner would notice every one.
    open(betrayed(), () => ({level: 'expert'}))
    await pass(5000)
    // Without any step the list of events below would be empty and the check would prove nothing.
    expect(seen.length).toBeGreaterThan(0)
    expect(seen.flatMap(({events}) => events).filter(({type}) => type === 'emji')).toEqual([])
  })

  it('stands still once its table has gone', async () => {
    open()
    table.act({type: 'bid', seat: 0, action: 'pass'})
    table.stop()
    await pass(20_000)
    // The one step is the player's own pass; stop drops the house turn planned after it.
    expect(seen).toHaveLength(1)
  })
})

it('finds three different players for every table', () => {
  for (const {host, seated} of HOUSE_TABLES) {
    const players = housePlayers([host, ...seated])
    expect(players[0]).toBe(host)
    // A table with only one name beside its host gets its third player by lot, which must not
    // repeat either.
    expect(new Set(players).size).toBe(3)
  }
})
