/*
 * Plays matches with house players on both sides and tests the state after a step against rules
 * that must hold throughout. One function picks the next action for whatever phase the match is
 * in, and both the match runner and the timing of choices are built on it. The players choose from
 * a seat's view, while the sleeping claims and the checks read the full state. Randomness comes
 * from seeded generators that are passed along.
 */
import {rng} from '@/lib/games/random'
import {playToEnd, refusalOf, timeChoices} from '@/lib/games/testing'
import {DECK} from './deck'
import {apply, newMatch} from './engine'
import {RuleError} from './errors'
import {chooseBid, chooseCard, chooseEmji} from './house/house'
import type {HouseLevel} from './house/levels'
import {provenViolations} from './house/proof'
import {canDeclareSleep, legalBids} from './open'
import {legalPlays} from './play'
import {SEATS, type Seat, teamOf} from './seats'
import {handTotal} from './tricks'
import type {MariassAction, MariassHand, MariassRules, MariassState, MariassStep} from './types'
import {viewFor} from './view'

/** Lets house players play whole matches and checks every step: for the tests and the benchmark. */

interface Game {
  rules?: Partial<MariassRules>
  seed: number
}

export interface Players {
  /** By team. */
  levels: readonly [HouseLevel, HouseLevel]
  /** They plant wrong cards, call them out and claim sleeping cards, rightly or not. */
  sly?: boolean
}

type StepCheck = (before: MariassState, action: MariassAction, step: MariassStep) => void

export function playMatch({rules, seed}: Game, players: Players, check?: StepCheck) {
  // The choices draw from a generator of their own, with another seed than the match: 5 becomes
  // 0x4d44.
  const random = rng(seed ^ 0x4d41)
  const choose = (state: MariassState) => nextAction(state, players, random)
  return playToEnd(newMatch(rules, seed).state, choose, apply, check)
}

/**
 * The actions fit only with the rules and seed they were recorded with, since these decide the
 * deal.
 */
export const replay = ({rules, seed}: Game, actions: readonly MariassAction[]) =>
  actions.reduce((state, action) => apply(state, action).state, newMatch(rules, seed).state)

/**
 * Not meant for a match that is over: that phase has no branch here and would end up at the choice
 * of a card.
 */
export function nextAction(
  state: MariassState,
  players: Players,
  random: () => number,
): MariassAction {
  const {phase, hand, seed} = state
  const {levels, sly} = players
  const houseOf = (seat: Seat) => ({level: levels[teamOf(seat)], random, sly, seed})
  if (phase === 'handOver') return {type: 'next'}
  if (phase === 'bidding') {
    const seat = hand.bidding.turn
    const action = chooseBid(viewFor(state, seat), legalBids(state, seat), houseOf(seat))
    return {type: 'bid', seat, action}
  }
  // Any seat may claim, whoever is on turn, so all four are asked before a card is played or the
  // review is settled. The first claim found wins, in seat order. Players who aren't sly skip this
  // and never claim.
  for (const seat of sly ? SEATS : []) {
    const claim = chooseEmji(viewFor(state, seat), houseOf(seat))
    if (claim) return {type: 'emji', seat, ...claim}
    const card = sleepClaim(state, seat, random)
    if (card) return {type: 'sleep', seat, card}
  }
  if (phase === 'review') return {type: 'settle'}
  const seat = hand.turn
  return {type: 'play', seat, card: chooseCard(viewFor(state, seat), houseOf(seat))}
}

/** A lucky guess at a card that was kept back, or now and then a wrong one. */
function sleepClaim(state: MariassState, seat: Seat, random: () => number) {
  if (!canDeclareSleep(state, seat)) return undefined
  const kept = state.hand.violations.flatMap(({withheld}) => withheld)
  // Violations of every seat count, the claimant's own side included. A card withheld twice is in
  // the list twice and so is drawn twice as often.
  if (kept.length > 0) return kept[Math.floor(random() * kept.length)]
  return random() < 0.002 ? DECK[Math.floor(random() * 32)] : undefined
}

/** A match in which a rival has played a wrong card, and then shown it. */
export function betrayed(): MariassState {
  let {state} = newMatch({}, 5, 3)
  // Seat 2 is an opponent of seat 1, the one that plays wrong. The loop runs until the proof can
  // be seen from seat 2's view, not merely until the wrong card has been played.
  while (!provenViolations(viewFor(state, 2)).length) {
    const {phase, hand} = state
    if (phase === 'bidding') {
      const seat = hand.bidding.turn
      const legal = legalBids(state, seat)
      // Takes the first bid that isn't a pass. In open bidding this is the lowest call above the
      // highest so far, so the bidding climbs until nothing but a pass is left.
      const action = legal.find(bid => bid !== 'pass') ?? legal[0]
      state = apply(state, {type: 'bid', seat, action}).state
    } else {
      const seat = hand.turn
      const legal = legalPlays(state, seat)
      // False for the other seats and undefined when seat 1 holds no wrong card; either way the
      // first legal card is played. The wrong one gets through only under rules with `emji` on.
      const wrong = seat === 1 && hand.hands[seat].find(card => !legal.includes(card))
      state = apply(state, {type: 'play', seat, card: wrong || legal[0]}).state
    }
  }
  return state
}

/** Fails with what is wrong when a step broke a rule that always holds. */
export function checkStep(before: MariassState, action: MariassAction, step: MariassStep) {
  const {state, events} = step
  const {hand, history, scores, phase} = state
  const check = (holds: boolean, what: string) => {
    if (!holds) throw new Error(`${what}: ${JSON.stringify({action, events, before, state})}`)
  }
  // The set finds a missing card and the length finds one that is there twice: 32 different cards
  // among 33 would pass the first test alone.
  check(new Set(cardsOf(hand)).size === 32 && cardsOf(hand).length === 32, 'a card was lost')
  const each = hand.fullDeal ? 8 : 5
  for (const seat of SEATS) {
    const played = [...hand.tricks.flatMap(({plays}) => plays), ...hand.trick]
    // Cards held and cards played must add up to the deal: after three full tricks and a card in
    // the fourth, a seat has 4 left and 4 played, which makes 8.
    const own = played.filter(play => play.seat === seat).length
    check(hand.hands[seat].length + own === each, 'a seat has too many cards or too few')
  }
  for (const team of [0, 1]) {
    const total = history.reduce((sum, {points}) => sum + points[team], 0)
    check(scores[team] === total, "the scores don't add up")
  }
  // Only eight finished tricks hold all the points, those of the last trick among them; a hand
  // that ended early is left out.
  if (hand.tricks.length === 8) {
    const points = hand.tricks.reduce((sum, trick) => sum + trick.points, 0)
    check(points === handTotal(hand.contract!.call), "the hand's points don't add up")
  }
  for (const seat of SEATS) {
    if (phase === 'bidding' && seat !== hand.bidding.turn) {
      check(refusal(state, {type: 'bid', seat, action: 'pass'}) === 'bad_bid', 'a stranger bid')
    }
    if (phase === 'playing' && seat !== hand.turn) {
      // Undefined for a seat that has already played its last card. This does no harm, because
      // `applyPlay` looks at the turn before it looks for the card in the hand.
      const card = hand.hands[seat][0]
      check(refusal(state, {type: 'play', seat, card}) === 'not_your_turn', 'a stranger played')
    }
  }
  // Tested both ways: a match that is over needs a winner, and a winner means that it is over.
  check((phase === 'matchOver') === (state.winner !== null), 'a match without a winner is over')
}

function cardsOf({hands, stock, trick, tricks, turned, fullDeal}: MariassHand) {
  const played = [...tricks.flatMap(({plays}) => plays), ...trick].map(({card}) => card)
  // The turned card stays named after the full deal, when it has already been dealt out, so
  // counting it then would make 33.
  return [...hands.flat(), ...stock, ...played, ...(turned && !fullDeal ? [turned] : [])]
}

/** The code with which the rules refuse an action, or null. */
export const refusal = (state: MariassState, action: MariassAction) =>
  refusalOf(RuleError, () => apply(state, action))

/** How long the strongest house players take for each choice, sorted, in milliseconds. */
export function choiceTimes(matches: number, clock: () => number): number[] {
  // The number of matches is also the seed of the choices, and the matches themselves take the
  // seeds from 0 up.
  const random = rng(matches)
  const players = {levels: ['expert', 'expert'], sly: true} as const
  return timeChoices(
    Array.from({length: matches}, (_, seed) => newMatch({}, seed).state),
    state => nextAction(state, players, random),
    apply,
    ({type}) => type === 'bid' || type === 'play',
    clock,
  )
}
