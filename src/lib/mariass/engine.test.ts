/*
 * Drives the engine through its actions and compares the states, events and refusals that come
 * out. The first groups set up one situation each, in bidding, play, claims or scoring, and check
 * its result by hand-worked numbers. The table-driven tests then let computer players finish whole
 * matches and check rules that must hold at each step: states are not changed in place, a match
 * can be replayed from its actions, and a seat's view gives away no hidden card. Seeds are fixed,
 * so a failure comes back on the next run.
 */
import {describe, expect, test} from 'vitest'
import {rng, shuffled} from '@/lib/games/random'
import type {Card} from './deck'
import {apply, newMatch} from './engine'
import {canCallEmji, canDeclareSleep, legalBids} from './open'
import {legalPlays, playableCards} from './play'
import {scoreHand} from './score'
import {SEATS, type Seat} from './seats'
import {busyFor, isRanked, matchPoints} from './table'
import {checkStep, type Players, playMatch, refusal, replay} from './testing'
import type {
  BidAction,
  MariassAction,
  MariassHand,
  MariassRules,
  MariassState,
  MariassTrick,
} from './types'
import {canEmjiFrom, canSleepFrom, legalBidsFor, legalPlaysFor, viewFor} from './view'

const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]

/** A hand at play: seat 0 has bid spades and leads. */
function playing(
  hands: [string, string, string, string],
  change: Partial<MariassHand> = {},
  rules: Partial<MariassRules> = {},
): MariassState {
  // A real match supplies the rules and the fields not named here. The hands may be shorter than
  // eight cards, and `change` is spread last, so it can replace even the contract.
  const {state} = newMatch(rules, 1)
  const contract = {call: 'S', bidder: 0, doubled: false, doubledBy: null} as const
  const hand = {...state.hand, hands: hands.map(cards), stock: [], fullDeal: true, contract}
  return {...state, phase: 'playing', hand: {...hand, ...change}}
}

/**
 * Only the last state is kept. A refused action throws, so a setup that breaks a rule fails here
 * and not in a later expectation.
 */
const run = (state: MariassState, ...actions: MariassAction[]) =>
  actions.reduce((now, action) => apply(now, action).state, state)

const play = (seat: Seat, card: Card): MariassAction => ({type: 'play', seat, card})

/** Bids of one seat after another, with what happened last. */
function bidding(mode: MariassRules['mode'], bids: BidAction[], rules = {}) {
  let step = newMatch({mode, ...rules}, 7)
  for (const action of bids) {
    // Each bid goes to the seat whose turn it is, starting with seat 0, so a plain list of bids is
    // enough. The events returned are those of the last bid alone.
    step = apply(step.state, {type: 'bid', seat: step.state.hand.bidding.turn, action})
  }
  return {...step, types: step.events.map(({type}) => type)}
}

const offered = ({state}: {state: MariassState}) => legalBids(state, state.hand.bidding.turn)

describe('bidding up a ladder', () => {
  test('offers only higher calls, and a double against opponents', () => {
    expect(offered(bidding('billet', []))).toEqual(['C', 'D', 'H', 'S', 'sans', 'tout', 'pass'])
    // Seat 1 is an opponent of the bidder and may double; after its pass seat 2, the bidder's
    // partner, may not.
    expect(offered(bidding('billet', ['H']))).toEqual(['S', 'sans', 'tout', 'pass', 'double'])
    expect(offered(bidding('billet', ['H', 'pass']))).toEqual(['S', 'sans', 'tout', 'pass'])
    const plain = {allowSans: false, allowTout: false, allowDouble: false}
    expect(offered(bidding('billet', ['H'], plain))).toEqual(['S', 'pass'])
  })

  // The place in the list gives the seat, counted round from 0. In the second row D comes from
  // seat 1 and H from seat 3, and seats 0, 1 and 2 then pass.
  test.each<[BidAction[], object]>([
    [['C', 'pass', 'pass', 'pass'], {call: 'C', bidder: 0}],
    [['pass', 'D', 'pass', 'H', 'pass', 'pass', 'pass'], {call: 'H', bidder: 3}],
    [['pass', 'S', 'double'], {call: 'S', bidder: 1, doubled: true, doubledBy: 2}],
  ])('%j makes a contract', (bids, contract) => {
    const {state, types} = bidding('billet', bids)
    expect(types).toEqual(['bid', 'contract', 'deal'])
    expect(state.hand.contract).toMatchObject(contract)
    // The seat after the dealer leads, not the bidder: seat 0 leads in all three rows, though seat
    // 3 or seat 1 may hold the contract.
    expect(state).toMatchObject({phase: 'playing', hand: {leader: 0, turn: 0, stock: []}})
    expect(state.hand.hands.map(({length}) => length)).toEqual([8, 8, 8, 8])
  })

  test('is dealt again when all pass', () => {
    const before = newMatch({}, 7).state
    const {state, types} = bidding('billet', ['pass', 'pass', 'pass', 'pass'])
    expect(types).toEqual(['bid', 'allPassed', 'deal'])
    // The first dealer is seat 3, so a new deal moves on to seat 0 while the hand stays number 1.
    expect(state).toMatchObject({redeals: 1, phase: 'bidding', hand: {no: 1, dealer: 0}})
    expect(state.hand.hands).not.toEqual(before.hand.hands)
    // The phase is set by hand to skip the play. The next hand puts `redeals` back to 0, and its
    // number and dealer each move on by one.
    const ended = run({...state, phase: 'handOver'}, {type: 'next'})
    expect(ended).toMatchObject({redeals: 0, hand: {no: 2, dealer: 1}})
  })
})

describe('bidding on a turned card', () => {
  const ROUND = ['pass', 'pass', 'pass', 'pass'] as const

  test('the taker gets the card and its suit', () => {
    // This seed is the one that `bidding` uses, so the turned card is the same in both matches.
    const {turned} = newMatch({mode: 'turnike'}, 7).state.hand
    expect(offered(bidding('turnike', []))).toEqual(['take', 'pass'])
    const {state} = bidding('turnike', ['pass', 'take'])
    expect(state.hand.contract).toMatchObject({call: turned![1], bidder: 1})
    expect(state.hand.hands[1]).toContain(turned)
    // The taker gets the turned card and two from the stock, the others three each, so all end
    // with 8.
    expect(state.hand.hands.map(({length}) => length)).toEqual([8, 8, 8, 8])
  })

  test('the second round names another suit, or deals again', () => {
    const second = bidding('turnike', [...ROUND])
    expect(second.state.hand.bidding).toMatchObject({round: 2, turn: 0, passes: 0})
    const suit = second.state.hand.turned![1]
    // The turned suit was refused in the first round and can't be named in the second. The list is
    // in bidding order, as `legalBids` returns it.
    const others = ['C', 'D', 'H', 'S'].filter(one => one !== suit)
    expect(offered(second)).toEqual([...others, 'sans', 'tout', 'pass'])
    expect(bidding('turnike', [...ROUND, 'pass', 'sans']).state.phase).toBe('playing')
    // Eight passes, four in each round, are needed before the cards are dealt again.
    expect(bidding('turnike', [...ROUND, ...ROUND]).types).toEqual(['bid', 'allPassed', 'deal'])
  })
})

describe('playing', () => {
  const HANDS: [string, string, string, string] = ['AH KH', '8H AS', '9H 7S', '7H 7C']

  test('a wrong card is refused, or taken at the own risk', () => {
    const strict = run(playing(HANDS, {}, {emji: false}), play(0, 'AH'))
    // Without emji the engine itself holds seat 1 to the led heart. With it, as below, both cards
    // can be played, and the breach is noted for a later claim.
    expect(playableCards(strict, 1)).toEqual(['8H'])
    expect(refusal(strict, play(1, 'AS'))).toBe('illegal_card')
    const risky = run(playing(HANDS), play(0, 'AH'))
    expect(playableCards(risky, 1)).toEqual(['8H', 'AS'])
    const {hand} = run(risky, play(1, 'AS'))
    // `withheld` lists the cards that would have been right. A claim on a sleeping card is checked
    // against it.
    expect(hand.violations).toEqual([{seat: 1, trick: 0, card: 'AS', withheld: ['8H']}])
  })

  test('what is refused, and why', () => {
    const state = playing(HANDS)
    const {state: fresh} = newMatch({}, 1)
    // Each row needs a state that passes the earlier checks, since the first one that fails gives
    // the code. Seat 1 is refused a pass in the fresh match because seat 0 is to bid.
    const cases: [MariassState, MariassAction, string][] = [
      [fresh, play(0, 'AH'), 'not_playing'],
      [fresh, {type: 'bid', seat: 1, action: 'pass'}, 'bad_bid'],
      [state, {type: 'bid', seat: 0, action: 'pass'}, 'not_bidding'],
      [state, play(1, '8H'), 'not_your_turn'],
      [state, play(0, '8H'), 'not_in_hand'],
      [state, {type: 'settle'}, 'nothing_to_settle'],
      [state, {type: 'next'}, 'hand_not_over'],
      [fresh, {type: 'emji', seat: 0, accused: 1, card: 'AH'}, 'emji_closed'],
      [state, {type: 'emji', seat: 0, accused: 2, card: 'AH'}, 'emji_partner'],
      [state, {type: 'emji', seat: 0, accused: 1, card: '8H'}, 'emji_not_played'],
      [fresh, {type: 'sleep', seat: 0, card: 'AH'}, 'sleep_closed'],
      [playing(HANDS, {}, {sleepCard: false}), {type: 'sleep', seat: 0, card: 'AH'}, 'sleep_off'],
      [
        playing(HANDS, {}, {emji: false}),
        {type: 'emji', seat: 0, accused: 1, card: 'AH'},
        'emji_off',
      ],
    ]
    for (const [from, action, code] of cases) expect(refusal(from, action), code).toBe(code)
    expect(() => apply(fresh, {type: 'bid', seat: 1, action: 'pass'})).toThrow(
      'seat 1 cannot pass now',
    )
    // An action of an unknown type is ignored instead of refused: the state stays as it was and
    // there are no events.
    expect(apply(state, {type: 'wave'} as never)).toEqual({state, events: []})
  })
})

describe('claims', () => {
  // Seat 1 keeps its heart back and trumps the ace.
  const HANDS: [string, string, string, string] = ['AH KS JS', '8H AS 7C', '9H 7S 8S', '7H 8C 9C']
  const wronged = run(playing(HANDS), play(0, 'AH'), play(1, 'AS'))

  // Both rows give side 0 the 16 points, for opposite reasons: first its accusation is right, then
  // seat 3 of the other side accuses wrongly. No trick was finished, so no team has the last one.
  test.each([
    ['a wrong card', 1, 'AS', 0, true, [16, 0]],
    ['a right card', 0, 'AH', 3, false, [16, 0]],
  ] as const)('calling out %s ends the hand', (_, accused, card, seat, correct, points) => {
    const {state, events} = apply(wronged, {type: 'emji', seat, accused, card})
    expect(events.map(({type}) => type)).toEqual(['emji', 'handOver'])
    expect(state.hand.emji).toEqual({by: seat, accused, card, correct})
    expect(state.hand.result).toMatchObject({points, end: 'emji', lastTrickTeam: null})
  })

  test('a sleeping card that was never kept back costs the hand', () => {
    // Seat 1 does hold 7C, but only 8H was due when hearts were led. Holding a card is not enough
    // to make the claim right.
    const {state} = apply(wronged, {type: 'sleep', seat: 0, card: '7C'})
    expect(state.hand).toMatchObject({sleep: {outcome: 'invalid'}, result: {points: [0, 16]}})
  })

  test('after a right claim the side must take every trick', () => {
    const claimed = run(wronged, {type: 'sleep', seat: 0, card: '8H'})
    expect(claimed).toMatchObject({phase: 'playing', hand: {sleep: {outcome: 'pending'}}})
    expect(refusal(claimed, {type: 'sleep', seat: 2, card: '8H'})).toBe('sleep_done')
    // The wrongly played AS is a trump and takes the trick for seat 1. That breaks the claim of
    // side 0, and the hand ends at once instead of being played out.
    const {state, events} = apply(run(claimed, play(2, '9H')), play(3, '7H'))
    expect(events.map(({type}) => type)).toEqual(['play', 'trick', 'handOver'])
    expect(state.hand).toMatchObject({sleep: {outcome: 'broken'}, result: {points: [0, 16]}})
  })

  test('a sleeping card that is held to the end leaves the hand as played', () => {
    const trick: MariassTrick = {leader: 0, plays: [], winner: 0, points: 21}
    const sleep = {by: 0, card: '8H', valid: true, outcome: 'pending'} as const
    // Seven tricks already won by side 0 and one card in each hand leave just the trick that
    // decides the claim.
    const last = playing(['AH', '8H', '9H', '7H'], {tricks: Array(7).fill(trick), sleep})
    const review = run(last, play(0, 'AH'), play(1, '8H'), play(2, '9H'), play(3, '7H'))
    expect(review).toMatchObject({phase: 'review', hand: {sleep: {outcome: 'held'}}})
    // The ace counts 11, the three other hearts nothing, and the last trick adds 10.
    expect(review.hand.tricks[7].points).toBe(11 + 10)
    expect(run(review, {type: 'settle'}).hand.result).toMatchObject({capot: true, end: 'played'})
  })

  test('a side that has lost a trick can claim no sleeping card', () => {
    const lost: MariassTrick = {leader: 0, plays: [], winner: 1, points: 21}
    const state = playing(HANDS, {tricks: [lost]})
    expect(refusal(state, {type: 'sleep', seat: 0, card: '8H'})).toBe('sleep_lost_trick')
    // Only the tricks won so far matter here: the one lost trick bars seat 0, while the side of
    // seat 3 has taken them all.
    expect([canDeclareSleep(state, 0), canDeclareSleep(state, 3)]).toEqual([false, true])
  })
})

describe('scores', () => {
  /** Tricks and raw points of team 0, which has bid spades; the others took the rest. */
  const scored = (tricks: number, raw: number, doubled = false) => {
    const one = (winner: Seat, points: number): MariassTrick => ({
      leader: 0,
      plays: [],
      winner,
      points,
    })
    // Seat 2 wins for the bidder at seat 0, so the score has to count by side and not by seat.
    const taken = Array.from({length: 8}, (_, at) => one(at < tricks ? 2 : 1, 0))
    // All points of a side sit in one trick: the first for side 0, the eighth for side 1. Together
    // they make 162, and the winner of the eighth is the last trick's team.
    if (tricks > 0) taken[0] = one(2, raw)
    if (tricks < 8) taken[7] = one(1, 162 - raw)
    const contract = {call: 'S', bidder: 0, doubled, doubledBy: doubled ? 1 : null} as const
    return playing(['', '', '', ''], {tricks: taken, contract})
  }

  // A made contract is split in rounded tens: 104 to 58 gives 10 and 6. At 81, one short of 82,
  // the other side takes all 16. A double makes it 32 for whoever wins, 25 is for taking every
  // trick, and 50 for that when doubled.
  test.each([
    ['made: each side its own', scored(5, 104), [10, 6], {made: true}],
    ['half is not enough', scored(5, 81), [0, 16], {made: false}],
    ['made and doubled', scored(5, 82, true), [32, 0], {made: true}],
    ['lost and doubled', scored(5, 81, true), [0, 32], {made: false}],
    ['every trick', scored(8, 162), [25, 0], {made: true, capot: true, lastTrickTeam: 0}],
    ['no trick', scored(0, 0), [0, 25], {made: false, teis: true, lastTrickTeam: 1}],
    ['no trick, doubled', scored(0, 0, true), [0, 50], {teis: true}],
  ])('%s', (_, {hand}, points, marks) => {
    expect(scoreHand(hand, 'played')).toMatchObject({points, ...marks})
  })

  test('the match ends at the target, but never level, and at once without a trick', () => {
    // The given scores are those before the hand, and settling adds its points to them.
    const end = (state: MariassState, scores: [number, number], rules = {}) =>
      run({...state, phase: 'review', scores, rules: {...state.rules, ...rules}}, {type: 'settle'})
    // 90 + 10 against 95 + 6 makes 100 to 101, so side 1 wins although side 0 made its contract.
    expect(end(scored(5, 104), [90, 95])).toMatchObject({phase: 'matchOver', winner: 1})
    expect(end(scored(5, 104), [95, 99])).toMatchObject({phase: 'handOver', scores: [105, 105]})
    // Side 0 has 90 against 25 and still loses, because its contract took no trick. With that rule
    // off, the same scores only end the hand.
    expect(end(scored(0, 0), [90, 0])).toMatchObject({winner: 1, endReason: 'teis'})
    expect(end(scored(0, 0), [90, 0], {teisEndsMatch: false}).phase).toBe('handOver')
  })
})

function frozen<T>(value: T): T {
  // The check for frozen values ends the walk at parts that an earlier state already shared, which
  // were frozen all the way down then.
  if (typeof value === 'object' && value !== null && !Object.isFrozen(value)) {
    Object.freeze(value)
    for (const inner of Object.values(value)) frozen(inner)
  }
  return value
}

const TABLES: [string, Partial<MariassRules>, Players][] = [
  ['billet', {}, {levels: ['easy', 'normal']}],
  ['billet with claims', {target: 151}, {levels: ['easy', 'easy'], sly: true}],
  ['turnike', {mode: 'turnike', emji: false}, {levels: ['easy', 'easy']}],
  ['turnike with claims', {mode: 'turnike'}, {levels: ['easy', 'expert'], sly: true}],
]

test.each(TABLES)('%s: no step breaks a rule, and the actions replay it', (_, rules, players) => {
  for (let seed = 0; seed < 6; seed++) {
    // The step is checked first and frozen afterwards. Modules run in strict mode, so a later
    // write to a frozen state throws.
    const {state, actions} = playMatch({rules, seed}, players, (before, action, step) => {
      checkStep(before, action, step)
      // The next step runs on it: whatever changes a match in place fails.
      frozen(step.state)
    })
    // Rules, seed and actions must be enough to rebuild the match. Comparing the text is stricter
    // than `toEqual`, as the order of keys counts as well.
    expect(JSON.stringify(replay({rules, seed}, actions))).toBe(JSON.stringify(state))
  }
})

/** The same match for `me`, with everything that `me` can't see dealt otherwise. */
function dealtOtherwise(state: MariassState, me: Seat): MariassState {
  const {hands, stock} = state.hand
  const hidden = [...hands.filter((_, seat) => seat !== me).flat(), ...stock]
  // The seed is the number of hidden cards, so the same position is shuffled the same way on each
  // run.
  const order = shuffled(hidden, rng(hidden.length))
  // `splice` takes the cards out of `order`, so none is dealt twice and the rest becomes the
  // stock. Each seat keeps its number of cards, which is no secret.
  const other = hands.map((own, seat) => (seat === me ? own : order.splice(0, own.length)))
  return {...state, hand: {...state.hand, hands: other, stock: order}}
}

test.each(TABLES)('%s: a seat learns nothing of the hidden cards', (_, rules, players) => {
  playMatch({rules, seed: 3}, players, (before, action) => {
    for (const me of SEATS) {
      const view = viewFor(before, me)
      const other = dealtOtherwise(before, me)
      const secrets = {seed: 99, redeals: 9, note: 'kept by the host'}
      // From seed and redeals the whole deal could be worked out, and `note` is a field that no
      // view knows. A view that copied the state, or showed the violations, would differ here.
      const kept = {...other, ...secrets, hand: {...other.hand, violations: []}}
      expect(viewFor(kept, me)).toEqual(view)
      // Another seat's card may have moved to a different hand in the new deal, where playing it
      // would be refused.
      const own = (action.type === 'play' || action.type === 'bid') && action.seat === me
      // This runs on `other` and not on `kept`: a last pass deals anew from the seed, so a changed
      // seed could turn up another card.
      if (own) expect(apply(other, action).events).toEqual(apply(before, action).events)

      // What a player is offered from the view alone must match what the engine allows on the full
      // state.
      expect(legalBidsFor(view)).toEqual(legalBids(before, me))
      expect(legalPlaysFor(view)).toEqual(legalPlays(before, me))
      expect(canEmjiFrom(view)).toBe(canCallEmji(before))
      expect(canSleepFrom(view)).toBe(canDeclareSleep(before, me))
    }
  })
})

test('a table stays busy as long as its slowest event', () => {
  // Only the events of the closing bid count, as `bidding` returns no earlier ones. An empty list
  // has to give 0.
  expect(busyFor(bidding('billet', ['C', 'pass', 'pass', 'pass']).events)).toBe(1100)
  expect(busyFor(bidding('billet', ['pass', 'pass', 'pass', 'pass']).events)).toBe(1390)
  expect(busyFor([])).toBe(0)
})

test('ranking points', () => {
  const won = {won: true, margin: 19, capots: 0, emjiRight: 0, teisGiven: 0}
  expect(matchPoints(won)).toBe(10)
  expect(matchPoints({...won, margin: 400, capots: 1, emjiRight: 1, teisGiven: 1})).toBe(30)
  // The same margin of 19 that brings 10 when won brings 2 when lost, even with three capots.
  expect(matchPoints({...won, won: false, capots: 3})).toBe(2)
  // Both values have to be high enough: 2 with 101 is ranked, but neither 1 with 101 nor 2 with
  // 51.
  expect([isRanked(2, 101), isRanked(1, 101), isRanked(2, 51)]).toEqual([true, false, false])
})
