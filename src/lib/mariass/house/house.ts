import {rng} from '@/lib/games/random'
import {toEnd} from '@/lib/games/think'
import {type Card, suitOf} from '../deck'
import {isOpponent, type Seat, teamOf} from '../seats'
import {cardValue, threshold, trickWinner} from '../tricks'
import type {BidAction, MariassContract} from '../types'
import {legalPlaysFor, type MariassView} from '../view'
import {HOUSE_LEVELS, type HouseLevel, type MariassHouseOptions, NOTICE_CHANCE} from './levels'
import {outcome, type PlayOutTable, playOut, simFrom} from './play-out'
import {policy} from './policy'
import {noticesWrongCard, provenViolations} from './proof'
import {completeSample, fallbackHands, sampleHands, unseenCards} from './sampling'

/** How often an easy player plays whatever the rules allow. */
const EASY_SLIP = 0.18
/** How often a sly player keeps a rich card back against the rules. */
const SLY_SLIP = 0.22
const RICH_CARD = 10

/** What a bid must gain over the best so far, in raw points. */
const BID_MARGIN: Readonly<Record<HouseLevel, number>> = {easy: 18, normal: 10, expert: 6}
/** What it must gain beside that to take the contract from the partner. */
const OVERCALL_MARGIN = 14
/** The share of deals in which a contract must be made to be bid. */
const MADE_ENOUGH = 0.52
/** The largest share of deals in which a contract may be made that is worth doubling. */
const MADE_SELDOM = 0.35

/**
 * A generator for house players whose choices can be repeated. For a table that plays the same match again;
 * the app's players choose anew each time.
 */
export const seededRandom = (seed: number) => rng(seed)

/** The card that the house plays for the view's seat, which must be on turn. */
export const chooseCard = (view: MariassView, house: MariassHouseOptions): Card =>
  toEnd(choosingCard(view, house))

/** The same in small steps, for a phone that does other things meanwhile. */
export function* choosingCard(
  view: MariassView,
  house: MariassHouseOptions,
): Generator<void, Card> {
  const random = house.random ?? Math.random
  const legal = legalPlaysFor(view)
  if (legal.length === 1 && !house.sly) return legal[0]

  const samples = HOUSE_LEVELS[house.level].play
  const thinks = samples > 0 && legal.length > 1
  if (!thinks && legal.length > 1 && random() < EASY_SLIP) return anyOf(legal, random)
  const card = thinks
    ? yield* bestOnSamples(view, legal, samples, random)
    : byRuleOfThumb(view, legal, random)
  return house.sly ? maybeSlip(view, legal, card, random) : card
}

function byRuleOfThumb(view: MariassView, legal: readonly Card[], random: () => number): Card {
  const hands = sampleHands(unseenCards(view), random) ?? fallbackHands(view)
  const table = simFrom(view, hands, view.hand.contract!)
  const chosen = policy(table, view.me)
  return legal.find(card => table.ranking.bits[card] === chosen)!
}

/** The card that does best when every possible deal is played out with each legal one. */
function* bestOnSamples(
  view: MariassView,
  legal: readonly Card[],
  samples: number,
  random: () => number,
): Generator<void, Card> {
  const {me: seat, hand} = view
  const contract = hand.contract!
  const unseen = unseenCards(view)
  const tables: PlayOutTable[] = []
  for (let i = 0; i < samples; i++) {
    const hands = sampleHands(unseen, random)
    if (hands) tables.push(simFrom(view, hands, contract))
    yield
  }
  if (tables.length === 0) return legal[0]
  const scores: number[] = []
  for (const card of legal) {
    const outcomes: number[] = []
    for (const table of tables) {
      outcomes.push(outcome(playOut(table, {seat, card}), teamOf(seat)))
      yield
    }
    // Of two cards that do as well, the cheaper one.
    scores.push(mean(outcomes) - 0.01 * cardValue(card, contract.call))
  }
  return legal[scores.indexOf(Math.max(...scores))]
}

/** A hint for a person. */
export const suggestCard = (view: MariassView) => chooseCard(view, {level: 'normal'})

const anyOf = <T>(list: readonly T[], random: () => number) =>
  list[Math.floor(random() * list.length)]

const mean = (numbers: readonly number[]) =>
  numbers.reduce((sum, one) => sum + one, 0) / numbers.length

/** Now and then a worthless wrong card in place of a rich one that an opponent would take. */
function maybeSlip(
  {me, rules, hand}: MariassView,
  legal: readonly Card[],
  chosen: Card,
  random: () => number,
): Card {
  const {call} = hand.contract!
  if (!rules.emji || hand.trick.length === 0) return chosen
  if (!isOpponent(trickWinner(hand.trick, call).seat, me)) return chosen
  if (cardValue(chosen, call) < RICH_CARD || random() > SLY_SLIP) return chosen
  const wrong = hand.cards.filter(card => !legal.includes(card) && cardValue(card, call) === 0)
  return wrong.length > 0 ? anyOf(wrong, random) : chosen
}

interface Valuation {
  /** The mean outcome for the viewer's team, in raw points. */
  ev: number
  /** The share of deals in which the contract is made. */
  made: number
}

/** What a contract is worth before the second part of the deal. */
function* valueContract(
  view: MariassView,
  contract: MariassContract,
  count: number,
  random: () => number,
): Generator<void, Valuation> {
  const unseen = unseenCards(view)
  const {call, bidder} = contract
  const ends: PlayOutTable[] = []
  for (let i = 0; i < count; i++) {
    const first = sampleHands(unseen, random)
    const hands = first && completeSample(view, first, contract, random)
    if (hands) ends.push(playOut(simFrom(view, hands, contract)))
    yield
  }
  if (ends.length === 0) return {ev: -999, made: 0}
  return {
    ev: mean(ends.map(end => outcome(end, teamOf(view.me)))),
    made: mean(ends.map(({raw}) => (raw[teamOf(bidder)] >= threshold(call) ? 1 : 0))),
  }
}

/** One of the legal bids. */
export const chooseBid = (
  view: MariassView,
  legal: readonly BidAction[],
  house: MariassHouseOptions,
): BidAction => toEnd(choosingBid(view, legal, house))

/** The same in small steps. */
export function* choosingBid(
  view: MariassView,
  legal: readonly BidAction[],
  house: MariassHouseOptions,
): Generator<void, BidAction> {
  if (legal.length === 1) return legal[0]
  const {me, hand} = view
  const {high} = hand.bidding
  const random = house.random ?? Math.random
  const value = (contract: MariassContract) =>
    valueContract(view, contract, HOUSE_LEVELS[house.level].bid, random)
  const standing = high && contractOf(high.seat, high.call)
  const overPartner = high !== null && !isOpponent(high.seat, me)

  let choice: BidAction = 'pass'
  let toBeat = standing ? (yield* value(standing)).ev : 0
  for (const bid of legal) {
    if (bid === 'pass') continue
    const doubles = bid === 'double'
    const {ev, made} = yield* value(contractFor(view, bid))
    const margin = BID_MARGIN[house.level] + (overPartner && !doubles ? OVERCALL_MARGIN : 0)
    if ((made < MADE_ENOUGH && !doubles) || ev <= toBeat + margin) continue
    choice = bid
    toBeat = ev
  }
  const tooGood = choice === 'double' && (yield* value(standing!)).made > MADE_SELDOM
  return tooGood ? 'pass' : choice
}

const contractOf = (bidder: Seat, call: MariassContract['call']): MariassContract => ({
  call,
  bidder,
  doubled: false,
  doubledBy: null,
})

function contractFor({me, hand}: MariassView, bid: Exclude<BidAction, 'pass'>): MariassContract {
  if (bid === 'take') return contractOf(me, suitOf(hand.turned!))
  if (bid !== 'double') return contractOf(me, bid)
  const {seat, call} = hand.bidding.high!
  return {...contractOf(seat, call), doubled: true, doubledBy: me}
}

/** The wrong card that the house calls out, or null. */
export function chooseEmji(
  view: MariassView,
  {level, seed, random = Math.random}: MariassHouseOptions,
): {accused: Seat; card: Card} | null {
  const {me, rules, hand} = view
  if (!rules.emji || hand.emji) return null
  const proven = provenViolations(view)
  if (proven.length === 0) return null
  const noticed =
    seed === undefined
      ? random() <= NOTICE_CHANCE[level] && proven[0]
      : proven.find(({seat: accused, card}) =>
          noticesWrongCard(level, {seed, hand: hand.no, watcher: me, accused, card}),
        )
  return noticed ? {accused: noticed.seat, card: noticed.card} : null
}
