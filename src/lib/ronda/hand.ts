/*
 * Carries a hand from the shuffle to the final count. The first batch and later ones both pass
 * through `dealCards` and then `openBatch`, which settles calls before a card is played. When the
 * hand is played out, the table is swept before the piles are counted, and the result is stored.
 * Dealing on and counting are refused in the wrong phase.
 */
import {rng, shuffled} from '@/lib/games/random'
import {resolveCalls} from './calls'
import {countThreshold, dealCount, dealSize, handSeed, layTable, tableStart} from './deal'
import {type Card, DECK} from './deck'
import {RuleError} from './errors'
import {addPoints, checkWin} from './score'
import {bySide, nextSeat, type Seat, seatsOf, sideOf} from './seats'
import type {RondaHand, RondaHandResult, RondaRules, RondaState, RondaStep} from './types'

export function startHand(match: Omit<RondaState, 'hand'>, no: number, dealer: Seat): RondaStep {
  const {rules, seed} = match
  // The shuffle draws from this generator before `layTable` does, so changing that order would
  // give the same seed and hand number different cards.
  const random = rng(handSeed(seed, no))
  const hand = dealCards({...emptyHand(rules, no, dealer), stock: shuffled(DECK, random)}, rules)
  // `layTable` gets this copy, and the same array becomes the hand's stock. The players' cards
  // have already been cut from it.
  const stock = [...hand.stock]
  const table = tableStart(rules) > 0 ? layTable(stock, random) : []
  return openBatch({...match, hand: {...hand, stock, table}}, table)
}

/** The next cards of a hand under way. */
export function dealMore(state: RondaState): RondaStep {
  if (state.phase !== 'dealing') throw new RuleError('not_dealing')
  return openBatch({...state, hand: dealCards(state.hand, state.rules)}, [])
}

/**
 * `deal` starts at 0 because `dealCards` adds one before it asks for the size.
 */
function emptyHand(rules: RondaRules, no: number, dealer: Seat): RondaHand {
  const {players} = rules
  const none = bySide(players, () => 0)
  return {
    no,
    dealer,
    deal: 0,
    deals: dealCount(rules),
    hands: seatsOf(players).map(() => []),
    stock: [],
    table: [],
    piles: bySide(players, () => []),
    turn: nextSeat(dealer, players),
    last: null,
    chain: null,
    lastCapturer: null,
    points: none,
    darbas: none,
    missas: none,
    calls: none,
    called: null,
    result: null,
  }
}

/** From the seat after the dealer round to the dealer. */
function dealCards(hand: RondaHand, rules: RondaRules): RondaHand {
  const deal = hand.deal + 1
  const size = dealSize(rules, deal)
  const first = nextSeat(hand.dealer, rules.players)
  const hands = hand.hands.map((held, seat) => {
    // Seats take slices of the stock in playing order. With 3 players, dealer 0 and size 3, seat 1
    // gets cards 0 to 2, seat 2 gets 3 to 5, and seat 0 gets 6 to 8.
    const from = ((seat - first + rules.players) % rules.players) * size
    return [...held, ...hand.stock.slice(from, from + size)]
  })
  const stock = hand.stock.slice(size * rules.players)
  // Clearing `last` and `chain` keeps the first card of a batch from catching or stealing across
  // the deal.
  return {...hand, deal, hands, stock, turn: first, last: null, chain: null}
}

/** Calls are settled before the first card of a batch. */
function openBatch(dealt: RondaState, table: readonly Card[]): RondaStep {
  const {players, acesHigh} = dealt.rules
  const {no, deal, dealer, hands, calls} = dealt.hand
  const called = resolveCalls(hands, players, acesHigh, deal)
  const awards = called?.awards ?? bySide(players, () => 0)
  // `called` describes this batch only, while `calls` adds up over the whole hand.
  const hand = {...dealt.hand, called, calls: calls.map((points, side) => points + awards[side])}
  const size = dealSize(dealt.rules, deal)
  const step: RondaStep = {
    state: {...dealt, phase: 'playing', hand},
    events: [
      {type: 'deal', no, deal, dealer, size, table},
      ...(called ? [{type: 'calls', result: called} as const] : []),
    ],
  }
  return checkWin(awards.reduce((sum, points, side) => addPoints(sum, side, points, 'calls'), step))
}

/** Ends a hand that is played out: each card beyond a side's share is a point. */
export function countHand(state: RondaState): RondaStep {
  if (state.phase !== 'counting') throw new RuleError('nothing_to_count')
  const {players} = state.rules
  const {step, lastTake} = sweep(state)
  // `bonus` is read before the count is added, `points` after it.
  const {piles, points: bonus, no, dealer, darbas, missas, calls} = step.state.hand
  const cards = piles.map(({length}) => length)
  // With a threshold of 20, a side holding 23 cards scores 3, and one holding 17 scores 0 rather
  // than losing points.
  const count = cards.map(held => Math.max(0, held - countThreshold(players)))
  const counted = count.reduce((sum, points, side) => addPoints(sum, side, points, 'count'), step)
  const {points} = counted.state.hand
  const result: RondaHandResult = {
    no,
    dealer,
    cards,
    count,
    bonus,
    points,
    darbas,
    missas,
    calls,
    lastTake,
    end: 'counted',
  }
  // The result joins the history before `checkWin` looks, so a hand that decides the match is
  // recorded too.
  return checkWin({
    state: {
      ...counted.state,
      phase: 'handOver',
      history: [...state.history, result],
      hand: {...counted.state.hand, result},
    },
    events: [...counted.events, {type: 'handOver', result}],
  })
}

/** The cards left on the table go to whoever took the last ones. */
function sweep(state: RondaState): {step: RondaStep; lastTake: RondaHandResult['lastTake']} {
  const {hand, rules} = state
  const {table: cards, lastCapturer: seat} = hand
  // If nobody has captured, the cards stay on the table and count for no side.
  if (cards.length === 0 || seat === null) return {step: {state, events: []}, lastTake: null}
  const side = sideOf(seat, rules.players)
  const piles = hand.piles.map((pile, at) => (at === side ? [...pile, ...cards] : pile))
  return {
    step: {
      state: {...state, hand: {...hand, table: [], piles}},
      events: [{type: 'lastTake', seat, cards}],
    },
    lastTake: {seat, cards},
  }
}
